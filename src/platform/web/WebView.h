#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

// A browser inside the game, for sign-in pages. One page at a time.
class WebView {
public:
    struct Options {
        bool clearsCookies = false;
        bool clearsCache = false;
        bool isFullScreen = false;
        std::vector<std::string> schemes;  // the app's own: the page may call back with "scheme://…"
    };
    struct Event {
        enum class Kind { Opened, Closed, CustomScheme, ScriptExecuted, PageLoaded };
        Kind kind;
        std::string data;   // CustomScheme: the whole address, which may hold tokens
        std::string error;  // empty when all is well
    };
    static void Open(const std::string& address, Options options, std::function<void(const Event&)> listener);
    static void Close();
};

}  // namespace engine
