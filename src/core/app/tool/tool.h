#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "app/tool/DateTime.h"
#include "platform/base/Color.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/Vec2.h"
#include "platform/random/Random.h"
#include "platform/tasks/Task.h"
#include "player/store/Record.h"

namespace engine {
class Node;
class Text;
}  // namespace engine

namespace orvanthal {

// The helpers that every screen uses: log lines, windows, numbers, colours, grades, dates, cells of the data
// tables, points of the camera. Each group has a file of its own: tool_log.cpp, tool_windows.cpp …
class tool {
public:
    // --- Log (tool_log.cpp) ---

    // Notes a line for the console, and for the engine's log in builds that keep one. A mark in front
    // colours it: '!' red, '#' blue, '$' white, '%' light red, '@' yellow.
    static void tshow(std::string_view text);
    static void tshow_error(std::string_view text);
    // An error in a few letters that may stand on a screen: "ER:INVAL".
    static std::string GetStrCodeError_forUI(std::string_view str);

    static inline std::deque<std::string> messages;  // the last 20 lines, oldest first
    static inline bool isShowDialogError = false;

    // --- Windows (tool_windows.cpp) ---

    // Opens a copy of a window's template above the other windows and registers its code, and what the back
    // key does to it.
    static engine::Node& MakeScreen_dialog(std::string_view template_, std::string_view layoutName,
                                           void (*close)() = nullptr);
    static void RemoveScreen(engine::Node& ob, std::string_view layoutName);
    // Shows or hides a window that stands in the scene for the whole run. An empty code isn't registered.
    static void ShowLayout(engine::Node& tr, std::string_view layoutName, void (*close)() = nullptr);
    static void HideLayout(engine::Node& tr, std::string_view layoutName);
    // Gives every text of the screen the font and line spacing of the player's language.
    static void SetFontAll();
    static void Set_lineSpacing(engine::Text& t);
    static void SetLabel(engine::Text& t, std::string str);

    // --- Pages outside the game (tool_pages.cpp) ---

    // By their names in the configuration: "url_email", "url_google", "url_apple", "url_privacy", "url_term",
    // "url_notice". Nothing happens for a page that is switched off.
    static void Open_url(std::string_view type);

    // --- Numbers (tool_numbers.cpp) ---

    static std::string StrN(int64_t i);
    // A fixed number of decimals and always a point; StrF1 leaves out ".0".
    static std::string StrF0(float f);
    static std::string StrF1(float f);
    static std::string StrF2(float f);
    static std::string StrF3(float f);
    static std::string StrF4(float f);
    static std::string TrimFloatToStr(float f);
    // At most so many decimals, written as the player's language does.
    static std::string ToLocalizedF1(float f);
    static std::string ToLocalizedF2(float f);
    static std::string ToLocalizedF4(float f);
    static std::string TrimTrailingZerosWithLocalized(float value);

    // --- Colours and grades (tool_colors.cpp) ---

    static std::string Set_red(std::string_view str);
    static std::string Set_red_light(std::string_view str);
    static std::string Set_green(std::string_view str);  // a light blue
    static std::string Set_yellow(std::string_view str);
    static std::string Set_white(std::string_view str);
    static std::string Set_gray(std::string_view str);
    static std::string Set_color_subTitle(std::string_view str);
    static std::string Set_color_specialValue(std::string_view str);
    static std::string Set_color_normalValue(std::string_view str);
    // Opening marks; the caller closes them with "</color>".
    static constexpr const char* str_color16_red = "<color=#FF1F1F>";
    static constexpr const char* str_color16_red_light = "<color=#FF5151>";
    static constexpr const char* str_color16_green = "<color=#00B5FF>";
    static constexpr const char* str_color16_yellow = "<color=#FFB324>";
    static constexpr const char* str_color16_gray = "<color=#6E6E6E>";
    static constexpr const char* str_color16_white = "<color=#FFFFFF>";

    static const engine::OrderedMap<engine::Color> colors;  // by name
    // The colour of a kind ("quest", "toast_negative", "rank_1"); invisible for an unknown one.
    static engine::Color get(std::string_view type);
    static engine::Color CardColors(std::string_view type);

