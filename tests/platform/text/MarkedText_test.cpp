/*
 * Checks how marks for colour, bold and size are taken out of a text and turned into styled parts.
 * The helper describe writes the parts back as one readable line, which the table compares,
 * crossed, unclosed and unreadable marks included.
 */
#include "platform/text/MarkedText.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// "letters[style]letters[style]…", where a style names only what differs from plain text.
std::string describe(const MarkedText& text) {
    std::string result;
    for (size_t i = 0; i < text.parts.size(); ++i) {
        const auto& [begin, style] = text.parts[i];
        // A part ends where the next one begins, the last one at the end of the text.
        const size_t end =
            i + 1 < text.parts.size() ? static_cast<size_t>(text.parts[i + 1].begin) : text.letters.size();
        result += '[';
        // Tells colours apart by their red share alone: FF0000 is "red", 00FF00 is "other".
        if (style.color) result += style.color->r > 0.5f ? "red" : "other";
        if (style.isBold) result += " bold";
        if (style.size > 0) result += ' ' + std::to_string(static_cast<int>(style.size));
        result += ']';
        // Each letter is cut to a single char, so this suits plain ASCII texts; the test for
        // broken letters compares the letters themselves.
        for (size_t at = static_cast<size_t>(begin); at < end; ++at)
            result += static_cast<char>(text.letters[at]);
    }
    return result;
}

}  // namespace

TEST(MarkedText, KnowsItsMarksAndLeavesTheRestAlone) {
    const std::pair<const char*, const char*> cases[] = {
        {"plain", "[]plain"},
        {"", "[]"},
        {"<color=#FF0000>a</color>b", "[red]a[]b"},
        {"<color=red>a<color=#00FF00>b</color>c</color>d", "[red]a[other]b[red]c[]d"},
        {"a<b>b<size=20>c</size></b>d", "[]a[ bold]b[ bold 20]c[]d"},
        {"<color=\"red\">quoted", "[red]quoted"},
        // Marks that were nested the wrong way round, never opened or never closed
        {"<color=red><b>a</color>b</b>c", "[red bold]a[ bold]b[]c"},
        {"a</color></b></size>b", "[]a[]b"},
        {"<color=red>a", "[red]a"},
        // Values that can't be read keep what was there
        {"<color=red>a<color=nonsense>b</color>c</color>d", "[red]a[red]b[red]c[]d"},
        {"<size=-5>a<size=>b", "[]a[]b"},
        // Not marks at all
        {"I <3 you > me", "[]I <3 you > me"},
        {"a<", "[]a<"},
        {"<hello><b", "[]<hello><b"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(describe(MarkedText::Parse(text)), expected) << text;
    EXPECT_EQ(describe(MarkedText::Plain("<b>name</b>")), "[]<b>name</b>");
}

TEST(MarkedText, ReplacesBrokenLetters) {
    // The lone byte ff and the three-byte letter cut off after two bytes become one replacement
    // mark each. The literal is split because the b would otherwise be read as a further hex
    // digit.
    EXPECT_EQ(MarkedText::Parse("a\xff"
                                "b\xe2\x82")
                  .letters,
              u"a\uFFFDb\uFFFD");
}
