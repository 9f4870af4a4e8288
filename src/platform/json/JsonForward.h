#pragma once

#include <nlohmann/json_fwd.hpp>

namespace engine {

// The name of a JSON value, for headers that only pass one on.
using Json = nlohmann::ordered_json;

}  // namespace engine
