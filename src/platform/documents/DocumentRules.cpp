#include "platform/documents/DocumentRules.h"

#include <algorithm>
#include <sstream>

#include "platform/json/Json.h"

namespace engine {
namespace {

std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream in(text);
    for (std::string part; std::getline(in, part, separator);) parts.push_back(part);
    return parts;
}

bool matches(const std::vector<std::string>& names, const std::string& step, const std::string& uid) {
    return std::any_of(names.begin(), names.end(), [&](const std::string& name) {
        return name == "*" || (name == "{uid}" ? !uid.empty() && step == uid : name == step);
    });
}

}  // namespace

DocumentRules::DocumentRules(std::string_view json) {
    const Json list = Json::parse(json);
    for (const Json& entry : list) {
        Rule rule{{}, Level(entry.value("read", "admin")), Level(entry.value("write", "admin"))};
        for (const std::string& step : split(entry.at("path"), '/')) rule.steps.push_back(split(step, '|'));
        rules.push_back(std::move(rule));
    }
}

DocumentRules::Who DocumentRules::Level(const std::string& word) {
    if (word == "anyone") return Who::Anyone;
    if (word == "player") return Who::Player;
    if (word == "admin") return Who::Admin;
    throw std::runtime_error("access rules: \"" + word + "\" is not anyone, player or admin");
}

const DocumentRules::Rule* DocumentRules::Find(const DocumentCaller& caller, const DocumentPath& path) const {
    for (const Rule& rule : rules) {
        if (rule.steps.size() != path.size()) continue;
        bool isMatch = true;
        for (size_t i = 0; i < path.size() && isMatch; ++i) {
            isMatch = matches(rule.steps[i], path[i], caller.uid);
        }
        if (isMatch) return &rule;
    }
    return nullptr;
}

bool DocumentRules::MayRead(const DocumentCaller& caller, const DocumentPath& path) const {
    if (caller.isStudio) return true;
    const Rule* rule = Find(caller, path);
    return rule && (rule->read == Who::Anyone || (rule->read == Who::Player && !caller.uid.empty()));
}

bool DocumentRules::MayWrite(const DocumentCaller& caller, const DocumentPath& path) const {
    if (caller.isStudio) return true;
    const Rule* rule = Find(caller, path);
    return rule && (rule->write == Who::Anyone || (rule->write == Who::Player && !caller.uid.empty()));
}

}  // namespace engine
