#pragma once

#include <gtest/gtest.h>

#include "app/GameRun.h"
#include "platform/ui/Button.h"

// A new guest who stands in the lobby.
class LobbyRun : public GameRun {
public:
    // False when the game doesn't get there.
    bool Begin() {
        if (!UntilShown("dialog_agreement")) return false;
        engine::Scene::Get("dialog_agreement").Get<engine::Button>("layout/btns/btn_start").Press();
        const bool isPlaying = Until([] { return orvanthal::states::isPlay; });
        Pass(2);
        return isPlaying;
    }
};
