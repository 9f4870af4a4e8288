#include "platform/audio/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <map>
#include <vector>

#include "platform/audio/Limiter.h"
#include "platform/audio/Recipe.h"
#include "platform/base/Log.h"
#include "platform/tasks/Task.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/Clock.h"

namespace engine {
namespace {

constexpr int musicVoices = 2;  // the new track begins while the old one fades
constexpr int voices = musicVoices + 24;
constexpr int bufferSize = 1024;  // a fortieth of a second: sounds come with their pictures
constexpr int fadeMilliseconds = 400;
constexpr double latestStart = 0.15;  // a sound that was rendered for longer than that comes too late

class RenderedClip final : public Clip {
public:
    explicit RenderedClip(std::string name) : name(std::move(name)) {}
    const std::string& Name() const override { return name; }

    bool IsReady() const { return chunk != nullptr; }
    void Take(std::vector<short> newSamples) {
        samples = std::move(newSamples);
        chunk.reset(Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(samples.data()),
                                      static_cast<Uint32>(samples.size() * sizeof(short))));
        Mix_VolumeChunk(chunk.get(), MIX_MAX_VOLUME / Limiter::headroom);
    }
    Mix_Chunk* Chunk() const { return chunk.get(); }

    double lastPlayed = -1;

private:
    struct Freer {
        void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
    };
    std::string name;
    std::vector<short> samples;
    std::unique_ptr<Mix_Chunk, Freer> chunk;  // plays the samples, and goes before them
};
using RenderedRef = std::shared_ptr<RenderedClip>;

struct State {
    bool isOpen = false;
    bool isPaused = false;
    bool isResting = false;
    int musicVoice = 0;
    std::string music;
    std::string lastPlayed;
    Limiter limiter;  // belongs to the thread that mixes
    std::map<std::string, RenderedRef, std::less<>> clips;
    WorkQueue renderer{2};  // so that no effect waits for the music; ends first
};

State& state() {
    static State instance;
    return instance;
}

// The clip of a name, the same one for everybody; nullptr when there is no such sound.
RenderedRef find(std::string_view name, const Asker& asker) {
    const auto known = state().clips.find(name);
    if (known != state().clips.end()) return known->second;
    if (!Audio::Has(name)) {
        asker.ReportMissing("sound", name);
        return nullptr;
    }
    return state().clips[std::string(name)] = std::make_shared<RenderedClip>(std::string(name));
}

Task<> prepare(RenderedRef clip) {
    if (clip->IsReady() || !state().isOpen) co_return;
    const auto render = [name = clip->Name()] {
        return WorkQueue::IsProgramEnding() ? std::vector<short>() : Recipe::Render(name).ToSamples();
    };
    std::vector<short> samples = co_await state().renderer.Run(render);
    if (!clip->IsReady()) clip->Take(std::move(samples));
}

Task<> play(RenderedRef clip) {
    const double asked = Clock::RealNow();
    if (clip->lastPlayed == asked) co_return;
    clip->lastPlayed = asked;
    co_await prepare(clip);
    if (!state().isOpen || state().isPaused || Clock::RealNow() - asked > latestStart) co_return;
    // With every voice in use the sound is left out: nobody would hear it among so many.
    Mix_PlayChannel(-1, clip->Chunk(), 0);
}

Task<> playMusic(RenderedRef clip) {
    co_await prepare(clip);
    if (!state().isOpen || state().music != clip->Name()) co_return;  // meanwhile another one was asked for
    Mix_FadeOutChannel(state().musicVoice, fadeMilliseconds);
    state().musicVoice = (state().musicVoice + 1) % musicVoices;
    Mix_PlayChannel(state().musicVoice, clip->Chunk(), -1);
    if (state().isPaused) Mix_Pause(state().musicVoice);
}

void limit(void* limiter, Uint8* mix, int bytes) {
    static_cast<Limiter*>(limiter)->Run(
        {reinterpret_cast<short*>(mix), static_cast<size_t>(bytes) / sizeof(short)});
}

void holdOrGoOn() {
    if (!state().isOpen) return;
    if (state().isPaused || state().isResting) {
        Mix_Pause(-1);
    } else {
        Mix_Resume(-1);
    }
}

// Without a sound card the system's sound library fills the console with errors; ours says it in one line.
void ignoreError(const char*, int, const char*, int, const char*, ...) {}

void silenceLibrary() {
    void* library = SDL_LoadObject("libasound.so.2");
    void* setter = library ? SDL_LoadFunction(library, "snd_lib_error_set_handler") : nullptr;
    if (setter) reinterpret_cast<int (*)(decltype(&ignoreError))>(setter)(ignoreError);
}

}  // namespace

void Audio::Open() {
    if (state().isOpen) return;
    silenceLibrary();
    if (Mix_OpenAudioDevice(SoundBuffer::rate, AUDIO_S16SYS, 2, bufferSize, nullptr, 0) != 0) {
        Log::Warning("there is no sound on this device: " + std::string(SDL_GetError()));
        return;
    }
    Mix_AllocateChannels(voices);
    Mix_ReserveChannels(musicVoices);
    Mix_SetPostMix(limit, &state().limiter);
    state().isOpen = true;
}

void Audio::Close() {
    if (!state().isOpen) return;
    state().isOpen = false;
    state().music.clear();
    state().clips.clear();
    Mix_HaltChannel(-1);
    Mix_CloseAudio();
}

bool Audio::Has(std::string_view name) { return !Recipe::FileOf(name).empty(); }

ClipRef Audio::Load(std::string_view name, const Asker& asker) {
    const RenderedRef clip = find(name, asker);
    if (clip) prepare(clip).Detach();
    return clip;
}

void Audio::Play(const ClipRef& clip) {
    if (!clip) return;
    state().lastPlayed = clip->Name();
    play(std::const_pointer_cast<RenderedClip>(std::static_pointer_cast<const RenderedClip>(clip))).Detach();
}

void Audio::PlayMusic(std::string_view name, const Asker& asker) {
    if (state().music == name) return;
    const RenderedRef clip = find(name, asker);
    if (!clip) return StopMusic();
    state().music = name;
    playMusic(clip).Detach();
}

void Audio::StopMusic() {
    if (state().isOpen) Mix_FadeOutChannel(state().musicVoice, fadeMilliseconds);
    state().music.clear();
}

const std::string& Audio::Music() { return state().music; }

void Audio::SetPaused(bool isPaused) {
    state().isPaused = isPaused;
    holdOrGoOn();
}

void Audio::SetResting(bool isResting) {
    state().isResting = isResting;
    holdOrGoOn();
}

const std::string& Audio::LastPlayed() { return state().lastPlayed; }

}  // namespace engine
