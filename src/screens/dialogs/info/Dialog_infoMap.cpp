/*
 * Shows which enemies a stage holds and what it pays. Show opens the window, then fills the enemy
 * half and the reward half, each worked out anew from the stage. EnemiesOf gathers the kinds from
 * the wave tables and follows what they spawn, and each kind becomes a cloned icon. The rewards
 * come from the map type and from whether the player has cleared the stage, and are joined into
 * one text.
 */
#include "dialogs/info/Dialog_infoMap.h"

#include <algorithm>
#include <vector>

#include "app/tool/Filled.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_wave.h"
#include "data/json.h"
#include "lobby/map/Lobby_map_enemyItem.h"
#include "player/store/userData.h"
#include "progress/rewards/Rewards_battle.h"

namespace orvanthal {
namespace {

// Gives the reward lines from top to bottom, where an empty string stands for a blank line. Only
// "tiny" and "boss" heed isAgain, and a map type not named here gets no lines.
std::vector<std::string> rewardLines(const std::string& map_type, bool isAgain) {
    const auto oneOf = [](const std::string& rewards) {
        return Filled(json::strUI(text::oneOfThese), {{"{rewards}", rewards}, {"{count}", "1"}});
    };
    const auto more = [](TextId box, int count = 1) { return json::strUI(box) + " +" + tool::StrN(count); };
    const auto advert = [](const std::string& line) {
        return json::strUI(text::withAnAdvert) + separators::Colon() + line;
    };
    const std::string box =
        oneOf(json::strUI(text::partBoxInShop) + separators::Comma() + json::strUI(text::towerBox) +
              separators::Comma() + json::strUI(text::magicStoneBox));
    const std::string stone = Filled(json::strUI(text::magicStoneTimesCount), {{"{count}", "1"}});
    const std::string element = more(text::elementBox);
    const std::string scrolls = more(text::magicScrollBox);
    // The prize stands twice in a challenge: once as its own line and once more as what an advert
    // adds.
    const auto challenge = [&](const std::string& prize) {
        return std::vector{box, prize, element, stone, advert(prize)};
    };
    const auto challengeWithScrolls = [&](const std::string& prize) {
        return std::vector{box, prize, scrolls, element, stone, advert(prize)};
    };

    // A battle brings its boxes once; from then on they come by sweeps.
    if (map_type == "tiny" && isAgain) return {json::strUI(text::materials), stone, advert(box)};
    if (map_type == "tiny") return {box, scrolls, stone, advert(box)};
    if (map_type == "infinite") return {box, "", element, stone, advert(box)};
    if (map_type == "boss") {
        const std::string prize = oneOf(json::strUI(text::towerBox) + separators::Comma() +
                                        json::strUI(text::challengeArtifactBox));
        if (isAgain) return {json::strUI(text::materials), stone, "", advert(prize)};
        return {prize, box, element, more(text::powderBox), stone, "", advert(prize)};
    }
    // The count goes into the prize's line: with 3 prizes, a tower challenge shows the name of the
    // tower box followed by " +3".
    const int prizes = Rewards_battle::Get_prizeCount(map_type);
    if (map_type == "challenge_tower") return challenge(more(text::towerBox, prizes));
    if (map_type == "challenge_part") return challengeWithScrolls(more(text::partBox, prizes));
    if (map_type == "challenge_artifact") return challenge(more(text::artifactBox, prizes));
    if (map_type == "challenge_magicstone") return challengeWithScrolls(more(text::magicStoneBox, prizes));
    return {};
}

}  // namespace

// First those of the ordinary waves, then those that have waves of their own, those that only open the
// battle, and whoever hatches from one of these or is called by it.
std::vector<int> Dialog_infoMap::EnemiesOf(const Stage& stage) {
    std::vector<int> kinds;
    // An empty list is an answer too: SetUI_enemies then hides the icons and shows the text about
    // a surprise.
    if (!stage.isNumbered()) return kinds;
    // Drops negative ids and kinds already listed, so the first appearance of a kind settles its
    // place among the icons.
    const auto add = [&](int id) {
        if (id >= 0 && std::ranges::find(kinds, id) == kinds.end()) kinds.push_back(id);
    };
    for (const auto* ids :
         {&json_wave::default_enemies(stage.map, stage.id), &json_wave::fixed_enemies(stage.map, stage.id),
          &json_wave::default_enemies_first(stage.map, stage.id)}) {
        std::ranges::for_each(*ids, add);
    }
    // The list grows while it is walked, so this goes by index and reads the size on each turn;
    // push_back could invalidate the iterators of a range loop. Added kinds get their own turn. If
    // 4 spawns 9 and 9 spawns 4, {4} becomes {4, 9} and the loop ends, because add refuses the
    // second 4.
    for (size_t i = 0; i < kinds.size(); ++i)
        add(json_enemy::Get_id(json_enemy::Get_spawn_enemy(kinds[i]).enemy_key));
    return kinds;
}

void Dialog_infoMap::Show(const Stage& stage) {
    if (!window.Open(Hide)) return;
    window.Label("layout/top/t_title", text::stage);
    SetUI_enemies(stage);
    SetUI_rewards(stage);
}

void Dialog_infoMap::SetUI_enemies(const Stage& stage) {
    const std::vector<int> enemies = EnemiesOf(stage);
    window.Label("layout/enemies/t", text::enemies);
    window.Label("layout/desc_enemies/t", enemies.empty() ? text::enemiesAreASurprise : text::tapAnEnemy);
    engine::Node& icons = window.Get("layout/enemies/icons");
    icons.SetActive(!enemies.empty());
    for (const int enemy_id : enemies) {
        // Taken before the clone joins the container, so the names count from the children already
        // there: with none, the first is "0".
        const std::string name = tool::StrN(icons.ChildCount());
        engine::Node& item = window.Get("layout/enemies/item").CloneInto(icons);
        item.Rename(name);
        item.Get<engine::Image>("icon").SetPicture("new/icon/enemy/" + tool::StrN(enemy_id));
        item.SetActive(true);
        item.Add<Lobby_map_enemyItem>().Init(enemy_id);
    }
}

void Dialog_infoMap::SetUI_rewards(const Stage& stage) {
    // With stage 5 as the last one cleared, stages up to 5 count as played again and stage 6 as
    // new.
    const bool isAgain = stage.id <= userData::Get_cleared_stage_id(stage.map);
    std::string lines;
    // The break goes before a line, and only once there is text, so none is left at the end. A
    // box, "" and an element come out with one blank line between them.
    for (const std::string& line : rewardLines(stage.map, isAgain))
        lines += (lines.empty() ? "" : "\n") + line;
    window.Label("layout/rewards/t", text::rewards);
    window.Text("layout/desc_rewards/t").SetText(lines);
}

}  // namespace orvanthal
