#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/documents/Documents.h"

namespace engine {

// Who asks the document service.
struct DocumentCaller {
    std::string uid;        // empty: nobody is signed in
    bool isStudio = false;  // the studio's own tools may do anything
};

// Who may read and write what. The rules are data of the service (hosted/server/rules.json), an array of
// {"path": "gamedata|gamedata_test/{uid}", "read": "player", "write": "player"}. A step of the path is a
// name, a choice of names, "*" for any, or "{uid}" for the caller's own id; "read" and "write" say "anyone",
// "player" (signed in) or "admin" (the default). What no rule names is open to admins only.
class DocumentRules {
public:
    explicit DocumentRules(std::string_view json);

    bool MayRead(const DocumentCaller& caller, const DocumentPath& path) const;
    bool MayWrite(const DocumentCaller& caller, const DocumentPath& path) const;

private:
    enum class Who { Anyone, Player, Admin };
    struct Rule {
        std::vector<std::vector<std::string>> steps;
        Who read;
        Who write;
    };
    static Who Level(const std::string& word);
    const Rule* Find(const DocumentCaller& caller, const DocumentPath& path) const;

    std::vector<Rule> rules;
};

}  // namespace engine
