/*
 * Renders the blocks of the player report from the static store of command_firebase_gameData,
 * which must be filled beforehand; only the resource amounts come in as an argument. Stats are
 * sorted into sections through a table, while decks and stone slots hold unique ids that are
 * looked up in the inventory to find the grade. Entries that can't be shown are left out, some
 * with a line in the log. Names taken from the save lose their colour marks before they are
 * printed.
 */
#include "console/command_userInfo.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <vector>

#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "console/cheat.h"
#include "console/documents/command_firebase_gameData.h"
#include "platform/base/Log.h"

namespace orvanthal {
namespace {

using Inspected = command_firebase_gameData;

// The names in a save are the player's to write, like all else in it.
std::string heading(std::string_view name) {
    std::string upper = cheat::WithoutMarks(name);
    // std::toupper is undefined for negative values other than EOF, and a plain char above 127 can
    // be negative, hence the cast.
    for (char& letter : upper) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    return upper;
}

std::string yellowGrade(int gradeId) { return tool::Set_yellow(tool::GetGradeName(gradeId)); }

// Gives null both for a category the save lacks and for an id that is not in it, so callers must
// test the result.
const Record* inspectedItem(std::string_view category, int uniqueId) {
    const userData::Items* items = Inspected::data_myItems.Find(category);
    return items ? items->Find(uniqueId) : nullptr;
}

// The sections are printed in this order. SectionCount sizes the array of texts and has to stay
// last.
enum Section { Profile, Battles, Counters, SlotLevels, Stages, SectionCount };

// How one known stat is shown. With added = 1, a stored level_id of 4 is printed as 5.
struct StatLine {
    std::string_view key;
    Section section;
    const char* title;
    int added = 0;  // to what counts from 0
    const char* end = "\n";
};
// The key picks the row and the row picks the section. Within a section the lines follow the order
// of the player's stats, not the order of this table.
constexpr StatLine statLines[] = {
    {"level_id", Profile, "PLAYER LEVEL", 1},
    {"playtime", Profile, "PLAYTIME"},
    {"count_battle", Battles, "COUNT BATTLE"},
    {"count_battle_fail", Battles, "COUNT BATTLE FAIL"},
    {"count_callnanoo", Counters, "COUNT CALL DIROZ"},
    {"count_openbox_unit", Counters, "COUNT OPEN BOX UNIT"},
    {"count_2xad", Counters, "COUNT 2X AD"},
    {"count_openbox_part", Counters, "COUNT OPEN BOX PART", 0, "\n\n"},
    {"count_log", Counters, "COUNT LOG", 0, "\n\n"},
    {"count_openbox_magicstone", Counters, "COUNT OPEN BOX MAGICSTONE"},
    {"count_call_firebase", Counters, "COUNT CALL FIREBASE"},
    {"count_watch_ad", Counters, "COUNT WATCH AD"},
    {"cleared_stage_id_tiny", Stages, "CLEARED STAGE MINI", 1},
    {"cleared_stage_id_general", Stages, "CLEARED STAGE GENERAL", 1},
    {"cleared_stage_id_boss", Stages, "CLEARED STAGE BOSS", 1},
};

// "0_3" for the stat of the fourth stone of the first attribute, in either case; empty for any other stat.
std::string stoneSlotOf(const std::string& key) {
    constexpr std::string_view start = "LIFE_TOWER_SLOT_";
    if (!heading(key).starts_with(start)) return "";
    const std::string slot = key.substr(start.size());
    const size_t middle = slot.find('_');
    // The slot is taken apart and put together again, and only an exact match counts: "0_3"
    // passes, "0_03" does not. Without an underscore, middle + 1 wraps round to 0, so "5" is
    // rebuilt as "5_5" and is refused too.
    const std::string rebuilt = tool::StrN(tool::ToInt(slot.substr(0, middle))) + "_" +
                                tool::StrN(tool::ToInt(slot.substr(middle + 1)));
    return rebuilt == slot ? slot : "";
}

// A line for each stone that is set, attribute by attribute. Empty for a player without stone slots.
std::string stonesBlock() {
    engine::OrderedMap<std::string> linesByAttribute;
    for (const auto& [key, uniqueId] : Inspected::data_player_stats) {
        const std::string slot = stoneSlotOf(key);
        if (slot.empty()) continue;
        // The entry is created even when no stone is found for the slot, so a player with only
        // empty slots still gets the heading. Grouping by the first number keeps 0_0 and 0_1
        // together when 1_0 stands between them.
        std::string& lines = linesByAttribute[slot.substr(0, slot.find('_'))];
        if (const Record* stone = inspectedItem("magicstone", uniqueId))
            lines += slot + " : " + Highlighted(stone->Int("id")) + " : " +
                     yellowGrade(stone->Int("grade_id")) + "\n";
    }
    if (linesByAttribute.empty()) return "";
    std::string block = tool::Set_white("<b>TOWER SLOTS</b>\n\n");
    for (const auto& [attribute, lines] : linesByAttribute) block += lines;
    return block + "\n";
}

std::string deckLine(const std::string& type, int uniqueId) {
    const bool needsCategory = type == "unit" || type == "artifact";
    // A negative id gives no line. Units and artifacts also give none when the save lacks their
    // whole category; other types go on to the lookup below.
    if (uniqueId < 0 || (needsCategory && !Inspected::data_myItems.Contains(type))) return "";
    const Record* item = inspectedItem(type, uniqueId);
    if (!item || !item->Has("grade_id")) engine::Log::Info("grade id error");
    // An item that isn't found is logged but still listed, with the name of grade 0. Only a
    // negative grade drops the line.
    const int gradeId = item ? item->Int("grade_id") : 0;
    return gradeId < 0 ? "" : tool::StrN(uniqueId) + " : " + yellowGrade(gradeId) + "\n";
}

std::string resourceLine(const std::string& key, int amount) {
    const std::string number = tool::StrN(amount);
    if (key == "diamond" || key == "gem") {
        // The bounds themselves are not high: 50000 gems or 10000 diamonds stay yellow, one more
        // turns red. In the high case only the number is coloured, otherwise the whole line.
        const bool isHigh = amount > (key == "gem" ? 50000 : 10000);
        return isHigh ? heading(key) + " : " + tool::Set_red(number)
                      : tool::Set_yellow(heading(key) + " : " + number);
    }
    static const engine::OrderedMap<std::string> stones{
        {"stone_energy", "ENERGY STONE"}, {"stone_spirit", "UPGRADE STONE"}, {"stone_unique", "GRADE STONE"}};
    const std::string* stone = stones.Find(key);
    if (!stone) return heading(key) + " : " + tool::Set_yellow(number);
    // For the three stones the colour covers the whole line, and red starts at 101.
    return (amount > 100 ? tool::Set_red : tool::Set_yellow)(*stone + " : " + number);
}

}  // namespace

std::string command_userInfo::Get_playerStats(const std::string& nickname, const std::string& country) {
    constexpr std::string_view slotLevel = "life_tower_slot_level_";
    std::array<std::string, SectionCount> sections;
    for (const auto& [key, value] : Inspected::data_player_stats) {
        const StatLine* line = std::ranges::find(statLines, key, &StatLine::key);
        if (line != std::end(statLines)) {
            // The sum is made in 64 bits, so a stored 2147483647 plus 1 does not overflow.
            sections[line->section] +=
                std::string(line->title) + " : " + Highlighted(int64_t{value} + line->added) + line->end;
        } else if (key == "count_purchase") {
            sections[Profile] += tool::Set_yellow("COUNT PURCHASE : " + tool::StrN(value)) + "\n";
        } else if (key.starts_with(slotLevel)) {
            // The slot number is whatever follows the prefix: "life_tower_slot_level_2" is printed
            // as "TOWER SLOT 2".
            sections[SlotLevels] += "TOWER SLOT " + tool::StrN(tool::ToInt(key.substr(slotLevel.size()))) +
                                    " : " + Highlighted(value) + "\n";
        } else if (stoneSlotOf(key).empty()) {
            // Stone slots are known stats too, but stonesBlock prints them at the end. Only keys
            // that fit nothing here are logged, and they don't appear in the report.
            engine::Log::Info("UNKNOWN KEY : " + key);
        }
    }
    std::string block = "\nNICK : " + tool::Set_yellow(cheat::WithoutMarks(nickname)) +
                        "\nCOUNTRY : " + tool::Set_yellow(country) + "\n";
    // A section without lines still adds its line break.
    for (const std::string& section : sections) block += section + "\n";
    return block + stonesBlock();
}

std::string command_userInfo::Get_decks() {
    std::string block = tool::Set_white("<b>DECKS</b>\n");
    for (const auto& [type, decks] : Inspected::data_decks) {
        block += "<b>" + heading(type) + "</b>\n";
        // Only the deck with number 0 is listed. A type without it keeps its heading, with nothing
        // below.
        if (const userData::Ids* first = decks.Find(0)) {
            for (const int uniqueId : *first) block += deckLine(type, uniqueId);
        }
        block += "\n";
    }
    return block + "\n";
}

std::string command_userInfo::Get_enhance() {
    std::string block = tool::Set_white("<b>ENHANCE</b>\n\n");
    for (const auto& [key, level] : Inspected::data_enhance)
        block += heading(key) + " : " + Highlighted(level) + "\n";
    return block + "\n\n";
}

std::string command_userInfo::Get_items() {
    std::string block = tool::Set_white("<b>INVENTORY</b>\n");
    for (const auto& [category, items] : Inspected::data_myItems) {
        block += "\n<b>" + heading(category) + "</b>\n\n";
        for (const auto& [uniqueId, item] : items) {
            // A record without an id is skipped silently and one without a grade is logged, so the
            // block can show fewer items than the save holds.
            if (!item.Has("id")) continue;
            if (item.Has("grade_id")) {
                block += tool::StrN(item.Int("id")) + " : " + yellowGrade(item.Int("grade_id")) + "\n";
            } else {
                engine::Log::Info("no grade id : " + category + " : " + tool::StrN(uniqueId));
            }
        }
    }
    return block + "\n\n";
}

std::string command_userInfo::Get_resources(const engine::OrderedMap<int>& amountsByCode) {
    std::string block;
    for (const auto& [code, amount] : amountsByCode) {
        // Zero amounts are left out, negative ones are shown. The code is turned into a key first
        // because resourceLine chooses colours and names by key.
        if (amount != 0) block += resourceLine(Get_resource_key(code), amount) + "\n";
    }
    return block;
}

}  // namespace orvanthal
