#include "Change.h"

namespace {

using Values = Possessions::Values;

std::string valueIn(const Values& values, const std::string& name) {
    const std::string* value = values.Find(name);
    return value ? *value : "none";
}

// What depends on one draw of chance is steady only as a whole.
std::string drawOf(const std::string& name) {
    const size_t colon = name.find(':');
    return colon == std::string::npos ? name : name.substr(0, colon + 1);
}

std::vector<std::string> differingNames(const Values& a, const Values& b) {
    std::vector<std::string> names;
    for (const auto& [name, value] : a) {
        if (valueIn(b, name) != value) names.push_back(name);
    }
    for (const auto& [name, value] : b) {
        if (!a.Contains(name)) names.push_back(name);
    }
    return names;
}

std::string listed(const std::vector<std::string>& parts) {
    std::string text;
    for (const std::string& part : parts) text += (text.empty() ? "" : ", ") + part;
    return text;
}

}  // namespace

Change::Change(const std::vector<Values>& beforeRuns, const std::vector<Values>& afterRuns)
    : before(beforeRuns.front()), after(afterRuns.front()) {
    for (const auto* runs : {&beforeRuns, &afterRuns}) {
        for (const Values& run : *runs) {
            for (const std::string& name : differingNames(runs->front(), run)) unsteady.insert(drawOf(name));
        }
    }
}

std::vector<std::string> Change::Differences(const Values& a, const Values& b) const {
    std::vector<std::string> names = differingNames(a, b);
    std::erase_if(names, [&](const std::string& name) { return unsteady.contains(drawOf(name)); });
    return names;
}

std::string Change::Text() const {
    std::vector<std::string> parts;
    for (const std::string& name : Differences(before, after))
        parts.push_back(name + " " + valueIn(before, name) + " → " + valueIn(after, name));
    return listed(parts);
}

std::string Change::Explain(const Values& now) const {
    std::vector<std::string> done, missing, wrong;
    for (const std::string& name : Differences(before, after)) {
        const std::string old = valueIn(before, name), due = valueIn(after, name), seen = valueIn(now, name);
        auto& list = seen == due ? done : seen == old ? missing : wrong;
        list.push_back(name + " " + old + " → " + due + (&list == &wrong ? " is " + seen : ""));
    }
    for (const std::string& name : Differences(after, now)) {
        const std::string old = valueIn(before, name);
        if (old == valueIn(after, name)) wrong.push_back(name + " " + old + " is " + valueIn(now, name));
    }
    std::string text;
    const auto add = [&](const char* title, const std::vector<std::string>& parts) {
        if (!parts.empty()) text += (text.empty() ? "" : "; ") + std::string(title) + listed(parts);
    };
    add("wrong: ", wrong);
    add("missing: ", missing);
    add("done: ", done);
    return text;
}
