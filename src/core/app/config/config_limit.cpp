#include "app/config/config_limit.h"

namespace orvanthal {
namespace {

int highestLevel(int grade_id) {
    if (grade_id < 0 || grade_id > 5) return 19;
    if (grade_id <= 2) return 4;
    return grade_id <= 4 ? 9 : 14;
}

}  // namespace

int config_limit::Get_levelId_max_unit(int grade_id) { return highestLevel(grade_id); }
int config_limit::Get_levelId_max_artifact(int grade_id) { return highestLevel(grade_id); }

// A word is found inside longer ones too.
const std::array<std::string_view, 60> config_limit::blockedStrs{
    "`", "~", "_", "'", "$", "!", "@", "#", "%", "^", "&", "*", "(", ")", "-", "+", "=", "[", "]", "{", "}",
    ":", ";", ",", ".", "/", "?", " ",
    //
    "unknown",
    //
    "sex", "fuck", "penis", "porn", "hentai", "xxx", "nude", "blowjob", "anal", "orgasm", "cum", "whore",
    "pussy", "dick", "tits", "vagina", "slut", "shit", "damn", "5ex", "p0rn", "nazi", "hitler", "h3ntai",
    "xXx", "n00b", "5lut", "wh0re", "d1ck", "b1tch", "c0ck"};

}  // namespace orvanthal
