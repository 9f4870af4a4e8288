#pragma once

#include <array>
#include <string>
#include <string_view>

#include "app/tool/DateTime.h"

namespace orvanthal {

// The game's settings that a server may change: version limits, delays, addresses, maintenance. The
// configuration document overwrites the fields of the first block at every start. Addresses have their first
// values from the packed file "addresses".
class configs {
public:
    static inline int STAGE_ID_TINY_MAX = 149;
    static inline int STAGE_ID_BOSS_MAX = 14;
    static inline std::string USER_SERVER_FREE;  // user ids joined with ",": these may play in a maintenance
    static inline std::string URL_SHEET;         // where the data tables are; empty: with the app
    static inline float VERSION_COUPON = 0.52f;
    static inline float VERSION_MIN = 0.52f;
    static inline float UPLOAD_DELAY_SEC = 20;
    static inline std::string URL_EMAIL;
    static inline std::string URL_PRIVACY_EN;
    static inline std::string URL_PRIVACY_KR;
    static inline std::string URL_TERM_EN;
    static inline std::string URL_TERM_KR;
    static inline bool IS_BREAKTIME = false;
    static inline bool IS_KICK_USERS_ALL = false;
    static inline bool IS_NOTICE = true;

    static inline std::string URL_NOTICE;
    static inline std::string URL_APPLE;
    static inline std::string URL_GOOGLE;

    static constexpr DateTime DATE_FIRST_START_SEASONPASS =
        std::chrono::sys_days{std::chrono::year{2025} / 9 / 9};
    static constexpr DateTime DATE_FIRST_START_CHAINPACKAGE =
        std::chrono::sys_days{std::chrono::year{2025} / 9 / 9};
    static constexpr int SEASONPASS_EXP_MAX = 10;
    static constexpr int INFINITE_FAIL_REWARD_COUNT_LIMIT_DAILY = 3;
    static constexpr int limitWatchAd_daily = 5;
    static constexpr int adStamp_max = 25;
    static constexpr int rewardGem_adStamp = 2000;
    static constexpr int ID_ALL = 999999;                      // stands for every tower in lists of towers
    static constexpr const char* COLLECTION_REWARD = "box_1";  // resource key and amount
    static constexpr float TP_EXP_DEFAULT = 10;
    static constexpr int TP_DEFAULT = 7;

    static constexpr std::array<std::string_view, 13> SUPPORT_LANGUAGES{
        "en", "kr", "jp", "tw", "cn", "pt", "es", "de", "fr", "ru", "vn", "th", "id"};

    static float version_current();  // of this app
    static const std::string& URL_PRIVACY();
    static const std::string& URL_TERM();

    static int SEASONPASS_LEVEL_MAX();  // as many as the table has

    // Whether the save game may be written now, to disk or to the server. While the status of the game data
    // is Error, the first and the second both answer false.
    static bool IsNotAllowLocalSave_gameData();
    static bool IsAllowedLocalSave_gameData();
    static bool IsNotAllowUpload_gameData();

    // Reads the addresses that belong to this build.
    static void Load_addresses();

    // --- Nothing in the game calls these: it reads the shop's table itself. ---
    static int COOL_TIME_SHOP_ID_61();
    static int COOL_TIME_SHOP_ID_62();
    static int COOL_TIME_SHOP_ID_64();
};

}  // namespace orvanthal
