#include "platform/auth/TokenClaims.h"

#include <algorithm>

#include "platform/codec/Base64.h"
#include "platform/json/Json.h"

namespace engine {

// Three parts with a dot between them, of which the middle one is JSON in the Base64 of web addresses.
Json TokenClaims::Of(std::string_view idToken) {
    const size_t begin = idToken.find('.') + 1;
    std::string part(idToken.substr(begin, idToken.find('.', begin) - begin));
    std::ranges::replace(part, '-', '+');
    std::ranges::replace(part, '_', '/');
    part.resize((part.size() + 3) / 4 * 4, '=');
    const Json claims = Json::parse(Base64::Decode(part).value_or(""), nullptr, false);
    return claims.is_object() ? claims : Json::object();
}

}  // namespace engine
