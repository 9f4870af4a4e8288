/*
 * Turns the queue of waiting rewards into a grid of cells in the open dialog. Init starts
 * Show_items, which takes Rewards::que_forUI apart entry by entry, has MakeRoom size the window
 * for what is still to come and ShowCell add the cell. Gems are held back, go through
 * Rewards::Trim_rewards and follow after the rest. The running count in cells ties these steps
 * together, as it names the cells, sizes the window and sets the pauses. A press on a cell goes
 * through Press_item to the matching info dialog.
 */
#include "progress/rewards/Rewards_ui.h"

#include <algorithm>

#include "app/sound/Sound.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "dialogs/info/Dialog_infoBox.h"
#include "dialogs/info/Dialog_infoItem.h"
#include "dialogs/info/Dialog_infoMaterial.h"
#include "dialogs/items/ItemWords.h"
#include "lobby/items/ItemCell.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/ScrollView.h"
#include "progress/rewards/Rewards.h"

namespace orvanthal {
namespace {

const char* const cellList = "layout/scrollview/viewport/content";
constexpr float secondsBetweenCells = 0.1f;
// Of a great many rewards only the last come one by one.
constexpr size_t cellsOneByOne = 30;
constexpr int cellsAtOnce = 9;

// The grid of dialog_reward.xml. A bit of one more row shows that the list goes on.
constexpr int columns = 3;
constexpr engine::Vec2 cellSize{248, 280};
constexpr float mostRows = 3.4f;
constexpr float heightWithoutCells = 450;

// The kind is tested first, so item_id is looked up as a resource only where the reward is one.
bool isGem(const Reward_record& reward) {
    return IsResourceReward(reward) && json_resource::key(reward.Int("item_id")) == "gem";
}

std::string resourceName(int id) {
    static constexpr std::pair<int, TextId> fillings[]{{30, text::powder},         {101, text::elementFire},
                                                       {102, text::elementSpirit}, {103, text::elementAir},
                                                       {104, text::elementIce},    {105, text::elementLight},
                                                       {106, text::elementNature}};
    // These names carry a {name} blank for the word beside the id; an id outside the table keeps
    // its name as it is.
    for (const auto& [filledId, word] : fillings) {
        if (filledId == id) return Filled(json_resource::name(id), {{"{name}", json::strUI(word)}});
    }
    return json_resource::name(id);
}

// The better the grade, the more it shines.
void showGrade(engine::Node& cell, int grade) {
    const std::string key = tool::getGradeKey(grade);
    // Without a key there is no frame to load, and the cell keeps the look it was cloned with.
    if (key.empty()) return;
    cell.Get("grade").SetActive(true);
    cell.Get<engine::Image>("grade").SetPicture("kit/frame_" + key);
    // Each step adds to the one before: grade 1 has the shine, 2 its rays too, 3 the sparks as
    // well.
    cell.Get("shine").SetActive(grade >= 1);
    cell.Get("shine/rays").SetActive(grade >= 2);
    cell.Get("sparks").SetActive(grade >= 3);
    for (const char* light : {"light", "shine/glow", "shine/rays"}) {
        cell.Get<engine::Image>(light).SetColor(tool::GetGradeColor(grade));
    }
}

void fillWithItem(engine::Node& cell, const Reward_record& reward) {
    const std::string type = reward.Text("item_type");
    const int id = reward.Nested("stats").Int("id");
    const int grade = reward.Nested("stats").Int("grade_id", -1);
    cell.Get<engine::Text>("t_name").SetText(ItemWords::Name(type, id));
    cell.Get<engine::Image>("icon").SetPicture(ItemCell::Icon(type, id));
    showGrade(cell, grade);
    // Captured by copy, since the press comes after the reward record has gone. The key stays
    // empty because Press_item reads it for resources only.
    cell.Get<engine::Button>().OnPress([=] { Rewards_ui::Press_item(type, id, "", grade); });
}

void fillWithResource(engine::Node& cell, const Reward_record& reward) {
    const int id = reward.Int("item_id");
    const int amount = reward.Int("amount");
    const std::string key = json_resource::key(id);
    cell.Get<engine::Text>("t_name").SetText(resourceName(id));
    cell.Get<engine::Text>("t_amount").SetText(amount > 1 ? tool::StrN(amount) : "");
    cell.Get<engine::Image>("icon").SetPicture("new/icon/resource/" + key);
    cell.Get<engine::Button>().OnPress([=] { Rewards_ui::Press_item("resource", id, key, -1); });
}

}  // namespace

void Rewards_ui::Init() {
    Rewards::window.Text("layout/t_desc")
        .SetText(json::strUI(text::tapAReward) + "\n" + json::strUI(text::allYoursAlready));
    Show_items().Detach();
}

engine::Task<> Rewards_ui::Show_items() {
    auto& queue = Rewards::que_forUI;
    Reward_records gems;
    MakeRoom(static_cast<int>(queue.size()));
    co_await WaitSeconds(secondsBetweenCells);  // the window pops in first
    while (!queue.empty()) {
        // Counted anew each round, so rewards that join the queue during a pause get room too.
        // Gems held back still need their place.
        MakeRoom(static_cast<int>(queue.size() + gems.size()));
        const Reward_record reward = std::move(queue.front());
        queue.pop_front();
        if (isGem(reward)) {
            gems.push_back(reward);
            continue;
        }
        ShowCell(reward);
        const bool isLongWayToGo = queue.size() > cellsOneByOne;
        // With 50 rewards and no gems, the first 19 cells pause only after the 9th and the 18th.
        // From the 20th on, 30 or fewer are left and each cell gets its own pause.
        if (!isLongWayToGo || cells % cellsAtOnce == 0) co_await WaitSeconds(secondsBetweenCells);
    }
    for (const Reward_record& sum : Rewards::Trim_rewards(gems)) ShowCell(sum);
}

// The window has its size before the cells come, and a short row stands in its middle.
void Rewards_ui::MakeRoom(int cellsToCome) {
    const int count = std::max(cells + cellsToCome, 1);
    // The integer division rounds up: 7 cells make 3 rows and a height of 450 + 840 = 1290, while
    // 10 make 4, cut to 3.4.
    const float rows = std::min(static_cast<float>((count + columns - 1) / columns), mostRows);
    engine::Node& layout = Rewards::window.Get("layout");
    layout.SetSize({layout.Size().x, heightWithoutCells + rows * cellSize.y});
    engine::Node& list = Rewards::window.Get(cellList);
    list.SetSize({static_cast<float>(std::min(count, columns)) * cellSize.x + 1, list.Size().y});
}

void Rewards_ui::ShowCell(const Reward_record& reward) {
    engine::Node& list = Rewards::window.Get(cellList);
    engine::Node& cell = list.Get("item").CloneInto(list);
    // The count rises after the name is made, so the first cell is item_0 and cells then holds 1.
    cell.Rename("item_" + tool::StrN(cells++));
    IsResourceReward(reward) ? fillWithResource(cell, reward) : fillWithItem(cell, reward);
    cell.SetActive(true);
    list.Get<engine::LayoutGroup>().Arrange();
    engine::Node& view = Rewards::window.Get("layout/scrollview");
    // Scrolls to the newest row. The list must be arranged before this, as its height is read
    // here; one shorter than the view stays at 0.
    view.Get<engine::ScrollView>().SetOffset({0, std::max(list.Size().y - view.Size().y, 0.0f)});
    Sound::Playsfx("shoot_get_exp");
}

void Rewards_ui::Press_item(const std::string& item_type, int item_id, const std::string& item_key,
                            int grade_id) {
    if (item_type != "resource") {
        Dialog_infoItem::Show(item_type, item_id, grade_id);
    } else if (item_key.find("box") != std::string::npos) {
        Dialog_infoBox::Show(item_key, "rewards");
    } else {
        Dialog_infoMaterial::Show(item_key);
    }
}

}  // namespace orvanthal
