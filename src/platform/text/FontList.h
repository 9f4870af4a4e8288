#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/ui/Font.h"

namespace engine {

class FontFace;

// The content of assets/fonts/fonts.xml: which fonts there are, which files they are made of, and the words
// that stay on one line.
class FontList {
public:
    static FontList& Instance();

    FontRef Get(std::string_view name, const Asker& asker);
    // A file by its name in the list; nullptr when it can't be used.
    const FontFace* Face(const std::string& name);
    const std::vector<std::u16string>& WholeWords() const { return wholeWords; }

private:
    struct FaceEntry {
        std::string file;
        int index = 0;
        bool isOpened = false;
        std::unique_ptr<FontFace> face;
    };

    FontList();

    std::map<std::string, FaceEntry> faces;
    std::map<std::string, FontRef, std::less<>> fonts;
    std::vector<std::u16string> wholeWords;
};

}  // namespace engine
