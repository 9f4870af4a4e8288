#pragma once

#include <string>
#include <string_view>

namespace orvanthal {

struct Stage;

// Tells the studio how far players come and what they use. Costs the caller nothing and never fails.
class anal {
public:
    static void Init();  // for the player who has signed in

    // The steps from the start of the app to the lobby. Those before Init reach nobody.
    static void Track_start_plugin();
    static void Track_end_plugin();
    static void Track_start_title();
    static void Track_start_login_server();
    static void Track_end_login_server();
    static void Track_start_lobby();
    static void Track_start_loadJson();
    static void Track_end_loadJson();
    static void Track_start_loadUserData();
    static void Track_end_loadUserData();

    static void Track_stage_start(const Stage& stage);
    static void Track_stage_end(const Stage& stage, int seconds, const std::string& result);
    static void Track_tower_usage(int towerId, int seconds);
    static void Track_resource(std::string_view type, std::string_view key, int amount,
                               std::string_view source);
    static void Track_ad(const std::string& rewardKey, const std::string& source);

    // --- Nothing in the game calls these. ---
    static void Track_open_box();
    static void Tracking_tutorial_start();
    static void Tracking_tutorial_end();
    static void Tracking_progressTutorial(int id);
    static void Tracking_ad(const std::string& placement);
    static void Record_purchase_fail(const std::string& item, const std::string& currency,
                                     const std::string& reason);
};

}  // namespace orvanthal
