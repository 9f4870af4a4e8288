#include "platform/device/Device.h"

#include <SDL.h>
#include <sys/utsname.h>
#include <unicode/numberformatter.h>

#include <algorithm>
#include <cctype>

#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/random/SecureRandom.h"

namespace engine {
namespace {

bool opensForReal = true;
std::string lastOpened;
std::string clipboard;  // for runs without a window system

std::string lower(std::string text) {
    std::transform(text.begin(), text.end(), text.begin(),
                   [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    return text;
}

utsname systemNames() {
    utsname names{};
    uname(&names);
    return names;
}

// The player's first language, as "en_US" splits into.
std::pair<std::string, std::string> locale() {
    SDL_Locale* locales = SDL_GetPreferredLocales();
    std::pair<std::string, std::string> result{"en", ""};
    if (locales && locales[0].language) {
        result = {locales[0].language, locales[0].country ? locales[0].country : ""};
    }
    SDL_free(locales);
    return result;
}

// The id that the device has wins; a new one is kept. False when that can't be done now.
bool keepId(std::string& id) {
    const std::filesystem::path file = Files::DataFolder() / "device_id";
    try {
        const auto kept = Files::Read(file);
        if (kept && kept->size() == id.size()) {
            id = *kept;
        } else {
            if (kept) Files::SetAside(file);
            Files::WriteAtOnce(file, file.string() + ".new", id);
        }
    } catch (const FileError& error) {
        Log::Warning(error.what());
        return false;
    }
    Files::Remember(file, id);
    return true;
}

}  // namespace

std::string Device::UniqueId() {
    static std::string id = SecureRandom::HexDigits(32);
    static bool isKept = false;
    if (!isKept) isKept = keepId(id);
    return id;
}

std::string Device::Model() { return systemNames().machine; }

std::string Device::System() {
    const utsname names = systemNames();
    return std::string(names.sysname) + " " + names.release;
}

std::string Device::Platform() { return lower(SDL_GetPlatform()); }
int Device::MemoryMegabytes() { return SDL_GetSystemRAM(); }
std::string Device::Language() { return locale().first; }
std::string Device::Region() { return locale().second; }
std::string Device::AppVersion() { return ORVANTHAL_VERSION; }

std::string Device::NumberText(double number) {
    UErrorCode error = U_ZERO_ERROR;
    std::string text;
    icu::number::NumberFormatter::withLocale(icu::Locale(Language().c_str(), Region().c_str()))
        .grouping(UNUM_GROUPING_OFF)
        .formatDouble(number, error)
        .toString(error)
        .toUTF8String(text);
    return U_SUCCESS(error) ? text : std::to_string(number);
}

bool Device::OpenAddress(const std::string& address) {
    const std::string start = lower(address.substr(0, 8));
    if (!start.starts_with("http://") && !start.starts_with("https://") && !start.starts_with("mailto:")) {
        Log::Warning("an address was not opened: only http, https and mailto are");
        return false;
    }
    lastOpened = address;
    return !opensForReal || SDL_OpenURL(address.c_str()) == 0;
}

std::string Device::LastOpenedAddress() { return lastOpened; }
void Device::SetOpensForReal(bool isReal) { opensForReal = isReal; }

std::string Device::Clipboard() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return clipboard;
    char* text = SDL_GetClipboardText();
    std::string result = text ? text : "";
    SDL_free(text);
    return result;
}

void Device::SetClipboard(const std::string& text) {
    clipboard = text;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

}  // namespace engine
