#include "platform/scene/Templates.h"

#include <pugixml.hpp>
#include <set>
#include <unordered_map>

#include "platform/base/Log.h"
#include "platform/resources/Resources.h"
#include "platform/scene/MissingMark.h"

namespace engine {
namespace {

struct Shelf {
    std::unordered_map<std::string, TemplateReader::ComponentMaker> makers;
    std::unordered_map<std::string, std::unique_ptr<Node>> prototypes;  // none for a broken file
    std::set<std::string> beingRead;
};

Shelf& shelf() {
    static Shelf& instance = *new Shelf;
    return instance;
}

const Node* findPrototype(const std::string& name, const Asker& asker);

class FileReader final : public TemplateReader {
    const Node* FindTemplate(const std::string& name, const Asker& asker) override {
        return findPrototype(name, asker);
    }
    const ComponentMaker* FindMaker(const std::string& elementName) override {
        const auto found = shelf().makers.find(elementName);
        return found == shelf().makers.end() ? nullptr : &found->second;
    }
};

std::unique_ptr<Node> readFile(const std::string& name, const Asker& asker) {
    const auto file = Resources::File("templates", name);
    if (!file) {
        asker.ReportMissing("template", name);
        return nullptr;
    }
    pugi::xml_document document;
    if (const auto result = document.load_file(file->c_str()); !result) {
        Log::ErrorOnce("template \"" + name + "\" can't be read: " + result.description() + " at byte " +
                       std::to_string(result.offset));
        return nullptr;
    }
    return FileReader().Read(document.document_element(), name);
}

const Node* findPrototype(const std::string& name, const Asker& asker) {
    if (const auto known = shelf().prototypes.find(name); known != shelf().prototypes.end())
        return known->second.get();
    if (!shelf().beingRead.insert(name).second) {
        Log::ErrorOnce("template \"" + name + "\" uses itself");
        return nullptr;
    }
    std::unique_ptr<Node> prototype = readFile(name, asker);
    shelf().beingRead.erase(name);
    return (shelf().prototypes[name] = std::move(prototype)).get();
}

}  // namespace

Node& Templates::Make(std::string_view name, Node& parent) {
    if (const Node* prototype = findPrototype(std::string(name), parent)) {
        Node& copy = prototype->CloneInto(parent);
        copy.templateName = name;
        return copy;
    }
    Node& standIn = parent.AddChild(std::string(name.substr(name.rfind('/') + 1)));
    standIn.Add<MissingMark>();
    return standIn;
}

void Templates::Forget(const std::string& name) { shelf().prototypes.erase(name); }

void Templates::RegisterMaker(std::string elementName, TemplateReader::ComponentMaker maker) {
    shelf().makers.insert_or_assign(std::move(elementName), maker);
}

void Templates::CheckAll() {
    for (const std::string& name : Resources::Names("templates"))
        findPrototype(name, std::source_location::current());
}

}  // namespace engine
