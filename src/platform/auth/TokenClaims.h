#pragma once

#include <string_view>

#include "platform/json/JsonForward.h"

namespace engine {

// What an ID token says of its user ("sub", "aud", …). Whoever gave the token vouches for it; nobody here
// checks its signature.
class TokenClaims {
public:
    static Json Of(std::string_view idToken);  // an empty object when it is no such token
};

}  // namespace engine
