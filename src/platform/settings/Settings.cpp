#include "platform/settings/Settings.h"

#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/json/Json.h"
#include "platform/resources/Resources.h"

namespace engine {
namespace {

// Adds the values of a file to those that are there.
void add(Json& settings, const std::optional<std::string>& text, const std::string& file) {
    if (!text) return;
    const Json values = Json::parse(*text, nullptr, false);
    if (values.is_object()) {
        settings.update(values);
    } else {
        Log::Error("the settings in " + file + " can't be read: check them as JSON");
    }
}

Json& replaced() {
    static Json values = Json::object();
    return values;
}

Json load() {
    Json settings = Json::object();
    add(settings, Resources::Text("settings"), "assets/texts/settings.json");
    settings.update(replaced());
    const auto own = Files::DataFolder() / "settings.json";
    add(settings, Files::Read(own), own.string());
    return settings;
}

}  // namespace

void Settings::Replace(const std::string& name, const std::string& value) { replaced()[name] = value; }

std::string Settings::Text(std::string_view name) {
    static const Json settings = load();
    const auto found = settings.find(name);
    if (found != settings.end() && found->is_string()) return found->get<std::string>();
    Log::ErrorOnce("there is no setting \"" + std::string(name) + "\": add it to assets/texts/settings.json");
    return "";
}

}  // namespace engine
