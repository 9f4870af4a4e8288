#pragma once

#include "platform/scene/Node.h"
#include "platform/ui/Text.h"

namespace orvanthal {

// Makes a row as high as the words in it need. The text is tied to the row's upper and lower edge.
inline void GrowWithWords(engine::Node& row, engine::Text& words) {
    const engine::Vec2 room = words.GetNode().Size();
    row.SetSize({row.Size().x, row.Size().y + words.SizeFor(room.x).y - room.y});
}

}  // namespace orvanthal
