#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/resources/Asker.h"

namespace engine {

// A family of letters with its fall-backs: any text of the 13 languages can be drawn with any font; the
// font decides which shapes are preferred ("main", "thai", "japanese", "chinese" …, listed in
// assets/fonts/fonts.xml).
class Font {
public:
    static std::shared_ptr<const Font> Get(std::string_view name,
                                           const Asker& asker = std::source_location::current());
    virtual ~Font() = default;
    virtual const std::string& Name() const = 0;
    // Whether readers would see every sign of a text: none is a blank, made to be invisible, or in no file.
    virtual bool Shows(std::string_view text) const = 0;
};

using FontRef = std::shared_ptr<const Font>;

}  // namespace engine
