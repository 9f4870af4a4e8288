#include "platform/scene/Templates.h"

#include <pugixml.hpp>
#include <unordered_map>

#include "platform/base/Log.h"
#include "platform/resources/Resources.h"
#include "platform/scene/MissingMark.h"

namespace engine {
namespace {

struct State {
    std::unordered_map<std::string, TemplateReader::ComponentMaker> makers;
    std::unordered_map<std::string, std::unique_ptr<Node>> prototypes;  // none for a broken file
    std::vector<std::string> faults;
};

State& state() {
    static State& instance = *new State;
    return instance;
}

void report(const std::string& fault) {
    state().faults.push_back(fault);
    Log::ErrorOnce("template " + fault);
}

const Node* findPrototype(const std::string& name);

class FileReader final : public TemplateReader {
    const Node* FindTemplate(const std::string& name) override { return findPrototype(name); }
    const ComponentMaker* FindMaker(const std::string& elementName) override {
        const auto found = state().makers.find(elementName);
        return found == state().makers.end() ? nullptr : &found->second;
    }
    void Report(const std::string& fault) override { report(fault); }
};

std::unique_ptr<Node> readFile(const std::string& name) {
    const auto file = Resources::File("templates", name);
    if (!file) {
        report("\"" + name + "\" is missing");
        return nullptr;
    }
    pugi::xml_document document;
    if (const auto result = document.load_file(file->c_str()); !result) {
        report("\"" + name + "\" can't be read: " + result.description() + " at byte " +
               std::to_string(result.offset));
        return nullptr;
    }
    return FileReader().Read(document.document_element(), name);
}

const Node* findPrototype(const std::string& name) {
    const auto [entry, isNew] = state().prototypes.try_emplace(name);
    if (!isNew) return entry->second.get();  // a template that uses itself finds nothing here
    std::unique_ptr<Node> prototype = readFile(name);
    return (state().prototypes[name] = std::move(prototype)).get();
}

}  // namespace

Node& Templates::Make(std::string_view name, Node& parent) {
    if (const Node* prototype = findPrototype(std::string(name))) {
        Node& copy = prototype->CloneInto(parent);
        copy.templateName = name;
        return copy;
    }
    Node& standIn = parent.AddChild(std::string(name.substr(name.rfind('/') + 1)));
    standIn.Add<MissingMark>();
    return standIn;
}

bool Templates::Exists(std::string_view name) { return Resources::File("templates", name).has_value(); }

void Templates::RegisterMaker(std::string elementName, TemplateReader::ComponentMaker maker) {
    state().makers.insert_or_assign(std::move(elementName), maker);
}

std::vector<std::string> Templates::CheckAll() {
    state().faults.clear();
    state().prototypes.clear();
    for (const std::string& name : Resources::Names("templates")) findPrototype(name);
    return std::move(state().faults);
}

}  // namespace engine
