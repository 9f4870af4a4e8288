#include "progress/rewards/OrderNote.h"

#include <algorithm>
#include <iterator>

namespace orvanthal {
namespace {

// Lists are noted by their places: {"0": …, "1": …}.
Record written(const Reward_records& rewards) {
    Record list;
    for (const Reward_record& reward : rewards) list.Set(std::to_string(list.size()), reward);
    return list;
}

Reward_records readRewards(const Record& list) {
    Reward_records rewards;
    for (const auto& entry : list) rewards.push_back(list.Nested(entry.first));
    return rewards;
}

Record written(const Payment::Prices& prices) {
    Record list;
    for (const auto& [resource, price] : prices) list.Set(resource, price);
    return list;
}

Payment::Prices readPrices(const Record& list) {
    Payment::Prices prices;
    for (const auto& entry : list) prices.Set(entry.first, list.Int(entry.first));
    return prices;
}

Record written(const userData::Items& items) {
    Record list;
    for (const auto& [uniqueId, item] : items) list.Set(std::to_string(uniqueId), item);
    return list;
}

userData::Items readItems(const Record& list) {
    userData::Items items;
    for (const auto& entry : list) items.Set(std::stoi(entry.first), list.Nested(entry.first));
    return items;
}

}  // namespace

OrderNote OrderNote::Of(const Claim& claim) {
    OrderNote note;
    note.source = claim.source;
    std::ranges::partition_copy(claim.rewards, std::back_inserter(note.resources),
                                std::back_inserter(note.items), IsResourceReward);
    note.prices = claim.price.prices;
    note.receipt = claim.price.receipt;
    note.isEarned = claim.isEarned;
    note.map = claim.map;
    note.result = claim.result;
    note.rise = claim.rise;
    return note;
}

Record OrderNote::Write() const {
    Record record;
    record.Set("number", number);
    record.Set("former", former);
    record.Set("source", source);
    record.Set("items", written(items));
    record.Set("resources", written(resources));
    record.Set("prices", written(prices));
    if (!receipt.empty()) record.Set("receipt", receipt);
    record.Set("earned", isEarned);
    if (!map.empty()) record.Set("map", map);
    if (!result.empty()) record.Set("result", result);
    if (HasRise()) {
        record.Set("kind", rise.category);
        record.Set("id", rise.uniqueId);
        record.Set("stat", rise.stat);
        record.Set("value", rise.value);
    }
    if (spent) {
        record.Set("category", spent->category);
        record.Set("spent", written(spent->items));
    }
    if (!marks.empty()) record.Set("marks", marks);
    return record;
}

OrderNote OrderNote::Read(const Record& record) {
    OrderNote note;
    note.number = record.Int("number");
    note.former = record.Int("former");
    note.source = record.Text("source");
    note.items = readRewards(record.Nested("items"));
    note.resources = readRewards(record.Nested("resources"));
    note.prices = readPrices(record.Nested("prices"));
    note.receipt = record.Text("receipt");
    note.isEarned = record.Bool("earned");
    note.map = record.Text("map");
    note.result = record.Text("result");
    note.rise = {record.Text("kind"), record.Int("id"), record.Text("stat"), record.Int("value")};
    if (record.Has("spent")) note.spent = {record.Text("category"), readItems(record.Nested("spent"))};
    note.marks = record.Text("marks");
    return note;
}

}  // namespace orvanthal
