/*
 * Stores one text per language at the position that the language has in the languages list, so
 * both arrays must keep the same order.
 */
#include "data/texts/Languages.h"

#include "data/reading/Cells.h"
#include "data/reading/MissingKey.h"

namespace orvanthal {

void Translations::Read(const Cells& cells) {
    for (size_t i = 0; i < languages.size(); ++i) {
        if (cells.HasColumn(languages[i].column)) texts[i] = cells.Text(languages[i].column);
    }
}

const std::string* Translations::Find(std::string_view languageCode) const {
    for (size_t i = 0; i < languages.size(); ++i) {
        if (languages[i].code == languageCode) return texts[i] ? &*texts[i] : nullptr;
    }
    throw MissingKey("languages", languageCode);
}

const std::string& Translations::English() const {
    // Static, because the caller gets a reference that must outlive the call.
    static const std::string nothing;
    // Relies on English being the first entry of languages.
    return texts.front() ? *texts.front() : nothing;
}

}  // namespace orvanthal
