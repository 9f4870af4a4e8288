#include "platform/audio/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include "platform/base/Log.h"
#include "platform/resources/Resources.h"

namespace engine {
namespace {

constexpr int rate = 44100;
constexpr int voices = 24;
constexpr int bufferSize = 1024;  // a fortieth of a second: sounds come with their pictures

template <auto Free>
struct Freer {
    template <class T>
    void operator()(T* thing) const {
        Free(thing);
    }
};
using Chunk = std::unique_ptr<Mix_Chunk, Freer<Mix_FreeChunk>>;
using Track = std::unique_ptr<Mix_Music, Freer<Mix_FreeMusic>>;

class DecodedClip final : public Clip {
public:
    DecodedClip(std::string clipName, Chunk decoded) : name(std::move(clipName)), chunk(std::move(decoded)) {}
    const std::string& Name() const override { return name; }
    Mix_Chunk* Samples() const { return chunk.get(); }

private:
    std::string name;
    Chunk chunk;  // none while the loudspeaker is closed
};

struct State {
    bool isOpen = false;
    bool isPaused = false;
    Track track;
    std::string music;
    std::string lastPlayed;
};
State& state() {
    static State the;
    return the;
}

void reportMissing(std::string_view name) {
    Log::ErrorOnce("there is no sound \"" + std::string(name) + "\"");
}

void reportBroken(std::string_view name) {
    Log::ErrorOnce("the sound \"" + std::string(name) + "\" can't be read: " + Mix_GetError());
}

}  // namespace

void Audio::Open() {
    if (state().isOpen) return;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 ||
        Mix_OpenAudio(rate, MIX_DEFAULT_FORMAT, MIX_DEFAULT_CHANNELS, bufferSize) != 0) {
        Log::Warning("there is no sound on this device: " + std::string(SDL_GetError()));
        return;
    }
    Mix_AllocateChannels(voices);
    state().isOpen = true;
}

void Audio::Close() {
    if (!state().isOpen) return;
    Mix_HaltChannel(-1);
    StopMusic();
    Mix_CloseAudio();
    state().isOpen = false;
}

bool Audio::Has(std::string_view name) { return Resources::File("sounds", name).has_value(); }

ClipRef Audio::Load(std::string_view name) {
    const auto file = Resources::File("sounds", name);
    if (!file) {
        reportMissing(name);
        return nullptr;
    }
    Chunk chunk;
    if (state().isOpen) {
        chunk.reset(Mix_LoadWAV(file->c_str()));
        if (!chunk) reportBroken(name);
    }
    return std::make_shared<DecodedClip>(std::string(name), std::move(chunk));
}

void Audio::Play(const ClipRef& clip) {
    if (!clip) return;
    state().lastPlayed = clip->Name();
    Mix_Chunk* samples = static_cast<const DecodedClip&>(*clip).Samples();
    // With every voice in use the sound is left out: nobody would hear it among so many.
    if (state().isOpen && samples) Mix_PlayChannel(-1, samples, 0);
}

void Audio::PlayMusic(std::string_view name) {
    StopMusic();
    const auto file = Resources::File("sounds", name);
    if (!file) {
        reportMissing(name);
        return;
    }
    state().music = name;
    if (!state().isOpen) return;
    state().track.reset(Mix_LoadMUS(file->c_str()));
    if (!state().track || Mix_PlayMusic(state().track.get(), -1) != 0) reportBroken(name);
    if (state().isPaused) Mix_PauseMusic();
}

void Audio::StopMusic() {
    if (state().isOpen) Mix_HaltMusic();
    state().track.reset();
    state().music.clear();
}

const std::string& Audio::Music() { return state().music; }

void Audio::SetPaused(bool isPaused) {
    state().isPaused = isPaused;
    if (!state().isOpen) return;
    if (isPaused) {
        Mix_Pause(-1);
        Mix_PauseMusic();
    } else {
        Mix_Resume(-1);
        Mix_ResumeMusic();
    }
}

bool Audio::IsPaused() { return state().isPaused; }

const std::string& Audio::LastPlayed() { return state().lastPlayed; }

}  // namespace engine
