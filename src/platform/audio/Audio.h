#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/resources/Asker.h"

namespace engine {

// A short sound, ready to play.
class Clip {
public:
    virtual ~Clip() = default;
    virtual const std::string& Name() const = 0;
};

using ClipRef = std::shared_ptr<const Clip>;

// The loudspeaker: one track of music, and short sounds mixed over it. The sounds are recipes (see
// assets/sounds/README.md) that are rendered in the background when they are first asked for. Before Open
// (tests, scripted play) everything works the same and nothing is heard.
class Audio {
public:
    static void Open();
    static void Close();

    static bool Has(std::string_view name);
    // A sound of the packed resources; a missing one is logged once and gives nullptr.
    static ClipRef Load(std::string_view name, const Asker& asker = std::source_location::current());
    // The same sound is heard only once a frame.
    static void Play(const ClipRef& clip);

    // Plays a track from its beginning, again and again, in place of the one that plays.
    static void PlayMusic(std::string_view name, const Asker& asker = std::source_location::current());
    static void StopMusic();
    static const std::string& Music();  // the track that plays; empty for none

    // Holds everything, or lets it go on where it stopped.
    static void SetPaused(bool isPaused);
    // The same while nobody is at the game, whatever the game itself holds.
    static void SetResting(bool isResting);

    // What was played last, for tests.
    static const std::string& LastPlayed();
};

}  // namespace engine
