#pragma once

#include <nlohmann/json.hpp>
#include <string_view>

namespace engine {

// JSON values whose members keep their order. Include this in .cpp files where you can: it is large.
using Json = nlohmann::ordered_json;

// Throws unless the text is JSON, and also when it is nested deeper than anything that we write: saves and
// mails come from other devices, and who goes through such a value step by step would run out of stack.
Json ReadJson(std::string_view text);

}  // namespace engine
