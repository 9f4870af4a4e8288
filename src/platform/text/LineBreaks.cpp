#include "platform/text/LineBreaks.h"

#include <unicode/ubrk.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>

#include "platform/text/FontList.h"

namespace engine {
namespace {

using Breaks = std::vector<LineBreak>;

bool isHangul(char16_t letter) { return letter >= 0xAC00 && letter <= 0xD7A3; }
bool isHan(char16_t letter) { return letter >= 0x4E00 && letter <= 0x9FFF; }
bool isHiragana(char16_t letter) { return letter >= 0x3041 && letter <= 0x309F; }
bool isKatakana(char16_t letter) { return letter >= 0x30A1 && letter <= 0x30FF; }
bool isJapanese(char16_t letter) { return isHan(letter) || isHiragana(letter) || isKatakana(letter); }

UBreakIterator* rules() {
    static UBreakIterator* iterator = [] {
        UErrorCode error = U_ZERO_ERROR;
        // These rules differ from the general ones only for texts without blanks: they keep words whole.
        UBreakIterator* made = ubrk_open(UBRK_LINE, "ja@lw=phrase", nullptr, 0, &error);
        if (U_FAILURE(error)) throw std::runtime_error("no rules for line breaks");
        return made;
    }();
    return iterator;
}

Breaks byTheRules(const std::u16string& letters) {
    Breaks breaks(letters.size() + 1, LineBreak::None);
    UErrorCode error = U_ZERO_ERROR;
    ubrk_setText(rules(), letters.data(), static_cast<int32_t>(letters.size()), &error);
    if (U_FAILURE(error)) return breaks;
    for (int32_t at = ubrk_next(rules()); at != UBRK_DONE; at = ubrk_next(rules())) {
        const auto i = static_cast<size_t>(at);
        breaks[i] = letters[i - 1] == u'\n' ? LineBreak::Forced : LineBreak::Allowed;
    }
    return breaks;
}

// The dictionary for Thai doesn't know the words that other languages lent to it, and takes them to pieces
// together with their neighbours. So the rules get to see the sign for things that aren't letters, around
// which a line may end.
Breaks aroundWholeWords(const std::u16string& letters) {
    std::u16string shown = letters;
    std::vector<size_t> insides;
    for (const std::u16string& word : FontList::Instance().WholeWords()) {
        for (size_t at = letters.find(word); at != std::u16string::npos;
             at = letters.find(word, at + word.size())) {
            std::fill_n(shown.begin() + static_cast<std::ptrdiff_t>(at), word.size(), u'\uFFFC');
            for (size_t i = 1; i < word.size(); ++i) insides.push_back(at + i);
        }
    }
    Breaks breaks = byTheRules(shown);
    for (const size_t inside : insides) breaks[inside] = LineBreak::None;
    return breaks;
}

// The politeness in front of a noun, as in "o-tanoshimi".
bool isHonorific(const std::u16string& letters, size_t i) {
    return (letters[i] == u'お' || letters[i] == u'ご') && i + 1 < letters.size() && isHan(letters[i + 1]);
}

// The rules cut Japanese endings off their words ("kuda|sai"). A phrase begins with hiragana only when it
// follows a particle or is a polite one, and compounds like "attack power" and "energy stone" are one word.
bool mayBegin(const std::u16string& letters, size_t i, bool isByTheRules) {
    const char16_t before = letters[i - 1], letter = letters[i];
    if (isHonorific(letters, i)) return true;
    if (isHonorific(letters, i - 1)) return false;
    if (isHiragana(letter)) {
        return isByTheRules &&
               std::u16string_view(u"をはがもにとへ").find(before) != std::u16string_view::npos;
    }
    return isByTheRules && !(isHan(letter) && (isHan(before) || isKatakana(before)));
}

void keepJapanesePhrases(const std::u16string& letters, Breaks& breaks) {
    const auto isKana = [](char16_t letter) { return isHiragana(letter) || isKatakana(letter); };
    if (std::ranges::none_of(letters, isKana)) return;  // the rules know the Chinese words
    for (size_t i = 1; i < letters.size(); ++i) {
        if (!isJapanese(letters[i - 1]) || !isJapanese(letters[i])) continue;
        breaks[i] = mayBegin(letters, i, breaks[i] != LineBreak::None) ? LineBreak::Allowed : LineBreak::None;
    }
}

// Korean readers expect whole words, though the rules allow a line to end after every syllable.
void keepKoreanWords(const std::u16string& letters, Breaks& breaks) {
    for (size_t i = 1; i < letters.size(); ++i) {
        if (isHangul(letters[i - 1]) && isHangul(letters[i])) breaks[i] = LineBreak::None;
    }
}

}  // namespace

std::vector<LineBreak> LineBreaks::Find(const std::u16string& letters) {
    Breaks breaks = aroundWholeWords(letters);
    keepJapanesePhrases(letters, breaks);
    keepKoreanWords(letters, breaks);
    return breaks;
}

}  // namespace engine
