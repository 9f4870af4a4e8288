#include <algorithm>
#include <array>
#include <cmath>

#include "app/tool/Rgb.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/json.h"

namespace orvanthal {
namespace {

struct Grade {
    std::string_view key;
    TextId nameId;
    engine::Color color;
};
constexpr std::array<Grade, 7> grades{{{"common", text::gradeCommon, v::color_grade_common},
                                       {"rare", text::gradeRare, v::color_grade_rare},
                                       {"unique", text::gradeUnique, v::color_grade_unique},
                                       {"epic", text::gradeEpic, v::color_grade_epic},
                                       {"legend", text::gradeLegend, v::color_grade_legend},
                                       {"mythic", text::gradeMythic, v::color_grade_mythic},
                                       {"supreme", text::gradeSupreme, v::color_grade_supreme}}};

const Grade* findGrade(int id) {
    return id >= 0 && id < static_cast<int>(grades.size()) ? &grades[static_cast<size_t>(id)] : nullptr;
}

std::string marked(std::string_view openingMark, std::string_view text) {
    std::string result(openingMark);
    return result.append(text).append("</color>");
}

// Red, green and blue as "FF8F00", from channels of 0 to 255.
std::string hexDigits(const std::array<float, 3>& channels) {
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string text;
    for (const float channel : channels) {
        const auto byte = static_cast<unsigned>(std::clamp(channel, 0.0f, 255.0f));
        text += {digits[byte / 16], digits[byte % 16]};
    }
    return text;
}

const engine::OrderedMap<std::string> kindColors{
    {"quest", "yellow"}, {"cloth", "brown"},        {"food", "orange"}, {"tool", "emerald"},
    {"usable", "blue"},  {"function", "lightGray"}, {"animal", "red"},  {"stuff", "green"}};

const engine::OrderedMap<std::string> messageColors{{"toast_negative", "red"},
                                                    {"toast_positive", "green"},
                                                    {"rank_1", "rank_1"},
                                                    {"rank_2", "rank_2"},
                                                    {"rank_3", "rank_3"}};

constexpr engine::Color noColor{0, 0, 0, 0};

}  // namespace

// Some names promise another colour than they hold; the look of the game relies on the values.
const engine::OrderedMap<engine::Color> tool::colors{
    {"blue", Rgb(157, 205, 243)},      {"brown", Rgb(217, 194, 144)},    {"metalGray", Rgb(124, 135, 139)},
    {"orange", Rgb(249, 181, 94)},     {"yellow", Rgb(245, 218, 94)},    {"red", Rgb(255, 0, 0)},
    {"purple", Rgb(192, 185, 255)},    {"violet", Rgb(196, 189, 249)},   {"green", Rgb(150, 207, 94)},
    {"lightGray", Rgb(189, 195, 199)}, {"darkGray", Rgb(118, 199, 186)}, {"emerald", Rgb(57, 212, 189)},
    {"rank_1", Rgb(128, 45, 26)},      {"rank_2", Rgb(118, 60, 16)},     {"rank_3", Rgb(94, 61, 35)},
    {"black", Rgb(0, 0, 0)},           {"font_strong", Rgb(175, 255, 0)}};

std::string tool::Set_red(std::string_view str) { return marked(str_color16_red, str); }
std::string tool::Set_red_light(std::string_view str) { return marked(str_color16_red_light, str); }
std::string tool::Set_green(std::string_view str) { return marked(str_color16_green, str); }
std::string tool::Set_yellow(std::string_view str) { return marked(str_color16_yellow, str); }
std::string tool::Set_white(std::string_view str) { return marked(str_color16_white, str); }
std::string tool::Set_gray(std::string_view str) { return marked(str_color16_gray, str); }
std::string tool::Set_color_title(std::string_view str) { return Set_white(str); }
std::string tool::Set_color_subTitle(std::string_view str) { return marked("<color=#CCC7C2>", str); }
std::string tool::Set_color_specialValue(std::string_view str) { return Set_yellow(str); }
std::string tool::Set_color_normalValue(std::string_view str) { return marked("<color=#CCC7C2>", str); }

engine::Color tool::get(std::string_view type) {
    const std::string* name = messageColors.Find(type);
    return name ? colors.At(*name) : CardColors(type);
}

engine::Color tool::CardColors(std::string_view type) {
    const std::string* name = kindColors.Find(type);
    return name ? colors.At(*name) : noColor;
}

std::string tool::Vector4ToHex(engine::Color color) {
    return "#" + hexDigits({color.r * 255, color.g * 255, color.b * 255});
}

std::string tool::GetGradeName(int gradeId) {
    const Grade* grade = findGrade(gradeId);
    return grade ? json::strUI(grade->nameId) : "";
}

std::string tool::getGradeKey(int grade_id) {
    const Grade* grade = findGrade(grade_id);
    return grade ? std::string(grade->key) : "";
}

int tool::grade_id(std::string_view grade_key) {
    const auto found = std::find_if(grades.begin(), grades.end(),
                                    [grade_key](const Grade& grade) { return grade.key == grade_key; });
    return found == grades.end() ? 0 : static_cast<int>(found - grades.begin());
}

engine::Color tool::GetGradeColor(int gradeId) {
    if (const Grade* grade = findGrade(gradeId)) return grade->color;
    return gradeId == -1 ? v::color_noGrade : v::color_trans;
}

std::string tool::SetColor_byGrade(int grade_id, std::string_view str) {
    const engine::Color color = GetGradeColor(grade_id);
    const std::string digits =
        hexDigits({std::round(color.r * 255), std::round(color.g * 255), std::round(color.b * 255)});
    return marked("<color=#" + digits + ">", str);
}

std::string tool::getDisplayString_upgrade_key(std::string_view key) {
    static const engine::OrderedMap<TextId> nameIds{
        {"atk", text::attackShort},       {"hp", text::hitPointsShort},
        {"cool_atk", text::attackSpeed},  {"critical_rate", text::criticalChance},
        {"range", text::range},           {"produce_life", text::lifeOutput},
        {"produce_gem", text::gemOutput}, {"enemy_slow_amount", text::slow}};
    if (const TextId* id = nameIds.Find(key)) return json::strUI(*id);
    std::string name(key);
    std::transform(name.begin(), name.end(), name.begin(), [](char letter) {
        return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 32) : letter;
    });
    return name;
}

}  // namespace orvanthal
