#include "platform/documents/PathPattern.h"

#include <algorithm>
#include <sstream>

namespace engine {
namespace {

std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream in(text);
    for (std::string part; std::getline(in, part, separator);) parts.push_back(part);
    return parts;
}

constexpr std::string_view uidStart = "{uid5}";

bool fits(const std::string& choice, const std::string& name, const std::string& uid) {
    if (choice == "{uid}") return !uid.empty() && name == uid;
    if (!choice.ends_with(uidStart)) return choice == "*" || choice == name;
    const std::string shape = choice.substr(0, choice.size() - uidStart.size()) + uid.substr(0, 5);
    return !uid.empty() && std::ranges::equal(shape, name, [](char wanted, char letter) {
        return wanted == '#' ? letter >= '0' && letter <= '9' : letter == wanted;
    });
}

}  // namespace

PathPattern::PathPattern(const std::string& text) {
    for (const std::string& step : split(text, '/')) steps.push_back(split(step, '|'));
}

bool PathPattern::Matches(const DocumentPath& path, const std::string& uid) const {
    return std::ranges::equal(steps, path, [&](const auto& choices, const std::string& name) {
        return std::ranges::any_of(choices,
                                   [&](const std::string& choice) { return fits(choice, name, uid); });
    });
}

DocumentPath PathPattern::FilledFrom(const DocumentPath& other) const {
    DocumentPath path;
    for (const auto& choices : steps) {
        const std::string& step = choices.at(0);
        path.push_back(step.starts_with('{') ? other.at(std::stoul(step.substr(1))) : step);
    }
    return path;
}

}  // namespace engine
