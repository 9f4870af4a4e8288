// The part of userData that stays on this device: settings, the save history and the signed-in account.

#include <algorithm>

#include "app/config/configs.h"
#include "app/state/states.h"
#include "app/tool/compressor.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/preferences/Preferences.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/WorldTime.h"
#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/persistence/prefs.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using Texts = engine::OrderedMap<std::string>;

// The number in a version text such as "v0.52 BETA".
float versionNumber(std::string text) {
    // Each marker is erased wherever it occurs, so "v0.52 BETA" shrinks to "v0.52" and then to
    // "0.52", which ToFloat can read. A new kind of suffix has to be added to this list, or it
    // stays in the text that is converted.
    for (const std::string_view part : {". DEV", " DEMO", " BETA", "v"}) {
        for (size_t place; (place = text.find(part)) != std::string::npos;) text.erase(place, part.size());
    }
    return tool::ToFloat(text);
}

// Reading has a side effect: when the key is missing, the running app's version is put into
// data_sys and becomes the answer. It reaches the device only with the next Save_system.
float storedVersion(std::string_view key) {
    if (!userData::data_sys.Contains(key)) userData::Set_sysValue(key, engine::Device::AppVersion());
    return versionNumber(userData::Get_sysValue(key));
}

}  // namespace

// Settings are taken whole from the device, and the defaults are built only when nothing is
// stored. A history that cannot be unpacked or parsed is logged and loading goes on. The
// assignment to logs happens after a successful read, so a failure leaves logs as it was.
engine::Task<> userData::Load_system() {
    if (auto settings = prefs::Get_data<Texts>("data_sys")) {
        data_sys = std::move(*settings);
    } else {
        data_sys = co_await Get_default();
    }
    if (const auto history = prefs::Get_data<std::string>("data_log")) {
        try {
            logs = JsonReader::Read<decltype(logs)>(compressor::DecompressString(*history));
        } catch (const std::exception& error) {
            engine::Log::Error(std::string("the save history is damaged: ") + error.what());
        }
    }
}

void userData::Save_system() {
    // An empty map is not written, so saving before Load_system has filled data_sys cannot wipe
    // the stored settings.
    if (!data_sys.empty()) prefs::Set_data("data_sys", "dic_string_string", data_sys);
    // The flag is lowered before the packing starts. A change made while the packing runs raises
    // it again, and the next Save_system then writes the newer history.
    if (std::exchange(areLogsChanged, false)) Save_logs().Detach();
}

// The history holds up to 200 save games: packing it would stall a frame.
engine::Task<> userData::Save_logs() {
    // The lambda owns a copy of logs, taken before the work is handed over, so the game may go on
    // changing logs while the copy is written out and compressed.
    const auto pack = [history = logs] {
        return prefs::Packed("string|" + compressor::CompressString(JsonWriter::Write(history)));
    };
    const std::string packed = co_await engine::WorkQueue::Shared().Run(pack);
    engine::Preferences::TrySet("data_log", packed);  // on a full device nothing must wait behind it
}

engine::Task<Texts> userData::Get_default() {
    const std::string version = engine::Device::AppVersion();
    // On a first start both versions are the running one. They are kept as raw text and turned
    // into numbers only when storedVersion is asked.
    Texts settings{{"language", v::system_language()}, {"first_version", version}, {"last_version", version}};
    for (const char* key : {"is_sfx", "is_bgm", "is_camera_shake", "never_sleep", "is_minimap"}) {
        settings.Set(key, "1");
    }
    settings.Set("last_logined_date", tool::DateTimeToStr(states::time->getNow()));
    co_return settings;
}

// A missing key and a stored empty text give the same answer. Use data_sys.Contains where the
// difference matters, as storedVersion does.
std::string userData::Get_sysValue(std::string_view key) {
    const std::string* value = data_sys.Find(key);
    return value ? *value : "";
}

// Only the map in memory changes here. Save_system has to run before the value outlives the app.
void userData::Set_sysValue(std::string_view key, std::string value) { data_sys.Set(key, std::move(value)); }
void userData::Clear_sysValue(std::string_view key) { data_sys.Erase(key); }

