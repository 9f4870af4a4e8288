#include "platform/documents/DocumentRules.h"

#include <algorithm>
#include <map>

#include "platform/json/Json.h"

namespace engine {
namespace {

using Right = DocumentRules::Right;

Right rightOf(const std::string& word) {
    const std::map<std::string, Right> rights{{"read", Right::Read},     {"count", Right::Count},
                                              {"find", Right::Find},     {"create", Right::Create},
                                              {"change", Right::Change}, {"trim", Right::Trim},
                                              {"delete", Right::Delete}};
    const auto found = rights.find(word);
    if (found == rights.end()) throw std::runtime_error("access rules: \"" + word + "\" is no right");
    return found->second;
}

}  // namespace

DocumentRules::DocumentRules(const Json& list) {
    for (const Json& entry : list) {
        const PathPattern path(entry.at("path").get<std::string>());
        for (const auto& [who, words] : entry.items()) {
            if (who == "path") continue;
            if (who != "player" && who != "anyone") {
                throw std::runtime_error("access rules: \"" + who + "\" is neither player nor anyone");
            }
            for (const Json& word : words) rules.push_back({path, rightOf(word), who == "player"});
        }
    }
}

bool DocumentRules::Allow(const std::string& uid, Right right, const DocumentPath& path) const {
    return std::ranges::any_of(rules, [&](const Rule& rule) {
        return rule.right == right && !(rule.needsSignIn && uid.empty()) && rule.path.Matches(path, uid);
    });
}

}  // namespace engine
