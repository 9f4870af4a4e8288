/*
 * Checks where shaped text breaks into lines, how large the block gets, and that the fonts have
 * glyphs for many scripts. The helper wrap turns a block's lines back into strings, while block
 * hands over the whole result for measuring.
 */
#include "platform/text/TextBlock.h"

#include <gtest/gtest.h>

#include "platform/ui/Font.h"

using namespace engine;

namespace {

constexpr float size = 40;

using Lines = std::vector<std::u16string>;

Lines wrap(const char* text, float width) {
    const ShapedText shaped(text, true, *Font::Get("main"));
    Lines lines;
    size_t end = shaped.text.letters.size();
    const TextBlock block(shaped, size, 1, width, 1);
    // Goes from the last line to the first, because a line stores its beginning, and its end is
    // the beginning of the line after it.
    for (auto line = block.lines.rbegin(); line != block.lines.rend(); ++line) {
        // An empty last line begins behind the last glyph, so there is no glyph to ask for its
        // letter. It then begins at the end of the text, which gives "a\n\nb\n" its fourth, empty
        // line.
        const bool hasGlyphs = line->begin < static_cast<int>(shaped.glyphs.size());
        const size_t begin = hasGlyphs
                                 ? static_cast<size_t>(shaped.glyphs[static_cast<size_t>(line->begin)].letter)
                                 : shaped.text.letters.size();
        lines.insert(lines.begin(), shaped.text.letters.substr(begin, end - begin));
        end = begin;
    }
    return lines;
}

// A width of 0 sets no limit.
TextBlock block(const char* text, float width, float lineSpacing = 1) {
    return TextBlock(ShapedText(text, true, *Font::Get("main")), size, 1, width, lineSpacing);
}

}  // namespace

TEST(TextBlock, BreaksLinesByTheRulesOfEachScript) {
    EXPECT_EQ(wrap("one two three", 150), (Lines{u"one two ", u"three"}));
    EXPECT_EQ(wrap("a\n\nb\n", 150), (Lines{u"a\n", u"\n", u"b\n", u""}));
    // Thai has no blanks: between words, never inside one
    EXPECT_EQ(wrap("ปกป้องหอคอยและเก็บกระดูก", 170), (Lines{u"ปกป้อง", u"หอคอยและ", u"เก็บกระดูก"}));
    // Japanese and Chinese likewise, and no line begins with a full stop
    EXPECT_EQ(wrap("タワーを守る。攻撃力", 170), (Lines{u"タワーを", u"守る。", u"攻撃力"}));
    EXPECT_EQ(wrap("青いエナジー石", 210), (Lines{u"青い", u"エナジー石"}));
    EXPECT_EQ(wrap("守护高塔，收集骨头。", 170), (Lines{u"守护高塔，", u"收集骨头。"}));
    // Korean between words, though the general rules allow every syllable
    EXPECT_EQ(wrap("타워를 지키세요", 170), (Lines{u"타워를 ", u"지키세요"}));
}

TEST(TextBlock, MeasuresWhatShows) {
    const Vec2 one = block("word", 0).extent;
    EXPECT_FLOAT_EQ(one.y, size);
    EXPECT_FLOAT_EQ(block("word   ", 0).extent.x, one.x);
    // One unit wider than a single word: each word gets its own line, and the blank that ends the
    // first isn't measured.
    EXPECT_FLOAT_EQ(block("word word", one.x + 1).extent.x, one.x);
    EXPECT_FLOAT_EQ(block("word word", one.x + 1).extent.y, 2 * size);
    // The spacing stretches the step between lines and not the first line: 40 + 1.5 * 40 = 100,
    // which is 2.5 sizes.
    EXPECT_FLOAT_EQ(block("word word", one.x + 1, 1.5f).extent.y, 2.5f * size);
    // A line is as high as its largest letter, so 80 + 40 = 120, or 3 sizes.
    EXPECT_FLOAT_EQ(block("a <size=80>b</size>\nc", 0).extent.y, 3 * size);
    EXPECT_FALSE(block("word word", one.x + 1).breaksWords);
    EXPECT_TRUE(block("word", one.x - 1).breaksWords);
    EXPECT_EQ(block("", 100).lines.size(), 1u);
}

TEST(TextBlock, FindsLettersForEveryLanguage) {
    const std::pair<const char*, const char*> texts[] = {
        {"main", "Schütze Œuvre ação ñ ¡¿ Ấn Ễ ộ đ ă Защищайте щё"},
        {"thai", "ที่นี่ผู้กล้าอยู่"},
        {"korean", "뼈를 모으세요"},
        {"japanese", "ダメージが上昇、骨「塔」ー！"},
        {"chinese", "守护高塔，收集骨头。"},
        {"chineseTraditional", "守護高塔，收集骨頭。"},
        {"main", "骨 뼈 กระดูก"},  // a player's name in another language
    };
    for (const auto& [font, text] : texts) {
        for (const auto& glyph : ShapedText(text, true, *Font::Get(font)).glyphs) {
            // Glyph 0 is the one a font shows for letters that it lacks.
            EXPECT_NE(glyph.id, 0u) << font << ": letter " << glyph.letter << " of " << text;
        }
    }
}
