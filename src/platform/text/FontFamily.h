#pragma once

#include <vector>

#include "platform/ui/Font.h"

namespace engine {

class FontFace;

// The font files that stand behind a Font, the preferred ones first. A file is opened when the first
// letter needs it.
class FontFamily final : public Font {
public:
    FontFamily(std::string name, std::vector<std::string> faceNames)
        : name(std::move(name)), faceNames(std::move(faceNames)) {}

    const std::string& Name() const override { return name; }
    bool Shows(std::string_view text) const override;
    // The first file that has a letter, or the first of all for one that none has.
    const FontFace& FaceFor(char32_t letter) const;

private:
    std::string name;
    std::vector<std::string> faceNames;
};

}  // namespace engine
