#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <ostream>
#include <string>

// The languages that the game speaks, each with a device that is set to it.
struct DeviceLanguage {
    const char* code;
    const char* locale;

    // For the game that starts next.
    void Set() const {
        setenv("LANG", locale, 1);
        unsetenv("LANGUAGE");
    }
};
inline void PrintTo(const DeviceLanguage& language, std::ostream* out) { *out << language.code; }

inline auto allLanguages() {
    return testing::Values(DeviceLanguage{"en", "en_US.UTF-8"}, DeviceLanguage{"kr", "ko_KR.UTF-8"},
                           DeviceLanguage{"jp", "ja_JP.UTF-8"}, DeviceLanguage{"tw", "zh_TW.UTF-8"},
                           DeviceLanguage{"cn", "zh_CN.UTF-8"}, DeviceLanguage{"pt", "pt_BR.UTF-8"},
                           DeviceLanguage{"es", "es_ES.UTF-8"}, DeviceLanguage{"de", "de_DE.UTF-8"},
                           DeviceLanguage{"fr", "fr_FR.UTF-8"}, DeviceLanguage{"ru", "ru_RU.UTF-8"},
                           DeviceLanguage{"vn", "vi_VN.UTF-8"}, DeviceLanguage{"th", "th_TH.UTF-8"},
                           DeviceLanguage{"id", "id_ID.UTF-8"});
}
inline std::string languageCode(const testing::TestParamInfo<DeviceLanguage>& language) {
    return language.param.code;
}
