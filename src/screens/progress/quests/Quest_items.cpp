#include "progress/quests/Quest_items.h"

#include <vector>

#include "platform/ui/ScrollView.h"
#include "progress/quests/Quest.h"
#include "progress/quests/QuestLine.h"
#include "progress/quests/Quest_item.h"

namespace orvanthal {
namespace {

engine::ScrollView& questList() { return Quest::tr->Get<engine::ScrollView>("layout/scrollview"); }

}  // namespace

void Quest_items::SetUI_items(const std::string& tab) {
    std::vector<QuestLine> lines;
    for (const auto& [id, quest] : json_quest::data) {
        if (quest.type == tab) lines.push_back(Quest_item::Line(id));
    }
    QuestLine::Draw(questList().Content(), lines, Quest_item::Press_reward);
}

void Quest_items::Clear_items() { QuestLine::Clear(questList().Content()); }
void Quest_items::ScrollToStart() { questList().ScrollToStart(); }

}  // namespace orvanthal
