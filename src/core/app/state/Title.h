#pragma once

#include <string>

#include "platform/scene/Ref.h"

namespace engine {
class Node;
class Text;
}  // namespace engine

namespace orvanthal {

// The title screen: logo, version, start button. The player's data loads and the lobby is built behind it; it
// comes again after an account was restored or the language changed.
class Title {
public:
    static void Show();
    static void Show_restart();
    // Only the land and the logo, behind a message that ends the game. It needs no texts and isn't
    // registered.
    static void Show_bare();
    static void Hide();
    static bool isShow();

    static void Init();
    static void SetUI();
    static void Press_start();
    // The picture of the game's name in a language.
    static std::string LogoFor(const std::string& language);

    static inline engine::Ref<engine::Node> tr;
    static inline engine::Ref<engine::Text> t_ver;
    static inline engine::Ref<engine::Text> t_noty;
    static inline bool isInitialized = false;
    static inline bool isRestart = false;  // shown again over a running game
};

}  // namespace orvanthal
