/*
 * Loads and saves the display settings of a computer, and picks a resolution when none is stored.
 * OnLoad fills maxWidth and maxHeight first, because the choice of resType may need maxWidth.
 */
#include "account/settings/Setting_v.h"

#include "app/tool/tool.h"
#include "platform/drawing/Display.h"
#include "player/persistence/prefs.h"

namespace orvanthal {
namespace {

constexpr const char* stringsKey = "setting_strings";

// The size that the first run saw counts as the screen's own.
float firstSeen(const char* key, float now) {
    // A stored value wins over the present one, so a smaller window in a later run does not lower
    // the maximum.
    if (const auto stored = prefs::Get_data<float>(key)) return *stored;
    prefs::Set_data(key, "float", now);
    return now;
}

}  // namespace

void Setting_v::OnLoad() {
    const engine::Vec2 screen = engine::Display::Size();
    maxWidth = firstSeen("setting_maxWidth", screen.x);
    maxHeight = firstSeen("setting_maxHeight", screen.y);
    const auto stored = prefs::Get_data<engine::OrderedMap<std::string>>(stringsKey);
    if (!stored) return MekeDefault_strings();
    strings = *stored;
    if (!strings.Contains("resType")) {
        Make_resolution();
    } else if (tool::ToInt(resType()) != static_cast<int>(screen.x)) {
        strings.Set("resType", tool::StrF0(maxWidth));
    }
    tool::tshow("resType : " + resType());
}

void Setting_v::OnSave() { prefs::Set_data(stringsKey, "dic_string_string", strings); }

void Setting_v::Make_resolution() {
    const float width = engine::Display::Size().x;
    std::string type = "1024";
    // Later tests overwrite earlier ones, so the largest fitting width stays: 2000 ends as "1920",
    // and 1100 keeps "1024".
    if (width >= 1280) type = "1280";
    if (width >= 1920) type = "1920";
    if (width >= 2560) type = "2560";
    if (width >= 3840) type = tool::StrF0(maxWidth);
    strings.Set("resType", type);
}

}  // namespace orvanthal
