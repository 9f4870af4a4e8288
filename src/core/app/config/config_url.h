#pragma once

#include <string>

namespace orvanthal {

// What the sign-in with an outside account needs to know about this app.
class config_url {
public:
    static inline std::string webClientId;  // from the packed file "addresses"
};

}  // namespace orvanthal
