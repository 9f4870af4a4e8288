#pragma once

#include <nlohmann/json.hpp>

namespace engine {

// JSON values whose members keep their order. Include this in .cpp files where you can: it is large.
using Json = nlohmann::ordered_json;

}  // namespace engine
