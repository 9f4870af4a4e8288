#include "platform/text/LineBreaks.h"

#include <gtest/gtest.h>

#include "platform/text/MarkedText.h"

using namespace engine;

namespace {

// The text with a bar wherever a line may end.
std::u16string barred(std::u16string letters) {
    const std::vector<LineBreak> breaks = LineBreaks::Find(letters);
    for (size_t i = letters.size(); --i > 0;) {
        if (breaks[i] != LineBreak::None) letters.insert(i, 1, u'|');
    }
    return letters;
}

}  // namespace

TEST(LineBreaks, KeepWordsAndPhrasesWhole) {
    for (const std::string_view expected :
         {// Japanese: endings stay with their word, the politeness with its noun, compounds together
          "持ち物から|開けてみてください。", "受け取れるものは|まだありません",
          "サポートに|お問い合わせください", "攻撃力と|エナジー石",
          // Thai: words that its dictionary lacks, and their neighbours
          "คริติคอล|บ่อย|ขึ้น", "ดัชเชส|หิมะ", "กล่อง|ป้อม |(เอปิก)",
          // Korean lines end at blanks only
          "타워를 |지키세요"}) {
        const std::u16string wanted = MarkedText::Plain(expected).letters;
        std::u16string letters = wanted;
        std::erase(letters, u'|');
        EXPECT_EQ(barred(letters), wanted) << expected;
    }
}
