/*
 * Writes the contents of a box into the window of Dialog_infoBox. SetUI_byKey finds the family by
 * the beginning of the key, and the family's SetUI switches on the blocks it needs and fills them
 * through the helpers, which reach the window by tr(). A grade named at the end of the key is
 * certain; otherwise the chances come from RandomSystem. Blocks are only switched on here, so
 * those that a box doesn't use have to be hidden beforehand.
 */
#include "dialogs/info/Dialog_infoBox.h"

#include <algorithm>
#include <utility>

#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "data/items/json_artifact.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "dialogs/info/elementWord.h"
#include "items/generators/RandomSystem.h"
#include "items/generators/Rewards_generator.h"
#include "lobby/inventory/Lobby_inventory_boxes.h"
#include "player/keys_class.h"

namespace orvanthal {

// Each family of boxes shows the blocks of the window that it needs. Chances and amounts come from those who
// roll them, so the window can't promise anything else.
namespace {

std::string goldWord(TextId word) { return tool::Set_yellow(json::strUI(word)); }

void writeLine(const std::string& path, const std::string& words) {
    Dialog_infoBox::tr().Get<engine::Text>("layout/" + path).SetText(words);
}

void showBlock(const std::string& name) { Dialog_infoBox::tr().Get("layout/info/" + name).SetActive(true); }
void describeBox(const std::string& desc) { writeLine("detail/t", desc); }

std::string rangeText(int min, int max) {
    return Filled(json::strUI(text::minToMax), {{"{min}", Highlighted(min)}, {"{max}", Highlighted(max)}});
}

void showAmount(Rewards_generator::Range range) {
    showBlock("range");
    writeLine("info/range/content/t", rangeText(range.min, range.max));
}

void showKind(const std::string& line) {
    showBlock("type");
    writeLine("info/type/type/t", line);
}

void showChancePerKind(TextId kind, const std::string& chance) {
    showKind(Filled(json::strUI(text::chancePerKind), {{"{name}", goldWord(kind)}}) + separators::Colon() +
             chance);
}

// The note lies inside the "range" block, so it is seen only once showAmount has switched that
// block on.
void noteRandomKind() {
    showBlock("range/etc");
    writeLine("info/range/etc/t", json::strUI(text::kindIsRandom));
}

// The grade that a key like "box_part_epic" promises; -1 where it is drawn.
int promisedGrade(const std::string& box_key) {
    // The word after the last underscore is looked up: "box_part_epic" gives "epic", and its place
    // among the grades is the result. A key without an underscore is compared whole, since npos +
    // 1 is 0.
    const auto grade = std::ranges::find(keys_class::grades, box_key.substr(box_key.rfind('_') + 1));
    return grade == keys_class::grades.end() ? -1 : static_cast<int>(grade - keys_class::grades.begin());
}

// `chances` names the row of config_chances, for a box that promises no grade.
void showGrades(const std::string& box_key, const std::string& chances) {
    showBlock("grade");
    const int promised = promisedGrade(box_key);
    for (int grade = 0; grade < std::ssize(keys_class::grades); ++grade) {
        engine::Node& row = Dialog_infoBox::tr().Get("layout/info/grade/" + tool::StrN(grade));
        // A promised grade leaves just its own row, at 100 percent. With -1 all rows stay, each
        // with its chance.
        row.SetActive(promised < 0 || grade == promised);
        row.Get<engine::Image>("icon").SetColor(tool::GetGradeColor(grade));
        // ChanceOfGrade gives a fraction, so 0.125 is shown as 12.5 percent. It isn't asked when
        // the grade is promised, and `chances` then plays no part.
        const std::string percent =
            promised >= 0
                ? "100"
                : tool::Set_yellow(tool::ToLocalizedF2(RandomSystem::ChanceOfGrade(chances, grade) * 100));
        row.Get<engine::Text>("t_name").SetText(tool::GetGradeName(grade) + separators::Colon() + percent +
                                                "%");
    }
}

// `count` comes as finished words, because a box of parts may hold a range while a box of magic
// stones holds one.
void describeItemBox(int id, const std::string& box_key, TextId kind, const std::string& count) {
    const TextId quality = box_key.ends_with("_special") ? text::normal : text::gradeSupreme;
    describeBox(Filled(json_resource::desc(id),
                       {{"{grade}", goldWord(quality)}, {"{name}", goldWord(kind)}, {"{count}", count}}));
}

// One range feeds both the amount block and the description, so the two can't disagree.
void showHeapOf(TextId what, int id) {
    const Rewards_generator::Range range = Rewards_generator::RangeOfBox(id);
    showAmount(range);
    describeBox(Filled(
        json_resource::desc(id),
        {{"{min}", tool::StrN(range.min)}, {"{max}", tool::StrN(range.max)}, {"{name}", goldWord(what)}}));
}

struct Dialog_infoBox_unit {
    static void SetUI(int /*selected_item_id*/, const std::string& box_key) {
        // The chance is that of a single lot: with 4 owned lots and 1 unknown it is 100 / 5 = 20
        // percent, and both lines show it. Without any lots, max keeps the divisor at 1.
        const auto [owned, unknown] = RandomSystem::CountTowerLots();
        const float percent = 100.0f / static_cast<float>(std::max(owned + unknown, 1));
        const std::string chance = tool::Set_yellow(tool::ToLocalizedF2(percent));
        std::string lines = Filled(json::strUI(text::chancePerTower),
                                   {{"{count_own}", Highlighted(owned)}, {"{chance}", chance}});
        if (unknown > 0) lines += "\n" + Filled(json::strUI(text::chanceOfNewTowers), {{"{chance}", chance}});
        showKind(lines);
        // Every box of towers goes by the row "box_unit", whereas parts and magic stones look up a
        // row under their own key.
        showGrades(box_key, "box_unit");
        if (promisedGrade(box_key) >= 0) return describeBox(json::strUI(text::towerOfGradeDesc));
        // All towers that the player lacks share one lot, and each copy of the others has its own.
        const std::string hint = unknown > 0 ? "\n" + json::strUI(text::sparesHideNewTowers) : "";
        describeBox(json::strUI(text::towerBoxDesc) + hint);
    }
};

struct Dialog_infoBox_part {
    static void SetUI(int selected_item_id, const std::string& box_key) {
        showGrades(box_key, box_key);
        if (promisedGrade(box_key) >= 0) return describeBox(json::strUI(text::partOfGradeDesc));
        // Equal ends are shown as one number: 1 to 1 becomes "1", while 2 to 4 is written as a
        // range.
        const auto [min, max] = Rewards_generator::RangeOfBox(selected_item_id);
        describeItemBox(selected_item_id, box_key, text::part,
                        min == max ? Highlighted(min) : rangeText(min, max));
    }
};

struct Dialog_infoBox_magicstone {
    static void SetUI(int selected_item_id, const std::string& box_key) {
        // A fixed text for one of six elements; it doesn't follow a table, so it must be changed
        // here if their number changes.
        showChancePerKind(text::element, "1/6");
        showGrades(box_key, box_key);
        if (promisedGrade(box_key) >= 0) return describeBox(json::strUI(text::magicStoneOfGradeDesc));
        describeItemBox(selected_item_id, box_key, text::magicStone, Highlighted(1));
    }
};

struct Dialog_infoBox_artifact {
    static void SetUI(int /*selected_item_id*/, const std::string& box_key) {
        // Every artifact in the table gets the same share: with 80 of them, 100 / 80 = 1.25
        // percent each.
        const float percent = 100.0f / static_cast<float>(json_artifact::data.Ids().size());
        showChancePerKind(text::artifact, tool::ToLocalizedF4(percent) + "%");
        showGrades(box_key, "default");
        describeBox(FilledWithWords(json::strUI(text::boxHoldsOne), {{"{name}", goldWord(text::artifact)}}));
    }
};

struct Dialog_infoBox_element {
    static void SetUI(int selected_item_id, const std::string& box_key) {
        // Only the exact key "box_element_large" gets the large range; a box named after an
        // element gets the general one.
        showAmount(Rewards_generator::RangeOfElements(box_key == "box_element_large" ? "large" : "general"));
        // elementWord gives an empty text when the key names no element. For a key that does, the
        // part from "element" on is the key of the stone, as "box_element_x" holds "element_x",
        // and the stone's name has a place for the coloured word.
        if (const std::string element = elementWord(box_key); !element.empty()) {
            const std::string& stone = json_resource::name(box_key.substr(box_key.find("element")));
            showKind(Filled(stone, {{"{name}", tool::Set_yellow(element)}}));
            return describeBox(json::strUI(text::elementBoxDesc));
        }
        noteRandomKind();
        // Counted from element_ids, so the chance follows the table when an element is added.
        showChancePerKind(text::elementStones,
                          Highlighted(1) + " / " + tool::StrN(std::ssize(json_resource::element_ids)));
        describeBox(
            Filled(json_resource::desc(selected_item_id), {{"{name}", goldWord(text::elementStones)}}) + " " +
            json::strUI(text::elementIsSurprise));
    }
};

struct Dialog_infoBox_gem {
    static void SetUI(int selected_item_id, const std::string&) { showHeapOf(text::gems, selected_item_id); }
};

struct Dialog_infoBox_magicscroll {
    static void SetUI(int selected_item_id, const std::string&) {
        showHeapOf(text::magicScrolls, selected_item_id);
    }
};

struct Dialog_infoBox_powder {
    static void SetUI(int selected_item_id, const std::string& /*box_key*/) {
        showAmount(Rewards_generator::powderInABox);
        noteRandomKind();
        showChancePerKind(text::powder, "1/3");  // bone, wood, metal
        describeBox(
            FilledWithWords(json_resource::desc(selected_item_id), {{"{name}", goldWord(text::powder)}}));
        // Replaces the title that SetUI_title has written, which works because
        // Dialog_infoBox::SetUI calls that before SetUI_byKey.
        writeLine("name/t", FilledWithWords(json::strUI(text::boxOf), {{"{name}", goldWord(text::powder)}}));
    }
};

struct Dialog_infoBox_supplyLarge {
    static void SetUI(int /*selected_item_id*/, const std::string& /*box_key*/) {
        showBlock("item");
        writeLine("info/item/tap/t", json::strUI(text::item));
        // The counts are read from the inventory's own record of this supply, so a change there
        // shows up here by itself.
        const auto& goods = Lobby_inventory_boxes::largeSupply;
        const std::pair<TextId, int> lines[]{{text::part, goods.parts},
                                             {text::magicStone, goods.magicStones},
                                             {text::tower, goods.towers},
                                             {text::elementStones, goods.elements}};
        // The place in `lines` is also the name of the row: parts go to "info/item/0" and element
        // stones to "info/item/3". Another line needs another row in the window's template.
        int place = 0;
        for (const auto& [name, count] : lines) {
            writeLine("info/item/" + tool::StrN(place++) + "/t_name",
                      json::strUI(name) + separators::Colon() + tool::StrN(count));
        }
        describeBox(json::strUI(text::supplyBoxDesc));
    }
};

}  // namespace

// Needs selected_item_id to belong to `box_key`, since families take the description and range by
// id and the rest by key.
void Dialog_infoBox::SetUI_byKey(const std::string& box_key) {
    static constexpr std::pair<std::string_view, void (*)(int, const std::string&)> families[]{
        {"box_unit", Dialog_infoBox_unit::SetUI},
        {"box_part", Dialog_infoBox_part::SetUI},
        {"box_magicstone", Dialog_infoBox_magicstone::SetUI},
        {"box_artifact", Dialog_infoBox_artifact::SetUI},
        {"box_element", Dialog_infoBox_element::SetUI},
        {"box_gem", Dialog_infoBox_gem::SetUI},
        {"box_magicscroll", Dialog_infoBox_magicscroll::SetUI},
        {"box_powder", Dialog_infoBox_powder::SetUI},
        {"box_supply_large", Dialog_infoBox_supplyLarge::SetUI}};
    // A box without contents to tell of keeps its title and picture but gets no blocks from here.
    if (!Lobby_inventory_boxes::HasContents(box_key)) return;
    // The search goes on after a match, so no family's name may be the beginning of another's, or
    // both would fill the window. A key that fits none, such as a supply that isn't
    // "box_supply_large", adds nothing.
    for (const auto& [family, fill] : families) {
        if (box_key.starts_with(family)) fill(selected_item_id, box_key);
    }
}

}  // namespace orvanthal
