/*
 * Turns a quest's goal and state into ready texts and figures, and draws them as rows of a list.
 * The constructor works out what a row says; Draw matches rows to lines by name, a row being named
 * after its quest's id, so that a list can be drawn again with the same rows. A state below 0
 * means that the reward has been taken.
 */
#include "progress/quests/QuestLine.h"

#include <algorithm>
#include <string_view>
#include <utility>

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

// This child of the list is cloned for new rows, so Draw must spare it when it removes others.
const char* const questRowTemplate = "templateItem";

// What a kind of quest is about, for the names that leave it open.
struct QuestSubject {
    std::string_view progress_type;
    std::string_view placeholder;
    TextId word;
};
constexpr QuestSubject questSubjects[]{
    {"clear_tiny", "{type_map}", text::normal},
    {"clear_general", "{type_map}", text::normal},
    {"clear_boss", "{type_map}", text::boss},
    {"clear_challenge_magicstone", "{type_map}", text::magicStoneChallenge},
    {"clear_challenge_part", "{type_map}", text::partChallenge},
    {"clear_challenge_tower", "{type_map}", text::towerChallenge},
    {"upgrade_tower_level", "{type_upgrade}", text::level},
    {"upgrade_tower_grade", "{type_upgrade}", text::grade},
    {"openbox_unit", "{name}", text::tower},
    {"openbox_magicstone", "{name}", text::magicStone},
    {"openbox_part", "{name}", text::part},
};

std::string questName(const QuestGoal& goal) {
    std::string name = json::strUI(goal.name_id);
    const auto fill = [&name](std::string_view placeholder, const std::string& value) {
        name = Filled(std::move(name), {{placeholder, tool::Set_yellow(value)}});
    };
    // These all stand for progress_max, whichever the name uses: with a goal of 30,
    // "{count_enemy}" becomes a yellow 30.
    for (const char* count : {"{count}", "{count_enemy}", "{count_day}", "{count_adwatch}",
                              "{count_purchase}", "{count_upgrade}", "{count_clear}"}) {
        fill(count, tool::StrN(goal.progress_max));
    }
    fill("{stage}", tool::StrN(goal.target_value));
    for (const QuestSubject& subject : questSubjects) {
        if (subject.progress_type == goal.progress_type) fill(subject.placeholder, json::strUI(subject.word));
    }
    return name;
}

engine::Node& questRow(engine::Node& content, int id, void (*pressReward)(int)) {
    // A row that exists keeps the handler from when it was made: drawing again adds no second one,
    // but doesn't take a new pressReward either.
    if (engine::Node* row = content.Find(tool::StrN(id))) return *row;
    engine::Node& row = content.Get(questRowTemplate).CloneInto(content);
    row.Rename(tool::StrN(id));
    row.SetActive(true);
    row.Get<engine::Button>("layout/icon/btn_reward").OnPress([=] { pressReward(id); });
    return row;
}

// Rows are reused, so what can be shown is also hidden here; otherwise a taken reward would keep
// its button.
void fillQuestRow(engine::Node& row, const QuestLine& line) {
    row.Get<engine::Image>().SetPicture(line.isClaimed ? "kit/row_done" : "kit/row");
    row.Get("frame").SetActive(line.isFinished);
    engine::Node& layout = row.Get("layout");
    layout.Get<engine::Text>("t_name").SetText(line.name);
    layout.Get<engine::Text>("t_reward").SetText(line.reward);
    layout.Get<engine::Text>("t_progress").SetText(line.progress);
    layout.Get<engine::Image>("progress/bar").SetFill(line.share);
    engine::Node& icon = layout.Get("icon");
    icon.Get<engine::Image>("sprite").SetPicture(line.icon);
    icon.Get("prize").SetActive(!line.isFinished && !line.isClaimed);
    icon.Get<engine::Image>("prize/icon").SetPicture(line.rewardIcon);
    icon.Get<engine::Text>("prize/t").SetText(line.amount);
    icon.Get("btn_reward").SetActive(line.isFinished);
    icon.Get<engine::Image>("btn_reward/icon").SetPicture(line.rewardIcon);
    icon.Get<engine::Text>("btn_reward/t").SetText(line.claimLabel);
    icon.Get("btn_complete").SetActive(line.isClaimed);
}

}  // namespace

// State 3 of 5 gives a share of 0.6 and "3 / 5", a taken reward "5 / 5"; the max keeps a goal of 0
// from dividing by zero. Members are initialised in the order of their declaration, so isClaimed
// must be declared before progress, and amount before claimLabel.
QuestLine::QuestLine(int id, const QuestGoal& goal, int state, const std::string& iconFolder)
    : id(id),
      isFinished(goal.IsFinishedAt(state)),
      isClaimed(state < 0),
      share(static_cast<float>(state) / static_cast<float>(std::max(goal.progress_max, 1))),
      icon("new/icon/" + iconFolder + "/" + tool::StrN(id)),
      name(questName(goal)),
      progress(tool::StrN(isClaimed ? goal.progress_max : state) + " / " + tool::StrN(goal.progress_max)),
      amount(tool::StrN(goal.reward_amount)),
      claimLabel(amount) {}

void QuestLine::Draw(engine::Node& content, const std::vector<QuestLine>& lines, void (*pressReward)(int)) {
    for (engine::Node* row : content.Children()) {
        const auto isShownBy = [row](const QuestLine& line) { return tool::StrN(line.id) == row->Name(); };
        if (row->Name() != questRowTemplate && std::ranges::none_of(lines, isShownBy)) row->Destroy();
    }
    // Open rows go last one by one, so claimed ones can't find their place until all are drawn.
    // Open A, finished B, claimed C and open D stand as B, A, C, D after the loop, and as B, A, D,
    // C once C is moved.
    std::vector<engine::Node*> claimed;
    for (const QuestLine& line : lines) {
        engine::Node& row = questRow(content, line.id, pressReward);
        fillQuestRow(row, line);
        line.isFinished ? row.SetAsFirst() : row.SetAsLast();
        if (line.isClaimed) claimed.push_back(&row);
    }
    for (engine::Node* row : claimed) row->SetAsLast();
}

// With no lines, each row but the template goes. No row is made, so the null handler never reaches
// a button.
void QuestLine::Clear(engine::Node& content) { Draw(content, {}, nullptr); }

}  // namespace orvanthal
