#pragma once

#include <string>
#include <string_view>

namespace engine {
class Node;
}

namespace orvanthal {

class Window;

// Fills the pieces that the windows of towers, artifacts, parts and magic stones are made of: the templates
// of assets/templates/items. Items go by their category and unique id.
class ItemSheet {
public:
    // items/portrait: name, picture, frame and a few words.
    static void ShowPortrait(engine::Node& info, std::string_view category, int uniqueId, std::string desc);
    // items/row: a heading and, in the child of that name, words below it.
    static void ShowRow(engine::Node& row, std::string heading, std::string_view child, std::string words);
    // items/grade_bonus: the grade, and what it adds; without words, that it adds nothing.
    static void ShowGradeBonus(engine::Node& row, int grade_id, std::string words);
    // items/slot: the item and, in the child of that name, its words; a slot without an item says so instead.
    static void ShowSlot(engine::Node& card, std::string_view category, int uniqueId, std::string_view child,
                         std::string (*wordsOf)(int uniqueId));
    // items/buttons: writes the captions of those that the window has.
    static void LabelButtons(const Window& window);

    // Writes words and makes the row that holds them as high as they need.
    static void WriteAndFit(engine::Node& row, std::string_view child, std::string words);
    static std::string Icon(std::string_view category, int uniqueId);  // the name of its picture
};

}  // namespace orvanthal
