#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/tool/DateTime.h"
#include "data/reading/Table.h"
#include "data/texts/Languages.h"

namespace orvanthal {

class Cells;
class Sheet;

struct NoticeRow {
    DateTime date;
    std::string type;
    float version = -1;
    bool read_only = false;
    Translations texts;
};

// A notice as the notice board shows it.
struct NoticeItem {
    DateTime date;
    std::string content;
    std::string type;
    float VERSION = -1;  // -1: for every version
};

// The notices of the lobby's notice board.
class json_notice {
public:
    static void Load(const Sheet& sheet);

    static std::optional<NoticeItem> GetItem(int id);  // nothing when it has no words for the player
    static bool isReadyOnly(int id);
    static bool hasKey(int id);

    static inline Table<NoticeRow> data{"notice"};
    static inline std::vector<int> ids;
    static inline int last_id = 0;  // the highest

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static std::optional<NoticeItem> GetLastItem();
    static const std::string& strs(int id);  // empty where the player's language has no text
};

}  // namespace orvanthal
