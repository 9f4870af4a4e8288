#include "Possessions.h"

#include <algorithm>
#include <cctype>
#include <istream>
#include <set>

#include "../Player.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "platform/auth/Auth.h"
#include "platform/documents/DocumentServer.h"
#include "platform/hosted/Hosted.h"
#include "platform/store/StoreServer.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "player/wallet/Resource_code.h"

using namespace engine;
using namespace orvanthal;

namespace {

using Values = Possessions::Values;

// Receipts and order numbers prove what was given; they are nothing by themselves.
bool isProof(const std::string& name) { return name.starts_with("receipt_") || name.starts_with("order_"); }

// Only the studio reads these: how much is played, and with which towers.
bool isStatistic(const std::string& name) {
    static const std::set<std::string> names{"count_battle", "count_battle_fail", "count_log"};
    return names.contains(name) || name.starts_with("USED_TIME_TOWER_") || name.ends_with("_start") ||
           name.ends_with("_clear");
}

// What the player chooses in the settings.
bool isSetting(const std::string& name) { return name.starts_with("is_"); }

// What the player hasn't looked at yet.
bool isRedDot(const std::string& name) { return name.starts_with("is_new"); }

// When something happened differs from run to run; that it did counts.
std::string withoutTime(const std::string& text) {
    const bool isTime = text.size() == 14 && std::ranges::all_of(text, [](unsigned char letter) {
                            return std::isdigit(letter) != 0;
                        });
    return isTime ? "a time" : text;
}

// The game writes such a time stamp in the place of a missing one.
bool isLongAgo(const std::string& stamp) {
    return tool::StrToDateTime(stamp) <= states::time->getNow() - std::chrono::hours(100);
}

void count(Values& values, const std::string& name) {
    std::string& number = values[name];
    number = std::to_string(number.empty() ? 1 : std::stoi(number) + 1);
}

// Of which kind a new box is may be up to chance; that it came is not.
void addWallet(Values& values) {
    int boxes = 0;
    for (const auto& [code, amount] : Resource::cache_resource) {
        const std::string key = Resource_code::Get_resource_key(code);
        if (!isProof(code)) values.Set(key.empty() ? code : key, std::to_string(amount));
        if (key.starts_with("box_")) boxes += amount;
    }
    values.Set("boxes", std::to_string(boxes));
}

std::string describe(const Record& item) {
    return "row " + item.Text("id") + ", grade " + item.Text("grade_id", "0") + ", level " +
           item.Text("level_id", "0");
}

void addItems(Values& values, const userData::ItemsByCategory& categories, const std::string& place) {
    for (const auto& [category, items] : categories) {
        values.Set(place + category, std::to_string(items.size()));
        for (const auto& [uniqueId, item] : items) count(values, place + category + ": " + describe(item));
    }
}

// By what stands in the slots: the unique ids of items may differ.
void addDecks(Values& values) {
    for (const auto& [type, decks] : userData::data_decks) {
        for (const auto& [number, slots] : decks) {
            std::string rows;
            for (size_t slot = 0; slot < slots.size(); ++slot) {
                if (userData::HasItem(type, slots[slot]))
                    rows += std::to_string(slot) + ":" +
                            std::to_string(userData::Get_itemId(type, slots[slot])) + " ";
            }
            if (!rows.empty()) values["deck " + type + " " + std::to_string(number)] = rows;
        }
    }
}

void addProgress(Values& values) {
    for (const auto& [key, value] : userData::data_player_stats) {
        if (!isProof(key) && !isStatistic(key) && value != 0) values["stat " + key] = std::to_string(value);
    }
    for (const auto& [id, state] : userData::data_quest) {
        if (state != 0) values["quest " + std::to_string(id)] = std::to_string(state);
    }
    for (const auto& [key, level] : userData::data_enhance) values["research " + key] = std::to_string(level);
    for (const auto& [key, time] : userData::data_timeStamps) {
        if (!key.starts_with("mail_") && !isLongAgo(time)) values.Set("stamp " + key, "set");
    }
    for (const auto& [key, value] : userData::data_sys) {
        if (!isSetting(key)) values["device " + key] = withoutTime(value);
    }
    for (const auto& [key, ids] : userData::data_isNews) {
        if (isRedDot(key)) continue;
        for (const int id : ids) values["mark " + key + ": " + std::to_string(id)] = "set";
    }
    for (const int id : userData::data_routine_event) count(values, "festival offer " + std::to_string(id));
    for (const std::string& key : userData::conditionShopKeys) count(values, "offer " + key);
    for (const int topic : userData::completed_tutorial_topics) {
        count(values, "tutorial " + std::to_string(topic));
    }
    for (const auto& [category, entries] : userData::data_collection) {
        for (const auto& [id, state] : entries) {
            values["collection " + category + ": " + std::to_string(id)] = std::to_string(state);
        }
    }
}

// The server may keep a mail for a while that the player has taken; then there is a stamp.
void addPost(Values& values) {
    const Document post = Player::Finish(DocumentServer::Read(Path("post", Auth::CurrentUser()->uid)));
    for (const auto& [key, mail] : post.fields) {
        if (!userData::data_timeStamps.Contains("mail_" + key)) values.Set("mail " + key, "waits");
    }
}

// Whoever has paid is owed something.
void addPayments(Values& values) {
    values["payments"] = std::to_string(StoreServer(Hosted::DataFolder()).CountPayments());
}

void addAccount(Values& values) {
    values["account"] = Auth::CurrentUser()->isAnonymous ? "a guest" : Auth::CurrentUser()->uid;
    for (const AuthProvider& provider : Auth::CurrentUser()->providers) count(values, "link " + provider.id);
}

}  // namespace

Values Possessions::Now() {
    Values values;
    addWallet(values);
    addItems(values, userData::data_myItems, "");
    addItems(values, userData::data_myItems_temp, "spare ");
    addDecks(values);
    addProgress(values);
    addPost(values);
    addPayments(values);
    addAccount(values);
    return values;
}

std::string Possessions::ToText(const Values& values) {
    std::string text;
    for (const auto& [name, value] : values) text += name + "\t" + value + "\n";
    return text + "\n";
}

Values Possessions::Read(std::istream& text) {
    Values values;
    for (std::string line; std::getline(text, line) && !line.empty();) {
        const size_t tab = line.find('\t');
        values.Set(line.substr(0, tab), line.substr(tab + 1));
    }
    return values;
}
