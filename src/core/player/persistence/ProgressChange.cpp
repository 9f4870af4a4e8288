#include "player/persistence/ProgressChange.h"

#include <type_traits>
#include <utility>

#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

template <class Map>
void addChanges(JsonWriter& change, const char* name, const Map& before, const Map& now) {
    Map made, former;
    for (const auto& [key, value] : now) {
        const auto* old = before.Find(key);
        if (old && *old == value) continue;
        made.Set(key, value);
        if (old) former.Set(key, *old);
    }
    if (made.empty()) return;
    change.Name(name);
    change.Open('{');
    change.Name("made");
    change.Add(made);
    change.Name("former");
    change.Add(former);
    change.Close('}');
}

// What has changed again since then stays.
template <class Map>
void takeBack(const Map& made, const Map& former, Map& now) {
    for (const auto& [key, value] : made) {
        const auto* current = now.Find(key);
        if (!current || *current != value) continue;
        if (const auto* old = former.Find(key)) {
            now.Set(key, *old);
        } else {
            now.Erase(key);
        }
    }
}

template <class Value>
bool isSame(const Value* a, const Value* b) {
    return a && b ? *a == *b : a == b;
}

template <class Map>
Map readPart(const engine::Json& change, const char* name, const char* time) {
    Map part;
    if (const auto found = change.find(name); found != change.end()) JsonReader::Take(found->at(time), part);
    return part;
}

// The offers of the festival that were bought, as a part like the others.
engine::OrderedMap<userData::Ids> purchasesNow() { return {{"festival", userData::data_routine_event}}; }

// Calls `step` with each part of the progress and the name that it has in a change.
template <class Step>
void forEachPart(const Step& step) {
    step("stats", userData::data_player_stats);
    step("quests", userData::data_quest);
    step("marks", userData::data_isNews);
    step("timeStamps", userData::data_timeStamps);
    step("device", userData::data_sys);
    engine::OrderedMap<userData::Ids> purchases = purchasesNow();
    step("purchases", purchases);
    userData::data_routine_event = purchases.At("festival");
}

}  // namespace

ProgressChange::ProgressChange()
    : stats(userData::data_player_stats),
      quests(userData::data_quest),
      marks(userData::data_isNews),
      timeStamps(userData::data_timeStamps),
      device(userData::data_sys),
      purchases(purchasesNow()) {}

std::string ProgressChange::SinceThen() const {
    JsonWriter change;
    change.Open('{');
    addChanges(change, "stats", stats, userData::data_player_stats);
    addChanges(change, "quests", quests, userData::data_quest);
    addChanges(change, "marks", marks, userData::data_isNews);
    addChanges(change, "timeStamps", timeStamps, userData::data_timeStamps);
    addChanges(change, "device", device, userData::data_sys);
    addChanges(change, "purchases", purchases, purchasesNow());
    change.Close('}');
    const std::string text = change.Take();
    return text == "{}" ? "" : text;
}

void ProgressChange::Make(const std::string& change, bool isOnAnotherSave) {
    const engine::Json json = engine::ReadJson(change);
    forEachPart([&](const char* name, auto& now) {
        using Map = std::decay_t<decltype(now)>;
        const Map former = readPart<Map>(json, name, "former");
        for (const auto& [key, value] : readPart<Map>(json, name, "made")) {
            if (!isOnAnotherSave || isSame(std::as_const(now).Find(key), former.Find(key)))
                now.Set(key, value);
        }
    });
}

void ProgressChange::TakeBack(const std::string& change) {
    const engine::Json json = engine::ReadJson(change);
    forEachPart([&](const char* name, auto& now) {
        using Map = std::decay_t<decltype(now)>;
        takeBack(readPart<Map>(json, name, "made"), readPart<Map>(json, name, "former"), now);
    });
}

}  // namespace orvanthal
