#include "app/config/config_system.h"

#include <stdexcept>

#include "app/config/configs.h"
#include "app/tool/compressor.h"
#include "app/tool/tool.h"
#include "platform/hosted/Hosted.h"
#include "platform/json/Json.h"
#include "platform/resources/Resources.h"

namespace orvanthal {
namespace {

std::string storedKeys() {
    std::string keys;
    for (const auto& [key, value] : config_system::data) keys += (keys.empty() ? "" : ", ") + key;
    return keys;
}

template <class Kind>
Kind flag(std::string_view key, Kind otherwise) {
    const auto* stored = config_system::data.Find(key);
    const Kind* value = stored ? std::get_if<Kind>(stored) : nullptr;
    return value ? *value : otherwise;
}

void readFlags(std::string_view packed) {
    const auto flags = engine::ReadJson(compressor::DecompressString(packed));
    std::string names;
    for (const auto& [key, value] : flags.items()) names += (names.empty() ? "" : ", ") + key;
    tool::tshow("DATA CONFIG FILE : " + names);
    for (const auto& [key, value] : flags.items()) {
        const auto text = value.get<std::string>();
        tool::tshow("DATA CONFIG FILE : " + storedKeys() + " | " + text);
        std::variant<bool, std::string> kept = text;
        if (text == "true" || text == "false") kept = text == "true";
        if (!config_system::data.Add(key, kept)) throw std::logic_error("the build flags were read twice");
    }
}

}  // namespace

void config_system::Pre() {
    tool::tshow("check : CONFIG start. 1");
    configs::Load_addresses();
    if (const auto packed = engine::Resources::Text("configs_sys")) {
        tool::tshow("check : CONFIG start. 2");
        readFlags(*packed);
    }
    Log_info();
    tool::tshow("check : CONFIG init.");
}

void config_system::Log_info() {
    tool::tshow("\n\n<color=yellow>" +
                std::string(isOnlineSheet() ? "SHEET. ONLINE.\n" : "SHEET. OFFLINE.\n") + "TARGET Sheet. s." +
                tool::StrN(version_sheet) + "\nLIMIT prefs. v" + tool::StrF3(version_prefs) +
                "\nTYPE : " + (isLive() ? "LIVE" : "TEST") + "</color>\n\n");
}

bool config_system::isLive() { return flag("isLive", false); }
bool config_system::isLog() { return flag("isLog", false); }
bool config_system::isCheat() { return flag("isCheat", false); }
bool config_system::isInvincible() { return flag("isInvincible", false); }
bool config_system::isOnlineSheet() { return flag("isOnlineSheet", true); }
std::string config_system::market() { return flag("market", std::string("google")); }

engine::OrderedMap<std::string> config_system::urls() {
    const std::string host = configs::URL_SHEET.empty() ? engine::Hosted::Address() : configs::URL_SHEET;
    const std::string tables = host + "/" + tool::StrN(version_sheet);
    const std::string ending = isLive() ? ".json" : "_test.json";
    return {{"language", tables + "_language" + ending},
            {"data", tables + "_data" + ending},
            {"notice", host + "/notice/notice_last.json"}};
}

}  // namespace orvanthal
