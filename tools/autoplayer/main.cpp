// Fights battles with what the player of a device owns: autoplayer DEVICE_FOLDER, with a battle a line on the
// standard input (MAP STAGE PLAYER SEED TOUGHNESS, and five towers to lend a deck), and a line of JSON for
// each on the standard output. tools/autoplay runs many of these at once.
#include <cstdio>
#include <iostream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "Match.h"
#include "data/progress/json_tutorial.h"
#include "platform/tasks/WorkQueue.h"
#include "start/GameRun.h"

namespace {

using namespace orvanthal;

void tellErrors(engine::Log::Level level, std::string_view text) {
    if (level == engine::Log::Level::Error) std::fprintf(stderr, "%s\n", std::string(text).c_str());
}

std::string told(const Match& match) {
    return nlohmann::json{{"map", match.map},
                          {"stage", match.stage},
                          {"player", match.player},
                          {"seed", match.seed},
                          {"outcome", match.outcome},
                          {"seconds", match.seconds},
                          {"wave", match.wave},
                          {"waves", match.waves},
                          {"closest", match.closest},
                          {"killer", match.killer},
                          {"earned", match.earned},
                          {"deck", match.deck},
                          {"built", match.built},
                          {"empty", match.crowd.EmptyShare()},
                          {"crowd", match.crowd.Average()},
                          {"most", match.crowd.most}}
        .dump();
}

// A new device belongs to a guest, who is spared the prologue.
bool enterLobby() {
    const auto isNew = [] { return GameRun::Shows("dialog_agreement"); };
    const auto isAtDoor = [] { return states::isPlay && !GameRun::Shows("waiting"); };
    if (!GameRun::Until([&] { return isNew() || isAtDoor(); })) return false;
    if (isNew()) {
        if (!GameRun::EnterLobby()) return false;
    } else {
        engine::Scene::Get("title").Get<engine::Button>("layout/btns/btn_start").Press();
        if (!GameRun::Until([] { return !GameRun::Shows("title"); })) return false;
    }
    for (const auto& [topic, row] : json_tutorial::data) userData::Set_complete_tutorial(topic);
    userData::Set_is_progressBar(false);
    userData::Set_is_damageNum(false);
    GameRun::Pass(5);  // the day's offers are drawn by lot, which would change the first battle
    return true;
}

}  // namespace

int main(int count, char** words) {
    if (count != 2) {
        std::fprintf(stderr, "usage: autoplayer DEVICE_FOLDER\n");
        return 2;
    }
    engine::WorkQueue::WorkAtOnce();  // the same battles every time, however busy this machine
    const GameRun game(words[1]);
    engine::Log::SetListener(tellErrors);
    if (!enterLobby()) {
        std::fprintf(stderr, "the lobby did not open on %s\n", words[1]);
        return 1;
    }
    for (std::string line; std::getline(std::cin, line);) {
        Match match;
        std::istringstream order(line);
        order >> match.map >> match.stage >> match.player >> match.seed >> match.toughness;
        for (std::string tower; order >> tower;) match.lent.push_back(tower);
        match.Fight();
        std::printf("%s\n", told(match).c_str());
        std::fflush(stdout);
    }
    return 0;
}
