"""Says who may do what with which documents in the language of Firestore's security rules.

hosted/server/rules.json is the one source; src/platform/documents/DocumentRules.h explains it.
"""

import re
from itertools import count, product

# Firestore knows one right for counting and finding. So who may count may see: rules.json grants "count" only
# where a document holds nothing but what players show each other anyway.
METHODS = {"read": "get", "count": "list", "find": "list", "create": "create", "change": "update",
           "trim": "update", "delete": "delete"}
# What a bounded field may hold, such as "text 50": a condition on its value.
KINDS = {r"text (\d+)": "isText({0}, {1})", r"whole (\d+)": "isWhole({0}, {1})", "time": "isTime({0})",
         r"\{uid\}": "isOwnId({0})"}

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
    // Writes no other fields than these.
    function writesOnly(fields) {
      return (resource == null ? request.resource.data.keys().toSet()
          : request.resource.data.diff(resource.data).affectedKeys()).hasOnly(fields);
    }
    function isText(field, most) {
      return request.resource.data.get(field, '') is string && request.resource.data.get(field, '').size() <= most;
    }
    function isWhole(field, most) {
      return request.resource.data.get(field, 0) is int && request.resource.data.get(field, 0) >= 0
          && request.resource.data.get(field, 0) <= most;
    }
    function isTime(field) {
      return request.resource.data.get(field, request.time) is timestamp;
    }
    function isOwnId(field) {
      return request.resource.data.get(field, '') == request.auth.uid;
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
    for entry in content.server["rules"]:
        for name, kind in entry.get("fields", {}).items():
            if not field_condition(name, kind):
                problems.add(place, f'"{kind}" is no kind of field')
        check_highest_score(entry, content, place, problems)
        for who, rights in entry.items():
            if who in ("path", "fields"):
                continue
            if who not in ("player", "anyone"):
                problems.add(place, f'"{who}" is neither player nor anyone')
            for right in rights:
                if right not in METHODS:
                    problems.add(place, f'"{right}" is no right')


def check_highest_score(entry, content, place, problems):
    """Two boards count stages: a new one must have room there, and nobody has won more than there are."""
    for board in ("tiny", "boss"):
        kind = f"whole {len(content.tables.get(f'wave_{board}', []))}"
        if f"/{board}/" in entry["path"] and entry["fields"]["score"] != kind:
            problems.add(place, f'the score of "{board}" must be "{kind}", the number of stages')


def field_condition(name, kind):
    """What must hold for a field's value; nothing when the kind is unknown."""
    for pattern, words in KINDS.items():
        if found := re.fullmatch(pattern, kind):
            return words.format(f"'{name}'", *found.groups())
    return None


def firestore_rules(content):
    return FRAME % "\n".join(matches(entry) for entry in content.server["rules"])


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
        elif step.endswith("{uid5}"):
            shape = re.sub("#+", lambda digits: f"[0-9]{{{len(digits[0])}}}", step.removesuffix("{uid5}"))
            conditions.append(f"{name}.matches('{shape}' + request.auth.uid[0:5])")
    fields = entry.get("fields", {})
    bounds = [f"writesOnly({list(fields)})"] + [field_condition(*field) for field in fields.items()]
    rights = {}
    for who in ("anyone", "player"):
        for right in entry.get(who, []):
            is_bounded = fields and right in ("create", "change")
            asked = condition(who, right, conditions + (bounds if is_bounded else []))
            rights.setdefault(asked, []).append(METHODS[right])
    lines = [f"      allow {', '.join(methods)}: if {asked};\n" for asked, methods in rights.items()]
    return f"    match {pattern} {{\n{''.join(lines)}    }}\n"


def condition(who, right, conditions):
    parts = ["isPlayer()"] * (who == "player") + conditions + ["trims()"] * (right == "trim")
    return " && ".join(parts) or "true"
