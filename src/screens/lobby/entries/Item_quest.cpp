/*
 * Sets a row's id and fonts, removes the row, and builds texts in which the marked words are
 * coloured. getStr looks for one kind of mark in the whole string: if there is a "{" anywhere,
 * words in angle brackets stay as they are.
 */
#include "lobby/entries/Item_quest.h"

#include <sstream>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "platform/scene/Node.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

std::string highlighted(const std::string& words) { return "<<color=#FFA600>" + words + "</color>"; }

}  // namespace

void Item_quest::Init(std::string_view sId) {
    id = tool::ToInt(sId);
    SetUI_label();
}

void Item_quest::SetUI_label() {
    for (const char* label : {"t_title", "t_desc"}) GetNode().Get<engine::Text>(label).SetFont(v::font());
}

void Item_quest::SelfDestroy() { GetNode().Destroy(); }

std::string Item_quest::getStr(const std::string& str) const {
    const bool hasPlaces = str.find('{') != std::string::npos;
    std::string result;
    std::istringstream pieces(str);
    bool isFirst = true;
    for (std::string piece; std::getline(pieces, piece, hasPlaces ? '{' : '<'); isFirst = false) {
        if (hasPlaces) {
            const size_t from = piece.find('#');
            const size_t to = piece.find('}', from);
            if (to != std::string::npos)
                piece.replace(from, to - from + 1, highlighted(GetNode().Name()) + ">");
        } else if (!isFirst) {
            // The split took the opening bracket away, and highlighted puts one back in front of
            // its colour tag. "Win <3> fights" comes in as "Win " and "3> fights", and ends with
            // the 3 coloured between its two brackets.
            const std::string words = piece.substr(0, piece.find('>'));
            piece.replace(0, words.size(), highlighted(words));
        }
        result += piece;
    }
    return result;
}

}  // namespace orvanthal
