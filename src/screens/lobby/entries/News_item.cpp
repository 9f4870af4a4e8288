/*
 * Shows one row of news whose node is named after the id. Init reads that id, sets the
 * description, and then lets the state stored for the id decide what is visible: the reward
 * button, the remove button, or nothing of the row. The node must have its name before Init runs.
 */
#include "lobby/entries/News_item.h"

#include "app/sound/Sound.h"
#include "app/tool/tool.h"
#include "data/texts/json_news.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "player/store/userData_news.h"

namespace orvanthal {
namespace {

constexpr int news_removed = 0;
constexpr int news_read = 1;
constexpr int news_hasReward = 2;

}  // namespace

void News_item::Init() {
    id = tool::ToInt(GetNode().Name());
    GetNode().Get<engine::Button>("reward").OnPress([] { Sound::Playsfx("click"); });
    SetUI_fixed();
    SetUI_dynamic();
}

void News_item::SetUI_fixed() {
    tool::SetLabel(GetNode().Get<engine::Text>("name/t_desc"), json_news::desc(id));
    selectedLanguage = userData::language();
}

void News_item::SetUI_dynamic() {
    const int* stored = userData_news::data.Find(id);
    // News without a stored state gets -1, which matches none of the three states: the row stays,
    // with neither of the two buttons.
    const int state = stored ? *stored : -1;
    GetNode().Get("reward").SetActive(state == news_hasReward);
    GetNode().Get("remove").SetActive(state == news_read);
    if (state == news_hasReward) SetUI_reward();
    if (state == news_removed) GetNode().SetActive(false);
}

void News_item::SetUI_reward() {
    const std::string type = json_news::reward_type(id);
    const bool isAmount = type != "survey" && type != "snsevent";
    GetNode().Get("reward/icon").SetActive(isAmount);
    if (!isAmount) return;
    GetNode().Get<engine::Image>("reward/icon").SetPicture("ui/icon_" + type);
    GetNode().Get<engine::Text>("reward/t").SetText(json_news::reward_value(id));
}

}  // namespace orvanthal
