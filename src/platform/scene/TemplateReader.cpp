#include "platform/scene/TemplateReader.h"

#include <pugixml.hpp>

#include "platform/base/Log.h"
#include "platform/scene/Attributes.h"

namespace engine {
namespace {

// One axis of a frame, as the designer gives it: distances to the parent's edges, or a length and where
// it is tied to. Lengths grow from low to high (left to right, bottom to top).
struct Axis {
    const char* low;
    const char* high;
    const char* length;
    const char* shift;
};
constexpr Axis horizontal{"left", "right", "width", "x"};
constexpr Axis vertical{"bottom", "top", "height", "y"};

void readAxis(const Attributes& a, const Axis& names, float known, float& anchorMin, float& anchorMax,
              float& offsetMin, float& offsetMax) {
    const bool hasLow = a.Has(names.low);
    const bool hasHigh = a.Has(names.high);
    const bool hasShift = a.Has(names.shift);
    if (!hasLow && !hasHigh && !hasShift && !a.Has(names.length)) return;
    const float length = a.Number(names.length, known);
    if (hasLow && hasHigh) {
        anchorMin = 0;
        anchorMax = 1;
        offsetMin = a.Number(names.low);
        offsetMax = -a.Number(names.high);
    } else if (hasLow) {
        anchorMin = anchorMax = 0;
        offsetMin = a.Number(names.low);
        offsetMax = offsetMin + length;
    } else if (hasHigh) {
        anchorMin = anchorMax = 1;
        offsetMax = -a.Number(names.high);
        offsetMin = offsetMax - length;
    } else if (hasShift) {
        anchorMin = anchorMax = 0.5f;
        offsetMin = a.Number(names.shift) - length / 2;
        offsetMax = offsetMin + length;
    } else {
        // A new length alone: the node stays tied to the edge (or the middle) that it was tied to.
        offsetMin -= (length - known) * anchorMin;
        offsetMax += (length - known) * (1 - anchorMax);
    }
}

void readFrame(const Attributes& a, Node& node) {
    Frame frame = node.GetFrame();
    if (a.Flag("fill")) frame = {{0, 0}, {1, 1}, {}, {}, frame.pivot};
    const Vec2 known = frame.offsetMax - frame.offsetMin;
    readAxis(a, horizontal, known.x, frame.anchorMin.x, frame.anchorMax.x, frame.offsetMin.x,
             frame.offsetMax.x);
    readAxis(a, vertical, known.y, frame.anchorMin.y, frame.anchorMax.y, frame.offsetMin.y,
             frame.offsetMax.y);
    frame.pivot = a.Pair("pivot", frame.pivot);
    if (node.HasFrame() || !(frame == Frame{})) node.SetFrame(frame);
}

void readPlace(const Attributes& a, Node& node) {
    readFrame(a, node);
    if (a.Has("pos")) node.SetPosition(a.Pair("pos"));
    if (a.Has("rotation")) node.SetRotation(a.Number("rotation"));
    if (a.Has("scale")) node.SetScale(a.Pair("scale", {1, 1}));
    if (a.Has("active")) node.SetActive(a.Flag("active"));
    if (a.Has("tag")) node.AddTag(a.Text("tag"));
}

bool isUse(const pugi::xml_node& element) { return std::string_view(element.name()) == "use"; }

bool isNode(const pugi::xml_node& element) {
    return isUse(element) || std::string_view(element.name()) == "node";
}

}  // namespace

std::unique_ptr<Node> TemplateReader::Read(const pugi::xml_node& root, const std::string& name) {
    file = name;
    const std::string ownName = name.substr(name.rfind('/') + 1);
    const Node* base = isUse(root) ? UsedBy(root) : nullptr;
    std::unique_ptr<Node> node = base ? base->Copy() : std::make_unique<Node>(ownName);
    node->Rename(ownName);
    Fill(root, *node);
    return node;
}

const Node* TemplateReader::UsedBy(const pugi::xml_node& use) {
    const Attributes attributes("template " + file, use);
    return FindTemplate(attributes.Text("template"), attributes);
}

void TemplateReader::Fill(const pugi::xml_node& element, Node& node) {
    const Attributes attributes("template " + file, element);
    attributes.Has("name");
    attributes.Has("template");
    readPlace(attributes, node);
    attributes.ReportUnknown();
    for (const pugi::xml_node& inner : element.children()) {
        if (inner.type() != pugi::node_element) continue;
        if (isNode(inner)) {
            Fill(inner, ChildFor(inner, node));
        } else {
            ReadComponent(inner, node);
        }
    }
}

// A child that a used template has already is changed; any other is added.
Node& TemplateReader::ChildFor(const pugi::xml_node& element, Node& node) {
    const std::string name = element.attribute("name").value();
    if (const Node* base = isUse(element) ? UsedBy(element) : nullptr) {
        Node& copy = base->CloneInto(node);
        if (!name.empty()) copy.Rename(name);
        return copy;
    }
    Node* known = name.empty() ? nullptr : node.Find(name);
    return known ? *known : node.AddChild(name);
}

// Named again where a template is used, an element changes the component that is there.
void TemplateReader::ReadComponent(const pugi::xml_node& element, Node& node) {
    const Attributes attributes("template " + file, element);
    const ComponentMaker* maker = FindMaker(element.name());
    if (!maker) {
        Log::ErrorOnce(attributes.Where() + ": nothing knows this element");
        return;
    }
    Component* component = nullptr;
    for (Component* present : node.FindAll<Component>()) {
        if (typeid(*present) == maker->type) component = present;
    }
    if (!component) component = &maker->make(node);
    component->Read(attributes);
    attributes.ReportUnknown();
    for (const pugi::xml_node& inner : element.children()) {
        if (inner.type() != pugi::node_element) continue;
        const Attributes part("template " + file, inner);
        component->ReadPart(part);
        part.ReportUnknown();
    }
}

}  // namespace engine
