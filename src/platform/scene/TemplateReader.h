#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>

#include "platform/resources/Asker.h"
#include "platform/scene/Node.h"

namespace pugi {
class xml_node;
}

namespace engine {

// Turns one template file into a prototype: nodes that stand outside the scene and are copied into it.
class TemplateReader {
public:
    // What a template element such as <Text> stands for.
    struct ComponentMaker {
        Component& (*make)(Node&);
        std::type_index type;
    };

    virtual ~TemplateReader() = default;

    std::unique_ptr<Node> Read(const pugi::xml_node& root, const std::string& name);

protected:
    // What a template refers to.
    virtual const Node* FindTemplate(const std::string& name, const Asker& asker) = 0;
    virtual const ComponentMaker* FindMaker(const std::string& elementName) = 0;

private:
    const Node* UsedBy(const pugi::xml_node& use);
    void Fill(const pugi::xml_node& element, Node& node);
    Node& ChildFor(const pugi::xml_node& element, Node& node);
    void ReadComponent(const pugi::xml_node& element, Node& node);

    std::string file;
};

}  // namespace engine
