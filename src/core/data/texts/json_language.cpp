/*
 * Loads the interface texts and finds them by number, in the player's language or in a given one.
 */
#include "data/texts/json_language.h"

#include "app/windows/Dialog_system.h"
#include "data/reading/Cells.h"
#include "player/store/userData.h"

namespace orvanthal {

void json_language::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"key"})) Set_data(cells.Whole("key", 0), cells);
}

void json_language::Set_data(int id, const Cells& cells) {
    Translations* row = data.Add(id);
    if (!row) cells.RefuseRepeated("! ERROR. duplicated ui id : ", id);
    row->Read(cells);
}

const std::string& json_language::strUI(int id) { return strUI_fixedLanguage(id, userData::language()); }

const std::string& json_language::strUI_fixedLanguage(int id, std::string_view code) {
    const Translations* row = data.Find(id);
    if (!row) {
        // An unknown number is shown to the player, 12 as "STR12", and the caller still gets a
        // valid, empty text.
        Dialog_system::Show_error("STR" + std::to_string(id));
        return nothing;
    }
    const std::string* text = row->Find(code);
    if (!text) return nothing;
    // Only an empty cell falls back to English; a missing column has already returned an empty
    // text above.
    return text->empty() ? row->English() : *text;
}

}  // namespace orvanthal
