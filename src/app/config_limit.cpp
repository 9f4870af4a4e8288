/*
 * Holds the level caps by grade, one rule for units and artifacts alike, and the strings that are
 * blocked in names.
 */
#include "app/config_limit.h"

namespace orvanthal {
namespace {

// Grades 0 to 2 give 4, grades 3 and 4 give 9, grade 5 gives 14. A grade outside 0 to 5 is not
// refused: it gets 19, the highest cap of all.
int highestLevel(int grade_id) {
    if (grade_id < 0 || grade_id > 5) return 19;
    if (grade_id <= 2) return 4;
    return grade_id <= 4 ? 9 : 14;
}

}  // namespace

int config_limit::Get_levelId_max_unit(int grade_id) { return highestLevel(grade_id); }
int config_limit::Get_levelId_max_artifact(int grade_id) { return highestLevel(grade_id); }

// The words are long enough to stand in no harmless name.
const std::array<std::string_view, 63> config_limit::blockedStrs{
    "`", "~", "_", "'", "$", "!", "@", "#", "%", "^", "&", "*", "(", ")", "-", "+", "=", "[", "]", "{", "}",
    ":", ";", ",", ".", "/", "?", " ",
    //
    "unknown",
    //
    "fuck", "fuk", "fvck", "shit", "sh1t", "bitch", "b1tch", "cunt", "asshole", "a55hole", "arsehole",
    "bastard", "bollocks", "wanker", "dickhead", "d1ckhead", "motherf", "pussy", "penis", "pen1s", "vagina",
    "dildo", "blowjob", "porn", "p0rn", "whore", "wh0re", "slut", "nigger", "n1gger", "nigga", "faggot",
    "nazi", "hitler"};

}  // namespace orvanthal
