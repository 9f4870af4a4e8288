#pragma once

#include <string>
#include <string_view>

#include "backend/ServerResult.h"
#include "data/reading/Table.h"
#include "data/texts/Languages.h"
#include "data/texts/text.h"
#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

class Sheet;

// A text of the system dialogs, which must work without any download.
struct SystemText {
    std::string btn_id;  // the row that holds the caption of the dialog's button
    Translations texts;
};

// The game's tables and texts: fetches and reads them once at the start, and looks texts up.
class json {
public:
    // Fails when the data or the texts can't be had; the player has then been told. A table that breaks the
    // rules of its ids throws TableError.
    static engine::Task<ServerResult> DownloadAndParse_Async();
    // Reads one file: "language", "data" or "notice". False when it is unreadable; the player is told, unless
    // it is only the notices.
    static bool ParsingJson(const std::string& key, std::string_view text);

    // The text in the player's language; in English where that is empty. Code asks by name
    // (text::tryAgainLater, the column "name" in hosted/texts/); the rows of tables ask by number.
    static const std::string& strUI(TextId id) { return strUI(static_cast<int>(id)); }
    static const std::string& strUI(int id);
    static const std::string& strUI_fixedLanguage(TextId id, std::string_view code) {
        return strUI_fixedLanguage(static_cast<int>(id), code);
    }
    static const std::string& strUI_fixedLanguage(int id, std::string_view code);

    // A text that ships with the app. There is no English in place of an empty one.
    static const std::string& strUI_system(int id);
    static const Table<SystemText>& strs_system();  // read at first use

    // --- Nothing in the game calls these. ---
    // Names every stage whose lists differ in length and every item whose bonuses don't exist, in the log
    // (json_check.cpp).
    static void CheckJson();
    static const std::string& strUI_byKey(std::string_view key);
    static const engine::OrderedMap<std::string>& language_code();  // "kr" → "Korean"
};

}  // namespace orvanthal
