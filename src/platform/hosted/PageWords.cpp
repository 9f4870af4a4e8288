#include "platform/hosted/PageWords.h"

#include "platform/device/Device.h"
#include "platform/hosted/Hosted.h"
#include "platform/json/Json.h"

namespace engine {
namespace {

std::string language() {
    const std::string language = Device::Language();
    const std::string region = Device::Region();
    if (language == "in") return "id";  // as some phones say
    const bool isTraditional = language == "zh" && (region == "TW" || region == "HK" || region == "MO");
    return isTraditional ? "zh-Hant" : language;
}

}  // namespace

std::string PageWords::Say(const std::string& english) {
    static const Json words = Hosted::ServerFile("words.json");
    const auto row = words.find(english);
    return row == words.end() ? english : row->value(language(), english);
}

}  // namespace engine
