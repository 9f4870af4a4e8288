#pragma once

#include <string>

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "data/json.h"

// The words in which the game says what the player still lacks.
namespace orvanthal::refusals {

inline std::string NotEnough(TextId resource) {
    return FilledWithWords(json::strUI(text::notEnough), {{"{name}", json::strUI(resource)}});
}

inline std::string AtMaximum(TextId what) {
    return Filled(json::strUI(text::alreadyAtMaximum), {{"{name}", json::strUI(what)}});
}

inline std::string NeedsLevel(int level) {
    return Filled(json::strUI(text::needsPlayerLevel), {{"##", tool::StrN(level)}});
}

inline std::string NeedsStages(int count) {
    return Filled(json::strUI(text::clearStagesFirst),
                  {{"##", json::strUI(text::normal)}, {"$$", tool::StrN(count)}});
}

}  // namespace orvanthal::refusals
