#include "player/persistence/ProgressChange.h"

#include <type_traits>
#include <utility>

#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

template <class Value>
bool isSame(const Value* a, const Value* b) {
    return a && b ? *a == *b : a == b;
}

// "former" has a key that "made" lacks when it was taken away.
template <class Map>
void addChanges(JsonWriter& change, const char* name, const Map& before, const Map& now) {
    Map made, former;
    for (const auto& [key, value] : now) {
        const auto* old = before.Find(key);
        if (old && *old == value) continue;
        made.Set(key, value);
        if (old) former.Set(key, *old);
    }
    for (const auto& [key, value] : before) {
        if (!now.Contains(key)) former.Set(key, value);
    }
    if (made.empty() && former.empty()) return;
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
        if (current && *current == value && !former.Contains(key)) now.Erase(key);
    }
    for (const auto& [key, value] : former) {
        const auto* current = now.Find(key);
        const auto* mine = made.Find(key);
        if (isSame(current, mine)) now.Set(key, value);
    }
}

template <class Map>
Map readPart(const engine::Json& change, const char* name, const char* time) {
    Map part;
    if (const auto found = change.find(name); found != change.end()) JsonReader::Take(found->at(time), part);
    return part;
}

// Lists as parts like the others.
ProgressChange::Purchases purchasesNow() { return {{"festival", userData::data_routine_event}}; }
ProgressChange::Offers offersNow() { return {{"open", userData::conditionShopKeys}}; }
ProgressChange::Letters lettersNow() { return {{"read", userData::data_post}}; }

// Calls `step` with each part of the progress and the name that it has in a change.
template <class Step>
void forEachPart(const Step& step) {
    step("stats", userData::data_player_stats);
    step("quests", userData::data_quest);
    step("research", userData::data_enhance);
    step("marks", userData::data_isNews);
    step("timeStamps", userData::data_timeStamps);
    step("device", userData::data_sys);
    ProgressChange::Purchases purchases = purchasesNow();
    step("purchases", purchases);
    userData::data_routine_event = purchases.At("festival");
    ProgressChange::Offers offers = offersNow();
    step("offers", offers);
    userData::conditionShopKeys = offers.At("open");
    ProgressChange::Letters letters = lettersNow();
    step("letters", letters);
    userData::data_post = letters.At("read");
}

}  // namespace

ProgressChange::ProgressChange()
    : stats(userData::data_player_stats),
      quests(userData::data_quest),
      research(userData::data_enhance),
      marks(userData::data_isNews),
      timeStamps(userData::data_timeStamps),
      device(userData::data_sys),
      purchases(purchasesNow()),
      offers(offersNow()),
      letters(lettersNow()) {}

std::string ProgressChange::SinceThen() const {
    JsonWriter change;
    change.Open('{');
    addChanges(change, "stats", stats, userData::data_player_stats);
    addChanges(change, "quests", quests, userData::data_quest);
    addChanges(change, "research", research, userData::data_enhance);
    addChanges(change, "marks", marks, userData::data_isNews);
    addChanges(change, "timeStamps", timeStamps, userData::data_timeStamps);
    addChanges(change, "device", device, userData::data_sys);
    addChanges(change, "purchases", purchases, purchasesNow());
    addChanges(change, "offers", offers, offersNow());
    addChanges(change, "letters", letters, lettersNow());
    change.Close('}');
    const std::string text = change.Take();
    return text == "{}" ? "" : text;
}

void ProgressChange::Make(const std::string& change, bool isOnAnotherSave) {
    const engine::Json json = engine::ReadJson(change);
    forEachPart([&](const char* name, auto& now) {
        using Map = std::decay_t<decltype(now)>;
        const Map former = readPart<Map>(json, name, "former");
        const Map made = readPart<Map>(json, name, "made");
        const auto mayChange = [&](const auto& key) {
            return !isOnAnotherSave || isSame(std::as_const(now).Find(key), former.Find(key));
        };
        for (const auto& [key, value] : made) {
            if (mayChange(key)) now.Set(key, value);
        }
        for (const auto& entry : former) {
            if (!made.Contains(entry.first) && mayChange(entry.first)) now.Erase(entry.first);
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
