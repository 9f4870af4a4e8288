#include "app/config/configs.h"

#include "app/config/config_url.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "data/progress/json_pass.h"
#include "data/shop/json_shop.h"
#include "platform/device/Device.h"
#include "platform/json/Json.h"
#include "platform/resources/Resources.h"
#include "platform/settings/Settings.h"
#include "player/clock/time.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

bool isSavingStopped() {
    return userData_transfer::isBlockedByServerResult || userData_transfer::isAccountLinking;
}

}  // namespace

float configs::version_current() { return tool::ToFloat(engine::Device::AppVersion()); }

const std::string& configs::URL_PRIVACY() {
    return userData::language() == "kr" ? URL_PRIVACY_KR : URL_PRIVACY_EN;
}

const std::string& configs::URL_TERM() { return userData::language() == "kr" ? URL_TERM_KR : URL_TERM_EN; }

int configs::SEASONPASS_LEVEL_MAX() { return static_cast<int>(json_pass::data.size()); }

bool configs::IsNotAllowLocalSave_gameData() {
    return isSavingStopped() || !states::isPlay || states::gameDataStatus() == GameDataStatus::NotLoaded ||
           states::isIngamePlay;
}

bool configs::IsAllowedLocalSave_gameData() {
    return !isSavingStopped() && states::isPlay && states::gameDataStatus() == GameDataStatus::Loaded &&
           !states::isIngamePlay;
}

bool configs::IsNotAllowUpload_gameData() {
    return IsNotAllowLocalSave_gameData() || IS_BREAKTIME || IS_KICK_USERS_ALL;
}

void configs::Load_addresses() {
    time::url = engine::Settings::Text("time_address");
    const auto text = engine::Resources::Text("addresses");
    if (!text) return;
    const auto addresses = engine::ReadJson(*text);
    const std::pair<const char*, std::string*> fields[] = {
        {"URL_SHEET", &URL_SHEET},           {"URL_EMAIL", &URL_EMAIL},
        {"URL_NOTICE", &URL_NOTICE},         {"URL_PRIVACY_EN", &URL_PRIVACY_EN},
        {"URL_PRIVACY_KR", &URL_PRIVACY_KR}, {"URL_TERM_EN", &URL_TERM_EN},
        {"URL_TERM_KR", &URL_TERM_KR},       {"URL_APPLE", &URL_APPLE},
        {"URL_GOOGLE", &URL_GOOGLE},         {"webClientId", &config_url::webClientId}};
    for (const auto& [name, field] : fields) *field = addresses.value(name, "");
}

int configs::COOL_TIME_SHOP_ID_61() { return json_shop::cooltime(61); }
int configs::COOL_TIME_SHOP_ID_62() { return json_shop::cooltime(62); }
int configs::COOL_TIME_SHOP_ID_64() { return json_shop::cooltime(64); }

}  // namespace orvanthal
