#include "player/persistence/prefs.h"

#include <cmath>
#include <deque>
#include <map>

#include "app/tool/compressor.h"
#include "app/tool/tool.h"
#include "platform/base/Log.h"
#include "platform/preferences/Preferences.h"
#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/persistence/PropertyKinds.h"

namespace orvanthal {
namespace {

constexpr std::string_view mark = "com#";

template <class T>
using Map = engine::OrderedMap<T>;
template <class T>
using IdMap = engine::IdMap<T>;
template <class T>
using List = std::vector<T>;
using Text = std::string;
using Kind = PropertyKinds::Kind;

// The tag of each type. Types without one can't be stored.
template <class T>
constexpr std::string_view tagOf;

// ---- The text that is stored for a value

template <class T>
Text toText(const T& value) {
    return JsonWriter::Write(value);
}
Text toText(const Text& value) { return value; }
Text toText(bool value) { return value ? "T" : "F"; }
Text toText(DateTime value) { return tool::DateTimeToStr(value); }

template <class T>
T fromText(const Text& text) {
    return JsonReader::Read<T>(text);
}
template <>
int fromText(const Text& text) {
    return tool::ToInt(text);
}
template <>
float fromText(const Text& text) {
    return std::floor(tool::ToFloat(text) * 100) * 0.01f;
}
template <>
bool fromText(const Text& text) {
    return text == "T";
}
template <>
Text fromText(const Text& text) {
    return text;
}
template <>
DateTime fromText(const Text& text) {
    return tool::StrTimeToDateTime(text);
}
template <>
Map<Record> fromText(const Text& text) {
    static const PropertyKinds kinds{
        {{Kind::Whole, {"id", "grade_id", "level_id"}}, {Kind::Text, {"stat_type", "type"}}},
        {{Kind::Whole, {"buff_type", "buff_amount"}}}};
    Map<Record> records;
    const engine::Json json = engine::ReadJson(text);
    for (const auto& [name, record] : JsonReader::Object(json)) records.Set(name, kinds.Read(record));
    return records;
}
template <>
Map<IdMap<Record>> fromText(const Text& text) {
    static const PropertyKinds kinds{{{Kind::Whole, {"id", "grade_id", "level_id", "part_count"}},
                                      {Kind::Text, {"stat_type", "type", "level_reward_type"}},
                                      {Kind::Flag, {"equipped"}}},
                                     {{Kind::Text, {"buff_type"}}, {Kind::Whole, {"buff_id", "part_slot"}}}};
    return kinds.ReadItems(text);
}

// The stored JSON of a map, whatever its tag.
Text mapText(std::string_view key) { return prefs::Is(key) ? prefs::Load_string(key).at(1) : "{}"; }

// Lists, flags and nested records are left out.
Map<Text> asTexts(const Record& record) {
    Map<Text> texts;
    for (const auto& [name, value] : record) {
        if (const auto* text = std::get_if<Text>(&value)) texts.Set(name, *text);
        if (const auto* whole = std::get_if<int>(&value)) texts.Set(name, tool::StrN(*whole));
        if (const auto* fraction = std::get_if<float>(&value)) texts.Set(name, tool::StrF3(*fraction));
    }
    return texts;
}

}  // namespace

template <class T>
void prefs::Set_data(std::string_view key, std::string_view tag, const T& value) {
    Save_string(key, Text(tag) + "|" + toText(value));
}

template <class T>
std::optional<T> prefs::Get_data(std::string_view key) {
    if (!Is(key)) return {};
    try {
        const List<Text> parts = Load_string(key);
        if (parts.size() > 1 && parts[0] == tagOf<T>) return fromText<T>(parts[1]);
        tool::tshow("$ There is no keys for save pref file : " + parts[0]);
    } catch (const std::exception& error) {
        engine::Log::Error("the preference \"" + Text(key) + "\" is damaged: " + error.what());
    }
    return {};
}

void prefs::Save_string(std::string_view key, std::string_view text) {
    engine::Preferences::Set(key, Packed(text));
}

std::string prefs::Packed(std::string_view text) { return Text(mark) + compressor::CompressString(text); }

std::vector<std::string> prefs::Load_string(std::string_view key) {
    const auto stored = engine::Preferences::Get(key);
    if (!stored) return {};
    Text text = *stored;
    if (text.starts_with(mark)) text = compressor::DecompressString(text.substr(mark.size()));
    List<Text> parts;
    size_t from = 0;
    for (size_t end; (end = text.find('|', from)) != Text::npos; from = end + 1) {
        parts.push_back(text.substr(from, end - from));
    }
    parts.push_back(text.substr(from));
    return parts;
}

bool prefs::Is(std::string_view key) { return engine::Preferences::Has(key); }
void prefs::Del(std::string_view key) { engine::Preferences::Delete(key); }

// ---- Maps with a form of their own

Map<Record> prefs::Get_dicString_dicString_object(std::string_view key) {
    tool::tshow("PREFS KEY : " + Text(key));
    return fromText<Map<Record>>(mapText(key));
}

Map<IdMap<Record>> prefs::Get_dicString_dicInt_dicString_object(std::string_view key) {
    return fromText<Map<IdMap<Record>>>(mapText(key));
}

IdMap<Record> prefs::Get_dicInt_dicString_object(std::string_view key) {
    static const PropertyKinds kinds{
        {{Kind::Whole, {"id", "grade_id", "level_id", "stat_amount"}}, {Kind::Text, {"stat_type"}}},
        {{Kind::Whole, {"buff_type", "buff_amount"}}}};
    tool::tshow("PREFS KEY : " + Text(key));
    IdMap<Record> records;
    const engine::Json json = engine::ReadJson(mapText(key));
    for (const auto& [id, record] : JsonReader::Object(json))
        records.Set(JsonReader::Id(id), kinds.Read(record));
    return records;
}

void prefs::Set_dicInt_dicString_object(std::string_view key, std::string_view tag,
                                        const IdMap<Record>& records) {
    if (records.empty()) return Del(key);
    IdMap<Map<Text>> texts;
    for (const auto& [id, record] : records) texts.Set(id, asTexts(record));
    Set_data(key, tag, texts);
    tool::tshow("SAVE key : " + Text(key));
}

Map<DateTime> prefs::Get_dicString_dateTime(std::string_view key) {
    return fromText<Map<DateTime>>(mapText(key));
}

void prefs::Set_dicString_dateTime(std::string_view key, const Map<DateTime>& moments) {
    if (moments.empty()) return Del(key);
    Set_data(key, "dic_string_string", moments);
}

// A type, and the tag under which it is stored.
#define STORED_AS(tag, ...)                                                                \
    namespace {                                                                            \
    template <>                                                                            \
    constexpr std::string_view tagOf<__VA_ARGS__> = tag;                                   \
    }                                                                                      \
    template void prefs::Set_data(std::string_view, std::string_view, const __VA_ARGS__&); \
    template std::optional<__VA_ARGS__> prefs::Get_data(std::string_view);

STORED_AS("int", int)
STORED_AS("long", int64_t)
STORED_AS("float", float)
STORED_AS("bool", bool)
STORED_AS("datetime", DateTime)
STORED_AS("string", Text)
STORED_AS("list_int", List<int>)
STORED_AS("list_bool", List<bool>)
STORED_AS("list_string", List<Text>)
STORED_AS("list_datetime", List<DateTime>)
STORED_AS("que_string", std::deque<Text>)
STORED_AS("dic_int_int", IdMap<int>)
STORED_AS("dic_int_list_int", IdMap<List<int>>)
STORED_AS("dic_int_dic_string_int", IdMap<Map<int>>)
STORED_AS("dic_int_dic_string_list_int", IdMap<Map<List<int>>>)
STORED_AS("dic_int_dic_string_object", IdMap<Record>)
STORED_AS("dic_int_dic_string_dic_string_int", IdMap<Map<Map<int>>>)
STORED_AS("dic_int_dic_string_dic_string_float", IdMap<Map<Map<float>>>)
STORED_AS("dic_string_int", Map<int>)
STORED_AS("dic_string_float", Map<float>)
STORED_AS("dic_string_string", Map<Text>)
STORED_AS("dic_string_list_int", Map<List<int>>)
STORED_AS("dic_string_list_string", Map<List<Text>>)
STORED_AS("dic_string_dic_int_int", Map<IdMap<int>>)
STORED_AS("dic_string_dic_int_list_int", Map<IdMap<List<int>>>)
STORED_AS("dic_string_dic_string_string", Map<Map<Text>>)
STORED_AS("dic_string_dic_string_object", Map<Record>)
STORED_AS("dic_string_dic_int_dic_string_int", Map<IdMap<Map<int>>>)
STORED_AS("dic_string_dic_int_dic_string_float", Map<IdMap<Map<float>>>)
STORED_AS("dic_string_dic_int_dic_string_string", Map<IdMap<Map<Text>>>)
STORED_AS("dic_string_dic_int_dic_string_object", Map<IdMap<Record>>)
STORED_AS("dic_string_dic_datetime_string", Map<std::map<DateTime, Text>>)

}  // namespace orvanthal
