#pragma once

#include <string>
#include <vector>

#include "app/tool/DateTime.h"
#include "player/store/Record.h"

namespace orvanthal {

// The history of the post box: what was collected, the last 30 posts.
class userData_post {
public:
    static void Add_consume(const std::string& title, DateTime day, const std::vector<Record>& rewards);
};

}  // namespace orvanthal
