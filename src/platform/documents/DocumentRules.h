#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/documents/PathPattern.h"
#include "platform/json/JsonForward.h"

namespace engine {

// What players may do with which documents. The rules are data of the service (hosted/server/rules.json), an
// array of {"path": "gamedata/{uid}", "player": ["read", "change"]}: "player" lists the rights of who is
// signed in, "anyone" those that need no sign-in. A right that no rule gives is refused.
// "fields" bounds what may be created and changed: {"uid": "{uid}", "nickname": "text 100", "score":
// "whole 150", "updated": "time"} allows these fields only, with the player's own id, a text of at most 100
// letters, a whole number from 0 to 150, and a time. All but the id may be missing. The build writes the same
// rules for Firestore, which takes Count for Find: give it only where everybody may see every document.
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

    // `uid` is empty when nobody is signed in. `written` is what a new or changed document gets. `stored`
    // gives the fields that a change finds there, and is asked only where they matter: saves are large.
    using Stored = std::function<Fields()>;
    bool Allow(const std::string& uid, Right right, const DocumentPath& path, const Fields& written = {},
               const Stored& stored = {}) const;

private:
    using Bounds = std::map<std::string, std::string>;  // the kind of each field; empty: any fields

    struct Rule {
        PathPattern path;
        Right right;
        bool needsSignIn;
        Bounds fields;
    };
    std::vector<Rule> rules;
};

}  // namespace engine
