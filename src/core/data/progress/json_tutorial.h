#pragma once

#include <string>
#include <vector>

#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

struct TutorialRow {
    int desc_id = 0;
    std::string focus;  // what the camera turns to: "tower", "livetower", "tomb"
    std::string position;
    int next = -1;
    bool tale = false;
    std::vector<int> require;
};

// The steps of the tutorial.
class json_tutorial {
public:
    static void Load(const Sheet& sheet);

    static int next_id(int id);  // -1 after the last step
    static const std::string& desc(int id);
    static const std::string& Get_focus(int id);
    static const std::vector<int>& RequireIds(int id);

    static inline Table<TutorialRow> data{"tutorial"};

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& Get_position(int id);
    static bool isTale(int id);  // true for a known step without the mark
};

}  // namespace orvanthal
