#pragma once

#include <string>

#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

struct ArtifactSetRow {
    std::string stat_type;
    float stat_amount = -1;
    int name_id = 0;
};

// What artifacts of one set add together.
class json_artifact_set {
public:
    static void Load(const Sheet& sheet);

    static inline Table<ArtifactSetRow> data{"artifact_set"};

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& name(int id);
    static const std::string& stat_type(int id);
    static float stat_amount(int id);
};

}  // namespace orvanthal
