#include "player/store/userData_post.h"

#include "app/config/config_limit.h"
#include "app/tool/tool.h"
#include "player/persistence/JsonWriter.h"
#include "player/store/userData.h"

namespace orvanthal {

void userData_post::Add_consume(const std::string& title, DateTime day, const std::vector<Record>& rewards) {
    tool::tshow("------- title : " + title);
    Record::Texts texts;
    for (const Record& reward : rewards) {
        const int id = reward.Int("item_id", reward.Int("id", -1));
        texts.push_back(reward.Text("item_type") + "_" + tool::StrN(id) + "_" +
                        tool::StrN(reward.Int("amount", 1)));
        tool::tshow(">>>>>>>>>>>>>>>>>>>> add consume : " + texts.back());
    }
    Record row;
    row.Set("date", JsonWriter::IsoText(day));
    row.Set("title", title);
    row.Set("rewards", std::move(texts));

    auto& history = userData::data_post;
    if (history.size() >= config_limit::POST_HISTORY_MAX) history.erase(history.begin());
    history.push_back(std::move(row));
    userData::Save_process();
}

}  // namespace orvanthal
