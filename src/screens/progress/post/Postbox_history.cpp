/*
 * Lists the history of the post box: each entry of userData::data_post becomes a row with its
 * title, date and rewards. SetUI_history makes the rows and leaves it to helpers to read the date
 * and the reward labels from stored text. They put up with odd data: a date refused as an invalid
 * argument becomes earliestDateTime, and an id the tables don't know becomes the text for none.
 */
#include "progress/post/Postbox.h"

#include <chrono>
#include <stdexcept>

#include "app/tool/Filled.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "dialogs/info/elementWord.h"
#include "platform/scene/Templates.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Written as "2026-01-31T00:00:00Z"; a number counts the seconds since 1970.
DateTime GetDateFromObject(const Record& entry) {
    const std::string date = entry.Text("date", "null");
    if (const int seconds = tool::ToInt(date); seconds > 0) return DateTime{std::chrono::seconds{seconds}};
    // std::size counts the closing zero of the literal, too, so ten characters are kept and the
    // time of day falls away: "2026-01-31T00:00:00Z" gives "20260131", and the conversion below
    // gets "20260131000000".
    std::string digits = date.substr(0, std::size("2026-01-31") - 1);
    std::erase(digits, '-');
    try {
        return tool::StrTimeToDateTime(digits + "000000");
    } catch (const std::invalid_argument&) {
        tool::tshow("||||||||||||||||||Failed to convert date object: " + date);
        return earliestDateTime;
    }
}

// Of a reward as the history keeps it: "resource_1_500", "lifetower_101_1".
std::string historyLabel(const std::string& reward) {
    // For "resource_1_500" first is 8 and last is 10, so the id is "1" and the amount, from 11 on,
    // "500".
    const size_t first = reward.find('_'), last = reward.rfind('_');
    const int id = tool::ToInt(reward.substr(first + 1, last - first - 1));
    if (reward.starts_with("lifetower_")) {
        if (id == 101 || id == 102) return json::strUI(id == 101 ? text::hotHeart : text::frostStone);
        return json_unit::data.Contains(id) ? json_unit::name(id) : json::strUI(text::none);
    }
    // 999 and 9999 count as no reward even where the table has them.
    if (!json_resource::data.Contains(id) || id == 999 || id == 9999) return json::strUI(text::none);
    const std::string& key = json_resource::key(id);
    if (key == "box_powder") return json::strUI(text::powderBox);
    if (key == "box_gem") return json::strUI(text::gemBox);
    const std::string name =
        Filled(json_resource::name(id), {{"{name}", elementWord(key, text::fireMaterial)}});
    return Filled(json::strUI(text::resourceTimesAmount),
                  {{"{resource_name}", name}, {"{amount}", tool::Set_yellow(reward.substr(last + 1))}});
}

std::string historyLabels(const Record& entry) {
    std::string labels;
    for (const std::string& reward : entry.List("rewards"))
        labels += (labels.empty() ? "" : separators::Comma()) + historyLabel(reward);
    return labels.empty() ? json::strUI(text::none) : labels;
}

}  // namespace

// Adds to what the list already holds and clears nothing. It relies on data_post running from old
// to new, as each row goes above the one before.
void Postbox::SetUI_history(engine::Node& list) {
    for (const Record& entry : userData::data_post) {
        const std::string name = "historyItem_" + tool::StrN(list.ChildCount());
        engine::Node& row = engine::Templates::Make("post/history", list);
        row.Rename(name);
        row.SetAsFirst();  // the newest on top
        row.Get<engine::Text>("t_title").SetText(entry.Text("title"));
        row.Get<engine::Text>("t_date").SetText(json::strUI(text::date) + separators::Colon() +
                                                tool::MakeLocalizedDate(GetDateFromObject(entry)));
        row.Get<engine::Text>("t_reward")
            .SetText(json::strUI(text::postRewards) + separators::Colon() + historyLabels(entry));
    }
}

}  // namespace orvanthal
