#pragma once

#include <string>
#include <string_view>

#include "data/reading/Table.h"
#include "data/texts/Languages.h"

namespace orvanthal {

class Cells;
class Sheet;

// The texts of the user interface by their numbers.
class json_language {
public:
    static void Load(const Sheet& sheet);

    static const std::string& strUI(int id);
    static const std::string& strUI_fixedLanguage(int id, std::string_view code);

    static inline Table<Translations> data{"ui"};

private:
    static void Set_data(int id, const Cells& cells);
};

}  // namespace orvanthal