void userData::Show_systemlog() {
    for (const auto& [key, value] : data_sys) tool::tshow(" --- key : " + key + " --- value : " + value);
}

// A code that is not among SUPPORT_LANGUAGES is answered with "en", while the stored setting stays
// untouched. It takes effect by itself once the language is supported.
std::string userData::language() {
    const std::string code = Get_sysValue("language");
    const auto& known = configs::SUPPORT_LANGUAGES;
    return std::find(known.begin(), known.end(), code) == known.end() ? "en" : code;
}

float userData::first_version() { return storedVersion("first_version"); }
float userData::last_version() { return storedVersion("last_version"); }

// A missing date is filled in with the present moment. The stored text keeps the time of day, but
// the result is cut down to the start of its day, so two results can be compared as days.
engine::Task<DateTime> userData::last_logined_date() {
    const char* const key = "last_logined_date";
    if (!data_sys.Contains(key)) Set_sysValue(key, tool::DateTimeToStr(states::time->getNow()));
    co_return std::chrono::floor<std::chrono::days>(tool::StrToDateTime(Get_sysValue(key)));
}

// Off is kept as the absence of the key, not as a value of its own.
void userData::Switch(std::string_view key, bool isOn) {
    if (isOn) {
        Set_sysValue(key, "t");
    } else {
        Clear_sysValue(key);
    }
}

bool userData::IsOnUnlessOff(std::string_view key) {
    if (Get_sysValue(key).empty()) Set_sysValue(key, "t");
    return Get_sysValue(key) == "t";
}

int userData::DeviceCount(std::string_view key) { return tool::ToInt(Get_sysValue(key)); }
void userData::SetDeviceCount(std::string_view key, int value) { Set_sysValue(key, tool::StrN(value)); }

// Stored entries are laid over what info_account already holds, so keys absent from the record
// keep their present values. Text that does not parse changes nothing.
void userData::Load_info_account() {
    const std::string stored = engine::Preferences::GetText("info_account");
    if (stored.empty()) return;
    try {
        const engine::Json record = engine::ReadJson(stored);
        for (const auto& [key, value] : JsonReader::Object(record)) {
            const bool isFlag = value.is_boolean();
            // Every value becomes text: true turns into "True" and 12 into "12". Strings need
            // their own branch because dump() would leave the JSON quotes around them.
            info_account.Set(key, isFlag              ? (value.get<bool>() ? "True" : "False")
                                  : value.is_string() ? value.get<std::string>()
                                                      : value.dump());
            tool::tshow("INFO ACCOUNT LOADED. | " + key);  // the values are the player's own business
        }
    } catch (const std::exception&) {  // its text would quote the record
        engine::Log::Error("the stored account record is damaged");
    }
}

engine::Task<> userData::Save_info_account() {
    // Erasing from a copy leaves the address available in info_account for this session. A record
    // written here does not bring it back on the next load.
    Texts record = info_account;
    record.Erase("EMAIL_FIREBASE");  // the record lies on the device in clear
    engine::Preferences::Set("info_account", JsonWriter::Write(record));
    tool::tshow("userInfo local Saved.");
    co_return;
}

void userData::Set_account(const engine::AuthUser& user) {
    engine::AuthProvider way{"guest", "", ""};
    // With several linked providers the last one in the list supplies the id, email and name. A
    // user without providers is recorded as "guest" with empty texts.
    if (!user.providers.empty()) way = user.providers.back();
    Set_uid_firebase(user.uid);
    Set_providerId_firebase(way.id);
    Set_email_firebase(way.email);
    Set_displayName_firebase(way.displayName);
}

// The fallback stands in only for a missing key. A stored empty text is returned as it is.
std::string userData::AccountText(std::string_view key, const std::string& otherwise) {
    const std::string* text = info_account.Find(key);
    return text ? *text : otherwise;
}

DateTime userData::date_join() {
    const auto& user = engine::Auth::CurrentUser();
    // Without a signed-in user the answer is the present world time, so it moves on from call to
    // call until somebody signs in.
    return std::chrono::floor<DateTime::duration>(user ? user->created : engine::WorldTime::Now());
}

}  // namespace orvanthal
