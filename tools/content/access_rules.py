"""Says who may do what with which documents in the language of Firestore's security rules.

hosted/server/rules.json is the one source; src/platform/documents/DocumentRules.h explains it.
"""

import json
from itertools import count, product

# Firestore knows one right for counting and finding. So who may count may see: rules.json grants "count" only
# where a document holds nothing but what players show each other anyway.
METHODS = {"read": "get", "count": "list", "find": "list", "create": "create", "change": "update",
           "trim": "update", "delete": "delete"}

FRAME = """\
// Made by the build from hosted/server/rules.json.
rules_version = '2';
service cloud.firestore {
  match /databases/{database}/documents {
    function isPlayer() {
      return request.auth != null;
    }
    function isAdmin() {
      return isPlayer() && exists(/databases/$(database)/documents/admins/$(request.auth.uid));
    }
    // Takes fields away, and nothing else.
    function trims() {
      let changes = request.resource.data.diff(resource.data);
      return changes.affectedKeys() == changes.removedKeys();
    }

%s
    match /{any=**} {
      allow read, write: if isAdmin();
    }
  }
}
"""


def check_access_rules(content, problems):
    place = content.root / "hosted/server/rules.json"
    for entry in json.loads(place.read_text("utf-8")):
        for who, rights in entry.items():
            if who == "path":
                continue
            if who not in ("player", "anyone"):
                problems.add(place, f'"{who}" is neither player nor anyone')
            for right in rights:
                if right not in METHODS:
                    problems.add(place, f'"{right}" is no right')


def firestore_rules(content):
    entries = json.loads((content.root / "hosted/server/rules.json").read_text("utf-8"))
    return FRAME % "\n".join(matches(entry) for entry in entries)


def matches(entry):
    """The rule for each way to read a path such as "post|post_test/{uid}"."""
    steps = [step.split("|") for step in entry["path"].split("/")]
    return "".join(match(path, entry) for path in product(*steps))


def match(path, entry):
    names = (f"name{number}" for number in count(1))
    pattern, conditions = "", []
    for step in path:
        if "{" not in step and "*" not in step:
            pattern += f"/{step}"
            continue
        name = next(names)
        pattern += f"/{{{name}}}"
        if step == "{uid}":
            conditions.append(f"{name} == request.auth.uid")
        elif step == "*{uid5}":
            conditions.append(f"{name}[{name}.size() - 5:{name}.size()] == request.auth.uid[0:5]")
    rights = {}
    for who in ("anyone", "player"):
        for right in entry.get(who, []):
            rights.setdefault(condition(who, right, conditions), []).append(METHODS[right])
    lines = [f"      allow {', '.join(methods)}: if {asked};\n" for asked, methods in rights.items()]
    return f"    match {pattern} {{\n{''.join(lines)}    }}\n"


def condition(who, right, conditions):
    parts = ["isPlayer()"] * (who == "player") + conditions + ["trims()"] * (right == "trim")
    return " && ".join(parts) or "true"