    static std::string GetGradeName(int gradeId);
    static std::string getGradeKey(int grade_id);
    static int grade_id(std::string_view grade_key);
    static engine::Color GetGradeColor(int gradeId);
    static std::string SetColor_byGrade(int grade_id, std::string_view str);

    // --- Texts and lists (tool_texts.cpp) ---

    static bool isNullString(std::string_view str);
    static std::string RemoveSpace(std::string_view source);
    template <class List>
    static List Shuffle(List list) {
        for (size_t i = list.size(); i > 1; --i) {
            std::swap(list[i - 1], list[static_cast<size_t>(engine::Random::Whole(0, static_cast<int>(i)))]);
        }
        return list;
    }

    // --- Dates and times (tool_dates.cpp) ---

    // Time stamps: "yyyyMMddHHmmss".
    static std::string DateTimeToStr(DateTime t);
    static std::string DateTimeToStrTime(DateTime timeValue);
    static DateTime StrToDateTime(std::string_view strDateTime);    // the game's now for a broken stamp
    static DateTime StrTimeToDateTime(std::string_view timeValue);  // throws std::invalid_argument
    static std::string MakeLocalizedDateTime(DateTime dateTime);
    static std::string MakeLocalizedDate(DateTime dateTime);
    // "1d 4h" in the player's language. `type` says what the number counts: "SEC" or "MIN".
    static std::string TimeString(int timeNum, std::string_view type);
    // Runs an action once after some seconds of real or game time.
    static void Timeback(float duration, bool isRealtime, std::function<void()> action);

    // --- Points and ways (tool_positions.cpp) ---

    static engine::Vec2 Pos_screenToWorld(engine::Vec2 vec);  // pixels, from the lower-left corner
    static engine::Vec2 Pos_worldToScreen(engine::Vec2 vec);
    static engine::Vec2 Pos_screenToViewport(engine::Vec2 vec);
    static engine::Vec2 Pos_viewportToWorld(engine::Vec2 vec);
    // Moves a point along the diagonal, up or down by chance.
    static engine::Vec2 JitterPos(engine::Vec2 pos, float strength);

    // --- Network (tool_network.cpp) ---

    // Without a connection the player sees the message that ends the game.
    static bool is_online();

    // --- Cells of the data tables (tool_cells.cpp); a missing cell is an empty one ---

    static int ToInt(std::string_view text);      // 0 for anything that is no whole number
    static float ToFloat(std::string_view text);  // a comma counts as a point; 0 for anything else
    static float getSheetValueToFloat(std::string_view cell);  // -1 when empty, "25%" is 0.25
    static float ConvertStrValueToFloat(std::string_view text);

    // --- Nothing in the game calls these. ---
    static std::string StrF5(float f);
    static std::string ToStrK(int iValue);  // 1999 → "1K"
    static std::string Vector4ToHex(engine::Color color);
    static int LeftSec(DateTime startPoint, float coolSec);  // negative once the time is over
    // Whether something named "…block…" stands on the straight way, or at the point.
    static bool isBlockedWay(engine::Vec2 pos_start, engine::Vec2 pos_end);
    static bool isInBlock(engine::Vec2 pos_start);
    static inline engine::Vec2 blockedWayStartPos;
    static int getSheetValueToInt(std::string_view text);    // -1 when empty
    static bool getSheetValueToBool(std::string_view cell);  // true unless empty, whatever it says
    static void Show_window(engine::Node& tr);
    static void Hide_window(engine::Node& tr);
    static void InitObjInParent(engine::Node& objChild, engine::Node& trParent);
    static std::string Set_color_title(std::string_view str);
    static std::string getDisplayString_upgrade_key(std::string_view key);
    static bool isValidString(std::string_view str);
    static std::vector<std::string> ToStringList(const std::vector<int>& sources);
    static engine::Task<int> PassedHours(DateTime moment);
    static engine::Task<int> PassedSeconds(DateTime moment);
    static engine::Task<int> PassedMilliSeconds(DateTime moment);
    static engine::Task<int> PassedTimes(DateTime moment, float periodSec);
    static std::string getStringValue(std::string_view cell);
    static bool isNull(std::string_view text);
    static float getFloatFromObject(const Record::Value& value);  // 0 for anything that is no number

    // True for the text "ERROR", which some look-ups return; the player is told the first time.
    static bool Check_error(std::string_view str);
};

}  // namespace orvanthal
