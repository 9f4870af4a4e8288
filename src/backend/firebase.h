#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace orvanthal {

// The session with the hosted services: started once a run, before anything is read from them.
class firebase {
public:
    static engine::Task<> Init();
    static bool isSigned();
    static std::string uid();  // empty when nobody is signed in
    static void SignOut();

    static inline bool isInitialized = false;
};

}  // namespace orvanthal
