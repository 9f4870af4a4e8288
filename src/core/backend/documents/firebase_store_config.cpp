#include "backend/documents/firebase_store_config.h"

#include <charconv>
#include <cmath>
#include <functional>
#include <stdexcept>

#include "app/config/configs.h"
#include "backend/documents/CloudCall.h"
#include "platform/base/Log.h"
#include "platform/documents/Documents.h"

namespace orvanthal {
namespace {

using engine::Value;

double number(const Value& value) {
    if (const auto* whole = value.As<int64_t>()) return static_cast<double>(*whole);
    if (const auto* fraction = value.As<double>()) return *fraction;
    // Whoever edits the document by hand may leave the quotes.
    if (const auto* text = value.As<std::string>()) {
        double parsed = 0;
        const char* end = text->data() + text->size();
        const auto read = std::from_chars(text->data(), end, parsed);
        if (read.ec == std::errc() && read.ptr == end) return parsed;
    }
    throw std::runtime_error("a number was expected");
}

int wholeNumber(const Value& value) {
    const double rounded = std::nearbyint(number(value));
    if (!(std::abs(rounded) < 2147483648.0)) throw std::runtime_error("a number is too large");
    return static_cast<int>(rounded);
}

template <class Kind>
const Kind& exactly(const Value& value) {
    if (const Kind* content = value.As<Kind>()) return *content;
    throw std::runtime_error("a value has the wrong kind");
}

std::string joined(const Value& value) {
    std::string all;
    const auto* list = value.As<Value::List>();
    if (!list) return all;
    for (const Value& entry : *list) {
        if (!all.empty()) all += ',';
        all += CloudCall::Text(entry);
    }
    return all;
}

using Setter = std::function<void(const Value&)>;

Setter whole(int& target, int offset) {
    return [&target, offset](const Value& value) { target = wholeNumber(value) + offset; };
}
Setter fraction(float& target) {
    return [&target](const Value& value) { target = static_cast<float>(number(value)); };
}
Setter flag(bool& target) {
    return [&target](const Value& value) { target = exactly<bool>(value); };
}
Setter text(std::string& target) {
    return [&target](const Value& value) { target = exactly<std::string>(value); };
}

const engine::OrderedMap<Setter>& setters() {
    // The document counts the stages, the game their ids from 0.
    static const engine::OrderedMap<Setter> all{
        {"STAGE_BOSS_MAX", whole(configs::STAGE_ID_BOSS_MAX, -1)},
        {"STAGE_MINI_MAX", whole(configs::STAGE_ID_TINY_MAX, -1)},
        {"IS_NOTICE", flag(configs::IS_NOTICE)},
        {"IS_BREAKTIME", flag(configs::IS_BREAKTIME)},
        {"IS_KICK_USERS_ALL", flag(configs::IS_KICK_USERS_ALL)},
        {"VERSION_MIN", fraction(configs::VERSION_MIN)},
        {"VERSION_COUPON", fraction(configs::VERSION_COUPON)},
        {"UPLOAD_DELAY_SEC", fraction(configs::UPLOAD_DELAY_SEC)},
        {"URL_PRIVACY_EN", text(configs::URL_PRIVACY_EN)},
        {"URL_PRIVACY_KR", text(configs::URL_PRIVACY_KR)},
        {"URL_TERM_EN", text(configs::URL_TERM_EN)},
        {"URL_TERM_KR", text(configs::URL_TERM_KR)},
        {"URL_SHEET", text(configs::URL_SHEET)},
        {"URL_EMAIL", text(configs::URL_EMAIL)},
        {"USER_SERVER_FREE", [](const Value& value) { configs::USER_SERVER_FREE = joined(value); }},
    };
    return all;
}

}  // namespace

engine::Task<ServerResult> firebase_store_config::Get_configsAll(std::string type) {
    try {
        const engine::Document document = co_await engine::Documents::Get(engine::Path("config", type));
        if (!document.exists) {
            engine::Log::Warning("[config] No " + type + ".");
            co_return ServerResult::NoData;
        }
        for (const auto& [name, value] : document.fields) {
            if (const Setter* set = setters().Find(name)) {
                (*set)(value);
            } else {
                engine::Log::Info("<color=yellow>Error : " + name + " | " + CloudCall::Text(value) +
                                  "</color>");
            }
        }
        co_return ServerResult::Success;
    } catch (const std::exception& error) {
        engine::Log::Error("[config] 데이터를 불러오는 중 오류 발생: " + std::string(error.what()));
        if (dynamic_cast<const engine::DocumentError*>(&error)) throw;
        co_return ServerResult::Error;
    }
}

engine::Task<firebase_store_config::Flag> firebase_store_config::Get_config(std::string type,
                                                                            std::string key) {
    CloudCall::Count();
    try {
        const engine::Document document = co_await engine::Documents::Get(engine::Path("config", type));
        const Value* value = document.fields.Find(key);
        if (!value) {
            engine::Log::Warning(
                "[config] " + type +
                (document.exists ? " 문서에 '" + key + "' 필드가 없음" : " 문서가 존재하지 않음"));
            co_return Flag{ServerResult::NoData, false};
        }
        const bool* isOn = value->As<bool>();
        co_return isOn ? Flag{ServerResult::Success, *isOn} : Flag{ServerResult::Fail, false};
    } catch (const std::exception& error) {
        engine::Log::Error("[config] 필드 " + key + " 불러오기 실패: " + error.what());
        co_return Flag{ServerResult::Fail, false};
    }
}

}  // namespace orvanthal
