#include "platform/text/FontList.h"

#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/resources/Resources.h"
#include "platform/text/FontFace.h"
#include "platform/text/FontFamily.h"
#include "platform/text/MarkedText.h"

namespace engine {

FontList& FontList::Instance() {
    static FontList& instance = *new FontList;
    return instance;
}

FontList::FontList() {
    const auto file = Resources::File("fonts", "fonts");
    pugi::xml_document document;
    if (!file || !document.load_file(file->c_str())) {
        throw std::runtime_error("the list of fonts, fonts.xml, is missing or damaged");
    }
    const pugi::xml_node list = document.document_element();
    for (const pugi::xml_node face : list.children("face")) {
        FaceEntry& entry = faces[face.attribute("name").value()];
        entry.file = face.attribute("file").value();
        entry.index = face.attribute("index").as_int();
    }
    for (const pugi::xml_node font : list.children("font")) {
        std::istringstream words(font.attribute("faces").value());
        std::vector<std::string> names;
        for (std::string word; words >> word;) names.push_back(word);
        const std::string name = font.attribute("name").value();
        fonts[name] = std::make_shared<FontFamily>(name, names);
    }
    std::istringstream words(list.child_value("wholeWords"));
    for (std::string word; words >> word;) wholeWords.push_back(MarkedText::Plain(word).letters);
}

FontRef FontList::Get(std::string_view name, const Asker& asker) {
    const auto found = fonts.find(name);
    if (found != fonts.end()) return found->second;
    asker.ReportMissing("font", name);
    return fonts[std::string(name)] = fonts.at("main");
}

const FontFace* FontList::Face(const std::string& name) {
    FaceEntry& entry = faces[name];
    if (entry.isOpened) return entry.face.get();
    entry.isOpened = true;
    const auto file = Resources::File("fonts", entry.file);
    if (!file) {
        Log::Error("font file \"" + entry.file + "\" is missing");
        return nullptr;
    }
    try {
        entry.face = std::make_unique<FontFace>(*file, entry.index);
    } catch (...) {
        Log::Error(Errors::Text(std::current_exception()));
    }
    return entry.face.get();
}

}  // namespace engine
