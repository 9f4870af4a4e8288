/*
 * Tells what changed in four maps of userData since an object was constructed, and merges such a
 * change back in. SinceThen compares the maps taken by the constructor with the present ones and
 * writes only the differences as JSON; Make reads that JSON into userData.
 */
#include "player/persistence/ProgressChange.h"

#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

template <class Map>
void addNew(JsonWriter& change, const char* name, const Map& before, const Map& now) {
    // Holds new entries and entries with another value. From {a:1, b:2} to {a:1, b:3, c:4} it is
    // {b:3, c:4}; an entry that was removed leaves no trace.
    Map changed;
    for (const auto& [key, value] : now) {
        const auto* former = before.Find(key);
        if (!former || *former != value) changed.Set(key, value);
    }
    if (changed.empty()) return;
    change.Name(name);
    change.Add(changed);
}

}  // namespace

ProgressChange::ProgressChange()
    : stats(userData::data_player_stats),
      quests(userData::data_quest),
      marks(userData::data_isNews),
      timeStamps(userData::data_timeStamps) {}

std::string ProgressChange::SinceThen() const {
    JsonWriter change;
    change.Open('{');
    addNew(change, "stats", stats, userData::data_player_stats);
    addNew(change, "quests", quests, userData::data_quest);
    addNew(change, "marks", marks, userData::data_isNews);
    addNew(change, "timeStamps", timeStamps, userData::data_timeStamps);
    change.Close('}');
    const std::string text = change.Take();
    // Unchanged maps write not even their name, so bare braces mean that nothing changed, and the
    // caller gets an empty text.
    return text == "{}" ? "" : text;
}

void ProgressChange::Make(const std::string& change) {
    // Needs a real change: the empty text that SinceThen gives for none is not JSON, and parsing
    // it throws.
    const engine::Json json = engine::Json::parse(change);
    // Stands in for a map that the change doesn't mention, so that reading it alters nothing.
    const engine::Json none = engine::Json::object();
    JsonReader::Take(json.value("stats", none), userData::data_player_stats);
    JsonReader::Take(json.value("quests", none), userData::data_quest);
    JsonReader::Take(json.value("marks", none), userData::data_isNews);
    JsonReader::Take(json.value("timeStamps", none), userData::data_timeStamps);
}

}  // namespace orvanthal
