#pragma once

#include <string>

#include "app/windows/Window.h"

namespace orvanthal {

// What there is to know about a kind of enemy: how it moves, what it bears and what it fears.
class Dialog_enemyDetail {
public:
    static void Show(int enemy_id);
    static void Hide() { window.Close(); }

private:
    static void SetUI(int enemy_id);
    static void SetUI_row(const std::string& name, TextId label, const std::string& value);

    static inline Window window{"dialog_enemyDetail", "DIALOG_ENEMYDETAIL"};
};

}  // namespace orvanthal
