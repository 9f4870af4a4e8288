#pragma once

#include <string>
#include <vector>

#include "platform/documents/PathPattern.h"
#include "platform/json/JsonForward.h"

namespace engine {

// What players may do with which documents. The rules are data of the service (hosted/server/rules.json), an
// array of {"path": "gamedata/{uid}", "player": ["read", "change"]}: "player" lists the rights of who is
// signed in, "anyone" those that need no sign-in. A right that no rule gives is refused.
// The build writes the same rules for Firestore, which takes Count for Find: give it only where everybody may
// see every document.
class DocumentRules {
public:
    enum class Right {
        Read,
        Count,   // learn how many documents of the collection answer a question, but not which
        Find,    // get those documents
        Create,  // write a document that is not there yet
        Change,  // write one that is there
        Trim,    // take fields away, and nothing else
        Delete
    };

    explicit DocumentRules(const Json& list);

    // `uid` is empty when nobody is signed in.
    bool Allow(const std::string& uid, Right right, const DocumentPath& path) const;

private:
    struct Rule {
        PathPattern path;
        Right right;
        bool needsSignIn;
    };
    std::vector<Rule> rules;
};

}  // namespace engine
