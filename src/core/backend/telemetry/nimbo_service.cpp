/*
 * Turns records of what players gain and spend into short text fields, and builds the forms in
 * which they would travel to a log server. The Track_ methods each fill one Record and hand it to
 * Track, whose empty body drops it. Conversion is a path of its own: Get_form takes each record
 * through Get_convertedData, which shortens its names with the code tables, and EncodeLogs packs
 * several results into one Base64 text. The user check and the store purchase build their forms
 * directly and end in Send, which is empty too. The code tables are constant, so no call depends
 * on an earlier one.
 */
#include "backend/telemetry/nimbo_service.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/battle/Stage.h"
#include "data/json.h"
#include "data/shop/json_product.h"
#include "platform/base/Log.h"
#include "platform/base/OrderedMap.h"
#include "platform/codec/Base64.h"
#include "platform/codec/UrlText.h"
#include "platform/device/Device.h"
#include "platform/json/Json.h"
#include "player/persistence/JsonWriter.h"
#include "player/store/userData.h"
#include "player/wallet/Resource_code.h"

namespace orvanthal {
namespace {

using Fields = nimbo_service::Fields;

// The types a record may carry. Get_convertedData only logs one that is not listed here and still
// converts the record.
constexpr std::string_view keys_type[] = {"source", "sink", "purchase", "watch_ad", "SCR", "inapp"};
// Extras are looked up by exactly these names, so an extra under another key never reaches the
// converted record. This array holds the extras with a single text, the next one those with a
// list.
constexpr std::string_view keys_extra_string[] = {"PLV", "SEC", "ACT", "ITM", "FTM", "TTC", "FAT", "TAC",
                                                  "RAR", "FRA", "TRA", "SKU", "CUR", "PRI", "TPR", "TMR"};
constexpr std::string_view keys_extra_list[] = {"FPT", "FMT"};

// Keys must match Stage::map letter for letter. A map without an entry, such as "test", is not
// tracked at all, because Track_stage returns when it finds no code.
const engine::OrderedMap<std::string> stageCodes{{"infinite", "INF"},
                                                 {"challenge_chip", "SPC"},
                                                 {"challenge_magicstone", "SPM"},
                                                 {"challenge_part", "SPP"},
                                                 {"challenge_tower", "SPT"},
                                                 {"challenge_artifact", "SPR"},
                                                 {"boss", "BOS"},
                                                 {"tiny", "MIN"}};

// Codes need not be unique: "battle_result" and "battle_result_more_box" both give "BRT", so a
// code cannot always be turned back into its source.
const engine::OrderedMap<std::string> sourceCodes{{"ad_stamp", "FAS"},
                                                  {"quest", "FQU"},
                                                  {"timecharge_stone_death", "FTC"},
                                                  {"ad_chain", "FAC"},
                                                  {"inventory_merge", "FIF"},
                                                  {"stage_fail", "FSF"},
                                                  {"charge_sweep", "FSS"},
                                                  {"stage_clear", "FSC"},
                                                  {"condition_shop", "FCS"},
                                                  {"part_merge", "FPA"},
                                                  {"sweep", "FSW"},
                                                  {"unlock_map_special", "FUM"},
                                                  {"battle_result_more_box", "BRT"},
                                                  {"magicstone_merge", "FMS"},
                                                  {"tower_gradeup", "FTG"},
                                                  {"season_pass", "FSP"},
                                                  {"post", "FPO"},
                                                  {"zandor_package", "FZP"},
                                                  {"artifact_levelup", "FAL"},
                                                  {"routine_event", "FSE"},
                                                  {"cheat", "FCH"},
                                                  {"magicstone_slot_levelup", "FML"},
                                                  {"coupon", "FCO"},
                                                  {"battle", "FBT"},
                                                  {"shop", "FSH"},
                                                  {"battle_result", "BRT"},
                                                  {"unit_dismantle", "FTW"},
                                                  {"unit_replace", "RPT"},
                                                  {"artifact_replace", "RPR"},
                                                  {"stepup_package", "FST"},
                                                  {"artifact_gradeup", "FAG"},
                                                  {"box_open", "FBX"},
                                                  {"battle_card", "FBC"},
                                                  {"enhance", "FEN"},
                                                  {"charge_stonedeath", "FSD"},
                                                  {"purchase_event", "FPE"},
                                                  {"tower_levelup", "FTL"},
                                                  {"player_levelup", "FPL"},
                                                  {"inventory", "FIN"},
                                                  {"artifact_dismantle", "FAR"}};

// Empty text leaves no field, which lets callers pass optional values without asking first. A "0"
// is text like any other and stays.
void add(Fields& fields, std::string_view name, const std::string& text) {
    if (!text.empty()) fields.emplace_back(name, text);
}

// Puts the bar between texts only: "a", "b" and "c" give "a|b|c", and an empty list gives empty
// text, which add() then leaves out. A text that holds a bar itself could not be told apart from
// two texts.
std::string joined(const std::vector<std::string>& texts) {
    std::string all;
    for (const std::string& text : texts) all += (all.empty() ? "" : "|") + text;
    return all;
}

// Each value goes in as a JSON string, numbers too: a delta of 1 becomes "1". If a name came
// twice, the later text would replace the earlier one.
engine::Json toJson(const Fields& fields) {
    engine::Json json = engine::Json::object();
    for (const auto& [name, text] : fields) json[name] = text;
    return json;
}

// What changed, by the shorter code under which the log knows it. Things with a price of real money or
// diamonds count as purchases.
std::pair<std::string, std::string> codedValue(std::string type, std::string value) {
    // Products are tried before resources, so an id known to both is coded as a product. Only a
    // product can change the type: one with the price type "diamond" or "iap" turns a "source"
    // into a "purchase". A value that neither table knows goes on unchanged.
    if (json_product::HasId(value)) {
        value = json_product::Get_code(value);
        const std::string& price = json_product::Get_price_type(value);
        if (price == "diamond" || price == "iap") type = "purchase";
    } else if (const std::string code = Resource_code::Get_code(value); !code.empty()) {
        value = code;
    }
    return {type, value};
}

}  // namespace

void nimbo_service::Track(const Records& /*records*/) {}

void nimbo_service::Track_stage(const Stage& stage, int seconds) {
    const std::string* code = stageCodes.Find(stage.map);
    // A map without a code ends here quietly, with no record and no error in the log.
    if (!code) return;
    Record record;
    record.Set("type", "SCR");
    record.Set("value", *code);
    record.Set("delta", "1");
    // Clearing a stage moves the player on by one: id 4 gives 4 before and 5 after, counted from 0
    // as in Stage. Challenges carry neither number, while "infinite" does, since it is no
    // challenge.
    if (!stage.isChallenge()) {
        record.Set("before", tool::StrN(stage.id));
        record.Set("after", tool::StrN(stage.id + 1));
    }
    record.Set("from", "FBT");
    // Only an endless battle reports its time; for other maps the seconds are ignored.
    if (stage.isEndless()) record.Set("playtime", tool::StrN(seconds));
    Track({record});
}

void nimbo_service::Track_ad(const std::string& code, const std::string& from) {
    Record record;
    record.Set("type", "watch_ad");
    record.Set("value", code);
    // One record stands for one ad, so the delta is fixed.
    record.Set("delta", "1");
    record.Set("from", from);
    Track({record});
}

void nimbo_service::Track_purchase(const std::string& code, int amount, const std::string& from, int before,
                                   int after, std::string extra, int step) {
    // A step above 0 replaces the caller's extra instead of joining it: step 3 gives {"STEP":3}.
    // With 0 or less the extra goes through as it came. The parameter is taken by value so that it
    // can be overwritten here.
    if (step > 0) extra = engine::Json{{"STEP", step}}.dump();
    Record record;
    record.Set("type", "purchase");
    record.Set("value", code);
    record.Set("delta", tool::StrN(amount));
    record.Set("from", from);
    record.Set("before", tool::StrN(before));
    record.Set("after", tool::StrN(after));
    record.Set("extra_data", extra);
    Track({record});
}

void nimbo_service::Track_purchase_inapp(const std::string& value, const Record& data) {
    // The whole data record is written out as one JSON text first, so that it fits into a single
    // field of the outer record.
    JsonWriter json;
    json.Add(data);
    Record record;
    record.Set("type", "inapp");
    record.Set("value", value);
    record.Set("extraData", json.Take());
    Track({record});
}

Fields nimbo_service::Get_convertedData(const Record& record) {
    // Checks the type as the caller gave it, before codedValue may turn it into "purchase". An
    // unknown type is only reported; the conversion goes on with it.
    if (const std::string type = record.Text("type");
        std::ranges::find(keys_type, type) == std::end(keys_type)) {
        engine::Log::Error("||||||||||||||||||INVALID TYPE : " + type);
    }
    // Type and value are coded together because the value can decide the type. This has to come
    // before the first add(), or the fields would carry the uncoded pair.
    const auto [type, value] = codedValue(record.Text("type"), record.Text("value"));
    Fields fields;
    add(fields, "type", type);
    add(fields, "value", value);
    add(fields, "delta", record.Text("delta"));
    add(fields, "before", record.Text("before"));
    add(fields, "after", record.Text("after"));
    // Asks first because Get_sourceCode logs an error for any source it does not know, and a
    // record without a source is no error.
    if (record.Has("source")) add(fields, "source", Get_sourceCode(record.Text("source")));
    // Extras are gathered apart and travel as one JSON text in a single field: a level of 12 under
    // "PLV" gives {"PLV":"12"}.
    Fields extras;
    for (const std::string_view key : keys_extra_string) Get_convertedStringExtraData(extras, record, key);
    for (const std::string_view key : keys_extra_list) Get_convertedListExtraData(extras, record, key);
    // The test has to be on the list itself. An empty object is written as "{}", which is not
    // empty text, so add() alone would still send the field.
    if (!extras.empty()) add(fields, "extra_item", toJson(extras).dump());
    return fields;
}

void nimbo_service::Get_convertedStringExtraData(Fields& extras, const Record& record, std::string_view key) {
    add(extras, key, record.Text(key));
}

void nimbo_service::Get_convertedListExtraData(Fields& extras, const Record& record, std::string_view key) {
    add(extras, key, joined(record.List(key)));
}

std::string nimbo_service::Get_sourceCode(std::string_view source) {
    if (const std::string* code = sourceCodes.Find(source)) return *code;
    // The error names the source as it came. The empty result makes Get_convertedData leave out
    // the field, while the rest of the record is kept.
    engine::Log::Error("||||||||||||||||||+++ NO FROM DATA : " + std::string(source));
    return "";
}

// Wraps the records in their given order, as {"logs":[{…},{…}]}, and encodes the whole text at
// once. No records give an empty array, not an empty text.
std::string nimbo_service::EncodeLogs(const std::vector<Fields>& records) {
    engine::Json logs = engine::Json::array();
    for (const Fields& fields : records) logs.push_back(toJson(fields));
    return Base64Encoding(engine::Json{{"logs", logs}}.dump());
}

std::string nimbo_service::Base64Encoding(std::string_view text) { return engine::Base64::Encode(text); }

Fields nimbo_service::Get_form(const Records& records) {
    std::vector<Fields> converted;
    for (const Record& record : records) converted.push_back(Get_convertedData(record));
    // Only exactly one record goes as plain fields. None at all takes the packed way like two or
    // more, so "logs_b64" is then present and holds an empty array.
    if (converted.size() == 1) return converted.front();
    return {{"logs_b64", EncodeLogs(converted)}};
}

void nimbo_service::NBUserCheck_legacy() {
    using engine::Device;
    // The same id serves as "network_uid" and "platform_uid" below; it is read once so that both
    // are sure to agree.
    const std::string uid = userData::uid_firebase();
    // Model and system names are free text that may hold spaces or signs with a meaning in a form,
    // so they are escaped. Memory is a number and has to become text, as Fields holds nothing
    // else.
    Send({{"version", Device::AppVersion()},
          {"device_uid", Device::UniqueId()},
          {"locale", json::language_code().At(v::system_language())},
          {"extra1", engine::UrlText::Escaped(Device::Model())},
          {"extra2", engine::UrlText::Escaped(Device::System())},
          {"extra3", std::to_string(Device::MemoryMegabytes())},
          {"network_uid", uid},
          {"platform_uid", uid},
          {"provider", "googleplay"},
          {"network_type", "google"},
          {"platform_type", "Google"}},
         "user");
}

void nimbo_service::NBInappPurchase(const std::string& receipt) {
    tool::tshow("NBInappPurchase : " + std::to_string(receipt.size()) +
                " bytes");  // never the receipt itself
    // Base64 keeps the quotes and braces a receipt may hold from mixing with the form. The device
    // and network ids are the same two that NBUserCheck_legacy gives, so both forms point to one
    // player.
    Send({{"device_uid", engine::Device::UniqueId()},
          {"receipt", Base64Encoding(receipt)},
          {"network_uid", userData::uid_firebase()}},
         "purchase");
}

void nimbo_service::Send(const Fields& /*form*/, std::string_view /*type*/) {}

}  // namespace orvanthal
