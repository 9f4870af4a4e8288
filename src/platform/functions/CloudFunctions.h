#pragma once

#include <string>

#include "platform/http/Http.h"
#include "platform/tasks/Task.h"

namespace engine {

// Functions that run on the studio's servers, called over HTTP by name. A caller proves who they are with the
// header "Authorization": "Bearer " and an ID token of Auth.
class CloudFunctions {
public:
    static Task<HttpResponse> Post(std::string name, std::string body, Http::Headers headers);
};

}  // namespace engine
