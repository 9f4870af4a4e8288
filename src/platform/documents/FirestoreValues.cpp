#include "platform/documents/FirestoreValues.h"

#include <cmath>
#include <cstdio>
#include <stdexcept>

#include "platform/documents/Documents.h"
#include "platform/json/Json.h"

namespace engine {
namespace {

[[noreturn]] void refuse(const char* why) { throw DocumentError(DocumentError::Reason::Failed, why); }

}  // namespace

Json FirestoreValues::ToJson(const Value& value) {
    if (const auto* flag = value.As<bool>()) return {{"booleanValue", *flag}};
    if (const auto* whole = value.As<int64_t>()) return {{"integerValue", std::to_string(*whole)}};
    if (const auto* text = value.As<std::string>()) return {{"stringValue", *text}};
    if (const auto* time = value.As<Timestamp>()) return {{"timestampValue", ToText(*time)}};
    if (const auto* map = value.As<Value::Map>()) return {{"mapValue", {{"fields", ToJson(*map)}}}};
    if (const auto* number = value.As<double>()) {
        if (!std::isfinite(*number)) refuse("a document holds finite numbers only");
        return {{"doubleValue", *number}};
    }
    if (const auto* list = value.As<Value::List>()) {
        Json items = Json::array();
        for (const Value& item : *list) items.push_back(ToJson(item));
        return {{"arrayValue", {{"values", std::move(items)}}}};
    }
    if (value.As<Value::Null>()) return {{"nullValue", nullptr}};
    refuse("only a whole field can be deleted or take the server's time");
}

Json FirestoreValues::ToJson(const Fields& fields) {
    Json json = Json::object();
    for (const auto& [name, value] : fields) json[name] = ToJson(value);
    return json;
}

Value FirestoreValues::ToValue(const Json& json) {
    if (json.empty()) return {};
    const std::string& kind = json.begin().key();
    const Json& content = json.begin().value();
    if (kind == "booleanValue") return content.get<bool>();
    if (kind == "integerValue") return int64_t{std::stoll(content.get<std::string>())};
    if (kind == "doubleValue" && content.is_number()) return content.get<double>();
    if (kind == "stringValue") return content.get<std::string>();
    if (kind == "timestampValue") return ToTime(content);
    if (kind == "mapValue") return ToFields(content.value("fields", Json::object()));
    if (kind != "arrayValue") return {};
    Value::List list;
    for (const Json& item : content.value("values", Json::array())) list.push_back(ToValue(item));
    return list;
}

Fields FirestoreValues::ToFields(const Json& json) {
    Fields fields;
    for (const auto& [name, value] : json.items()) fields.Set(name, ToValue(value));
    return fields;
}

std::string FirestoreValues::ToText(Timestamp time) {
    const std::chrono::sys_seconds moment{std::chrono::seconds(time.seconds)};
    const auto midnight = std::chrono::floor<std::chrono::days>(moment);
    const std::chrono::year_month_day day(midnight);
    const std::chrono::hh_mm_ss clock(moment - midnight);
    char text[64];
    std::snprintf(text, sizeof text, "%04d-%02u-%02uT%02d:%02d:%02d.%09dZ", int{day.year()},
                  unsigned{day.month()}, unsigned{day.day()}, static_cast<int>(clock.hours().count()),
                  static_cast<int>(clock.minutes().count()), static_cast<int>(clock.seconds().count()),
                  time.nanoseconds);
    return text;
}

Timestamp FirestoreValues::ToTime(const std::string& text) {
    int year = 0, hours = 0, minutes = 0, seconds = 0, end = 0;
    unsigned month = 0, day = 0;
    if (std::sscanf(text.c_str(), "%d-%u-%uT%d:%d:%d%n", &year, &month, &day, &hours, &minutes, &seconds,
                    &end) != 6) {
        throw std::invalid_argument("\"" + text + "\" is no time");
    }
    const std::chrono::sys_days midnight =
        std::chrono::year{year} / static_cast<int>(month) / static_cast<int>(day);
    std::string fraction = text[end] == '.' ? text.substr(end + 1, text.find('Z') - end - 1) : "";
    fraction.resize(9, '0');
    return {std::chrono::seconds(midnight.time_since_epoch()).count() + hours * 3600 + minutes * 60 + seconds,
            std::stoi(fraction)};
}

}  // namespace engine
