#pragma once

#include <source_location>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

class Attributes;
class Object;

// Who asks for a packed resource: a line of code, a thing of the scene, or an element of a file. It is only
// put into words when the resource is missing, and lives no longer than the call that it is given to.
class Asker {
public:
    Asker(std::source_location line) : who(line) {}
    Asker(const Object& thing) : who(&thing) {}
    Asker(const Attributes& element) : who(&element) {}

    // Logs once: picture "kit/nothing" is missing, asked for by canvas/window/icon
    void ReportMissing(std::string_view kind, std::string_view name) const;

private:
    std::string Text() const;

    std::variant<std::source_location, const Object*, const Attributes*> who;
};

}  // namespace engine
