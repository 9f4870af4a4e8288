/*
 * Records how the live data in userData differs from a snapshot, as JSON text that can be applied
 * or undone later. The constructor copies the parts, and SinceThen compares them with the live
 * ones. For a changed part it writes "made" with the new values and "former" with the old ones.
 * Make and TakeBack parse that text and run through the live parts with forEachPart. The part
 * names there must match those in SinceThen, because a name that isn't found reads as an empty
 * part.
 */
#include "player/persistence/ProgressChange.h"

#include <algorithm>
#include <string_view>
#include <type_traits>
#include <utility>

#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Null stands for a missing key: two missing ones are the same, a missing and a present one are
// not.
template <class Value>
bool isSame(const Value* a, const Value* b) {
    return a && b ? *a == *b : a == b;
}

// "former" has a key that "made" lacks when it was taken away.
template <class Value, class Key>
void addChanges(JsonWriter& change, std::string_view name, const engine::OrderedMap<Value, Key>& before,
                const engine::OrderedMap<Value, Key>& now) {
    // From {a:1, b:2} to {a:3, c:4}, made is {a:3, c:4} and former is {a:1, b:2}: a was changed, b
    // taken away, c is new.
    engine::OrderedMap<Value, Key> made, former;
    for (const auto& [key, value] : now) {
        const auto* old = before.Find(key);
        if (old && *old == value) continue;
        made.Set(key, value);
        if (old) former.Set(key, *old);
    }
    for (const auto& [key, value] : before) {
        if (!now.Contains(key)) former.Set(key, value);
    }
    // An unchanged part leaves no name behind. SinceThen relies on this to see that nothing
    // changed, and IsOfDevice to tell whether the device part did.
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
        // The key was new with the change, so undoing means erasing it, but not once it holds
        // another value.
        if (current && *current == value && !former.Contains(key)) now.Erase(key);
    }
    for (const auto& [key, value] : former) {
        const auto* current = now.Find(key);
        const auto* mine = made.Find(key);
        // A stat that went from 5 to 8 returns to 5 if it is still 8, and stays if it is 9 by now.
        // For a key that the change took away, mine is null, so it comes back only while it is
        // still missing.
        if (isSame(current, mine)) now.Set(key, value);
    }
}

// What stands in a save once it has the change: what went further there stays. It may have an empty value
// where the other one had none.
template <class Value>
Value joined(const Value& now, const Value& former, const Value& made) {
    // For a change from 5 to 8, a save with 5 gets 8, and one with 8 or 9 keeps its value. So
    // making the same change twice does no harm to a number. The difference is never added: a save
    // with 6 stays at 6.
    return now == former ? made : now;
}

// Of two time stamps the later one; the game itself makes a missing one, of long ago.
std::string joined(const std::string& now, const std::string& former, const std::string& made) {
    // Comparing as text works because the stamps have a fixed width with the year first. A missing
    // stamp comes in as an empty string, which sorts before the others.
    return now == former ? made : std::max(now, made);
}

// Merges by id: with former {1, 2}, made {2, 3} and now {1, 4}, id 1 goes, 3 comes and 4 stays,
// which gives {3, 4}.
std::set<int> joined(std::set<int> now, const std::set<int>& former, const std::set<int>& made) {
    for (const int id : former) {
        if (!made.contains(id)) now.erase(id);
    }
    for (const int id : made) {
        if (!former.contains(id)) now.insert(id);
    }
    return now;
}

// A missing key gives an empty value or 0. When both the save and former lack the key, the two
// compare equal and joined takes the made value.
template <class Map, class Key>
auto valueIn(const Map& map, const Key& key) {
    const auto* value = map.Find(key);
    return value ? *value : std::decay_t<decltype(*value)>{};
}

template <class Map>
Map readPart(const engine::Json& change, std::string_view name, const char* time) {
    Map part;
    // A part that the change doesn't name gives an empty map, so the loops over it do nothing.
    if (const auto found = change.find(name); found != change.end()) JsonReader::Take(found->at(time), part);
    return part;
}

// Lists as parts like the others.
ProgressChange::Purchases purchasesNow() { return {{"festival", userData::data_routine_event}}; }
// The whole list is one value under one key, so it is compared and replaced as a whole, not entry
// by entry.
ProgressChange::Offers offersNow() { return {{"open", userData::conditionShopKeys}}; }
ProgressChange::Letters lettersNow() { return {{"read", userData::data_post}}; }

// Who gets an offer only now has its whole time.
void openOffers(const engine::Json& change) {
    const auto open = [&](const char* time) {
        return valueIn(readPart<ProgressChange::Offers>(change, "offers", time), "open");
    };
    const std::vector<std::string> former = open("former");
    for (const std::string& offer : open("made")) {
        if (std::ranges::count(former, offer) == 0) userData::Add_conditionShopKey(offer);
    }
}

constexpr std::string_view devicePart = "device";  // in no save: it is always this device's own

// Calls `step` with each part of the progress and the name that it has in a change.
template <class Step>
void forEachPart(const Step& step) {
    step("stats", userData::data_player_stats);
    step("quests", userData::data_quest);
    step("research", userData::data_enhance);
    step("marks", userData::data_isNews);
    step("timeStamps", userData::data_timeStamps);
    step(devicePart, userData::data_sys);
    // The lists are wrapped in copies, so what step does to them must be assigned back. Their keys
    // stand on both sides of any change that SinceThen wrote, so neither Make nor TakeBack erases
    // them before At reads them.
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

// The members are copies and not references; otherwise SinceThen would compare the live data with
// itself.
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
    addChanges(change, devicePart, device, userData::data_sys);
    addChanges(change, "purchases", purchases, purchasesNow());
    addChanges(change, "offers", offers, offersNow());
    addChanges(change, "letters", letters, lettersNow());
    change.Close('}');
    const std::string text = change.Take();
    return text == "{}" ? "" : text;
}

void ProgressChange::Make(const std::string& change) {
    const engine::Json json = engine::ReadJson(change);
    forEachPart([&]<class Value, class Key>(std::string_view name, engine::OrderedMap<Value, Key>& now) {
        using Map = engine::OrderedMap<Value, Key>;
        const Map former = readPart<Map>(json, name, "former");
        const Map made = readPart<Map>(json, name, "made");
        // No other copy can have carried the device part further, so its made values are set as
        // they are and its removed keys are erased without a comparison.
        const bool mayHaveMoved = name != devicePart;
        for (const auto& [key, value] : made) {
            now.Set(key, mayHaveMoved ? joined(valueIn(now, key), valueIn(former, key), value) : value);
        }
        for (const auto& [key, value] : former) {
            const auto* current = now.Find(key);
            // A key that the change took away goes only if it still has its former value; a save
            // in which it moved on keeps it.
            if (!made.Contains(key) && (!mayHaveMoved || isSame(current, &value))) now.Erase(key);
        }
    });
    // Comes after forEachPart, which sets conditionShopKeys from a copy that it took before its
    // step ran.
    openOffers(json);
}

void ProgressChange::TakeBack(const std::string& change) {
    const engine::Json json = engine::ReadJson(change);
    forEachPart([&]<class Value, class Key>(std::string_view name, engine::OrderedMap<Value, Key>& now) {
        using Map = engine::OrderedMap<Value, Key>;
        takeBack(readPart<Map>(json, name, "made"), readPart<Map>(json, name, "former"), now);
    });
}

bool ProgressChange::IsOfDevice(const std::string& change) {
    // An empty change is no valid JSON, so it must be ruled out before parsing.
    return !change.empty() && engine::ReadJson(change).contains(devicePart);
}

}  // namespace orvanthal
