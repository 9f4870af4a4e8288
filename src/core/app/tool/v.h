#pragma once

#include <string>
#include <string_view>

#include "app/tool/Rgb.h"
#include "platform/base/Color.h"
#include "platform/base/Vec2.h"
#include "platform/drawing/Picture.h"
#include "platform/ui/Font.h"

namespace engine {
class Camera;
class Node;
}  // namespace engine

namespace orvanthal {

// The fixed places of the scene, looked up once, and what all screens share: colours, the font of the
// player's language, icons.
class v {
public:
    // --- Places ---
    static engine::Node& trCanvas();
    static engine::Node& trIngame();
    static engine::Node& trUI();
    static engine::Node& trUI_new();  // the same node
    static engine::Node& trLayout_fx();
    static engine::Node& trSystem();
    static engine::Node& trSystemBattle();
    static engine::Node& trBullet();
    static engine::Node& trHud_ingame();
    static engine::Node& trFxs();
    static engine::Node& trCam();
    static engine::Camera& cam();
    static engine::Node& trCam_lifetower();
    static engine::Node& trHudDynamic();  // bars and numbers; in the world, 100 units to a cell
    static engine::Node& trPoolObj();
    static engine::Node& trDialogs();  // parent of every window
    static engine::Node& trWindow();
    static engine::Node& trInstanceUI();
    static engine::Node& trInstanceUI_full();
    static engine::Node& trHud();
    static engine::Node& trUnits();
    static engine::Node& trEnemy();
    static engine::Node& trUIs();

    // --- Points and sizes ---
    static constexpr engine::Vec2 zero{0, 0};
    static constexpr engine::Vec2 one{1, 1};
    static constexpr engine::Vec2 pos_hide{10000, 10000};  // where hidden windows wait
    static constexpr engine::Vec2 default_size{10, 10};    // scale of towers, enemies and bullets
    static engine::Vec2 pos_cam_current();

    // --- Colours ---
    static constexpr engine::Color color_grade_common = Rgb(170, 170, 170);
    static constexpr engine::Color color_grade_rare = Rgb(168, 255, 36);
    static constexpr engine::Color color_grade_unique = Rgb(36, 155, 255);
    static constexpr engine::Color color_grade_epic = Rgb(145, 99, 255);
    static constexpr engine::Color color_grade_legend = Rgb(255, 143, 0);
    static constexpr engine::Color color_grade_mythic = Rgb(255, 61, 61);
    static constexpr engine::Color color_grade_supreme = Rgb(255, 210, 0);
    static constexpr engine::Color color_noGrade = Rgb(53, 53, 53);
    static constexpr engine::Color color_trans = Rgb(255, 255, 255, 0);
    static constexpr engine::Color color_white = Rgb(255, 255, 255);
    static constexpr engine::Color color_black = Rgb(0, 0, 0);
    static constexpr engine::Color color_obstacle_yes =
        Rgb(255, 0, 0, 0.3f);  // under a tower that can't stand there
    static constexpr engine::Color color_obstacle_no = Rgb(0, 255, 0, 0.3f);

    // --- Texts and fonts ---
    static engine::FontRef font();  // of the player's language
    static std::string strAppVersion();
    static std::string system_language();  // the device's, as one of the game's language codes

    // --- Icons ---
    static engine::PictureRef getSprite_trans();  // blanks a slot
    static engine::PictureRef getIcon(std::string_view item_type, int item_id, bool isActive = true);

    // --- Nothing in the game calls these. ---
    static constexpr engine::Vec2 pos_camera_center{0, -1};
    static constexpr engine::Color color_whiteTrans = Rgb(255, 255, 255, 0.25f);
    static constexpr engine::Color color_red = Rgb(255, 0, 0);
    static constexpr engine::Color color_lightGreen = Rgb(0, 255, 0);
    static constexpr engine::Color color_orange = Rgb(255, 127, 0);
    static constexpr engine::Color color_lightBlue = Rgb(0, 179, 255);
    static constexpr engine::Color color_reward = Rgb(0, 202, 255);
    static constexpr engine::Color color_lightGray = Rgb(150, 150, 150);
    static constexpr engine::Color color_darkGray = Rgb(120, 120, 120);
    static constexpr engine::Color color_deepDarkGray = Rgb(30, 30, 30);
    static constexpr engine::Color color_gray = Rgb(73, 78, 96);
    static constexpr engine::Color color_title_count = Rgb(152, 120, 94);
    static constexpr const char* PREFIX = "|||||";  // begins a packed save game
    static constexpr const char* KEY_SELECTED_MAP_ID = "key_selected_map_id";
    static constexpr const char* KEY_UNITS = "key_units";
    static constexpr const char* KEY_STAGE_IS_INGAME_PLAY = "key_stage_state";
    static constexpr const char* KEY_STAGE_COUNT_FOOD = "key_stage_count_food";
    static constexpr const char* KEY_STAGE_coin = "key_stage_coin";
    static constexpr const char* KEY_STAGE_COUNT_GEM = "key_stage_count_gem";
    static constexpr const char* KEY_MY_LEADER_IDS = "key_myLeaderIds";
    static constexpr const char* KEY_SELECTED_LEADER_ID = "key_selectedLeaderId";
    static engine::Node& trLayerDrag();
    // A random amount near a base, cut to two decimals: "full" 0 to base, "half" from its half, else ±20 %.
    static float randomValue(float baseValue, std::string_view type);
    static engine::Node& trPool();
    static engine::Node& trPools();
    static engine::Vec2 pos_camera_top();
    static engine::FontRef font_num();  // of numbers
    static engine::PictureRef sprites(std::string_view name);

    // Counters that rewards could fly to; nullptr while none is in the scene.
    static engine::Node* trResourceGem();
    static engine::Node* trResourceIdea();
    static engine::Node* trResourceDiamond();
    static engine::Node* trResourceCoin();
};

}  // namespace orvanthal
