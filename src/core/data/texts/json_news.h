#pragma once

#include <string>

#include "data/reading/Table.h"
#include "platform/json/JsonForward.h"

namespace orvanthal {

struct NewsRow {
    std::string english;
    std::string korean;
    std::string chinese;
    std::string japanese;
    std::string reward;  // "gem_100"
};

// News with a reward. No file of the host carries any yet, so the table stays empty. Nothing in the game uses
// it.
class json_news {
public:
    static void Load(const engine::Json& file);

    static const std::string& desc(int id);
    static std::string reward_type(int id);
    static std::string reward_value(int id);
    static int count();

    static inline Table<NewsRow> data{"news"};
};

}  // namespace orvanthal
