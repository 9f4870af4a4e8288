#include "platform/documents/DocumentRules.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>

#include "platform/codec/Utf8.h"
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

// The most letters that a text of this kind may have, as the hosted service counts them, in UTF-16; or the
// highest number.
int mostOf(const std::string& kind) { return std::atoi(kind.c_str() + kind.find(' ') + 1); }

void checkKind(const std::string& kind) {
    const bool hasMost = (kind.starts_with("text ") || kind.starts_with("whole ")) && mostOf(kind) > 0;
    if (!hasMost && kind != "time" && kind != "{uid}") {
        throw std::runtime_error("access rules: \"" + kind + "\" is no kind of field");
    }
}

bool isOfKind(const Value& value, const std::string& kind, const std::string& uid) {
    if (value.As<Value::Deleted>()) return kind != "{uid}";
    if (kind == "time") return value.As<Value::ServerTime>() || value.As<Timestamp>();
    if (kind.starts_with("whole ")) {
        const auto* number = value.As<int64_t>();
        return number && *number >= 0 && *number <= mostOf(kind);
    }
    const auto* text = value.As<std::string>();
    if (kind == "{uid}") return text && *text == uid;
    return text && Utf8::FirstUnits(*text, mostOf(kind)).size() == text->size();
}

}  // namespace

DocumentRules::DocumentRules(const Json& list) {
    for (const Json& entry : list) {
        const PathPattern path(entry.at("path").get<std::string>());
        const Bounds fields = entry.value("fields", Bounds());
        for (const auto& [name, kind] : fields) checkKind(kind);
        for (const auto& [who, words] : entry.items()) {
            if (who == "path" || who == "fields") continue;
            if (who != "player" && who != "anyone") {
                throw std::runtime_error("access rules: \"" + who + "\" is neither player nor anyone");
            }
            for (const Json& word : words) {
                const Right right = rightOf(word);
                const bool isBounded = right == Right::Create || right == Right::Change;
                rules.push_back({path, right, who == "player", isBounded ? fields : Bounds()});
            }
        }
    }
}

bool DocumentRules::Allow(const std::string& uid, Right right, const DocumentPath& path,
                          const Fields& written, const Stored& stored) const {
    const auto isWithin = [&](const Bounds& bounds) {
        return bounds.empty() || std::ranges::all_of(written, [&](const auto& field) {
                   const auto kind = bounds.find(field.first);
                   return kind != bounds.end() && isOfKind(field.second, kind->second, uid);
               });
    };
    const auto namesOwner = [&](const Bounds& bounds) {
        return std::ranges::all_of(bounds, [&](const auto& bound) {
            const auto& [name, kind] = bound;
            if (kind != "{uid}" || written.Contains(name)) return true;
            const Fields before = stored ? stored() : Fields();
            const Value* owner = before.Find(name);
            return owner && isOfKind(*owner, kind, uid);
        });
    };
    return std::ranges::any_of(rules, [&](const Rule& rule) {
        return rule.right == right && !(rule.needsSignIn && uid.empty()) && rule.path.Matches(path, uid) &&
               isWithin(rule.fields) && namesOwner(rule.fields);
    });
}

}  // namespace engine
