#pragma once

#include <string>
#include <string_view>

#include "platform/scene/Node.h"
#include "platform/scene/TemplateReader.h"

namespace engine {

// Window, unit and effect templates: XML files below assets/templates, read and checked once, then copied
// into the scene as often as needed. assets/templates/README.md describes the files.
class Templates {
public:
    // Copies a template below a parent, under the template's own name ("new/fx/tDamage" → "tDamage").
    // A missing or broken template is logged once and gives an empty node with a visible mark.
    static Node& Make(std::string_view name, Node& parent);

    // Gives the memory of a large template back. It is read again when it is needed.
    static void Forget(const std::string& name);

    // Makes a component class known to the template files by its name there.
    template <class T>
    static void Register(std::string elementName) {
        RegisterMaker(std::move(elementName),
                      {[](Node& node) -> Component& { return node.Add<T>(); }, typeid(T)});
    }

    // Reads every template there is and logs what is wrong with them.
    static void CheckAll();

private:
    static void RegisterMaker(std::string elementName, TemplateReader::ComponentMaker maker);
};

}  // namespace engine
