#pragma once

namespace orvanthal {

// The screen of the decks.
class Lobby_basecamp {
public:
    static void Show() {}
    static void Prepare() {}  // once, before anything shows or hides it
    static void Hide() {}
};

}  // namespace orvanthal
