/*
 * Brings the downloaded files into the game's tables and answers lookups of texts. Each file
 * passes through read, which parses it, hands it to the loaders of its tables and remembers it, so
 * that a repeated start doesn't fill the tables twice. An unreadable file makes read return false
 * and is downloaded once more, while a needed file whose tables break their rules leaves by an
 * exception. The system texts take another way: they come from the packed resources at first use
 * and need no download.
 */
#include "data/json.h"

#include <functional>
#include <map>
#include <optional>

#include "app/windows/Dialog_system.h"
#include "data/battle/json_buffcard.h"
#include "data/battle/json_config.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_skill.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/battle/json_wave.h"
#include "data/items/json_artifact.h"
#include "data/items/json_artifact_set.h"
#include "data/items/json_enhance.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "data/items/json_price_magicstone_slot_upgrade.h"
#include "data/items/json_resource.h"
#include "data/items/json_stat.h"
#include "data/items/json_totem.h"
#include "data/progress/json_pass.h"
#include "data/progress/json_pass_quest.h"
#include "data/progress/json_quest.h"
#include "data/progress/json_rank.h"
#include "data/progress/json_routineEvent.h"
#include "data/progress/json_routineEvent_quest.h"
#include "data/progress/json_tutorial.h"
#include "data/reading/Cells.h"
#include "data/reading/json_downloader.h"
#include "data/shop/json_chain_package.h"
#include "data/shop/json_product.h"
#include "data/shop/json_shop.h"
#include "data/texts/json_language.h"
#include "data/texts/json_notice.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/json/Json.h"
#include "platform/resources/Resources.h"
#include "platform/tasks/Waits.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

void loadTables(const engine::Json& file) {
    json_artifact::Load({"artifact", file});
    json_artifact_set::Load({"artifact_set", file});
    json_totem::Load({"totem", file});
    json_part::Load({"part", file});
    json_unit::Load({"unit", file});
    json_unit_upgrade::Load({"upgrade", file});
    // The four wave sheets share one loader, which gets the type besides the sheet: "boss" is read
    // from "wave_boss". The type is a std::string because two plain character pointers can't be
    // joined with +.
    for (const std::string type : {"infinite", "test", "tiny", "boss"}) {
        json_wave::Load({"wave_" + type, file}, type);
    }
    json_enemy::Load({"enemy", file});
    json_buffcard::Load({"buffcard", file});
    json_quest::Load({"quest", file});
    json_enhance::Load({"enhance", file});
    json_shop::Load({"shop", file});
    json_stat::Load({"stat", file});
    json_tutorial::Load({"tutorial", file});
    json_resource::Load({"resource", file});
    json_magicstone::Load({"magicstone", file});
    json_pass::Load({"pass", file});
    json_pass_quest::Load({"pass_quest", file});
    json_chain_package::Load({"chainpack", file});
    json_routineEvent::Load({"routine_event", file});
    json_rank::Load({"rank", file});
    json_routineEvent_quest::Load({"routine_event_quest", file});
    json_product::Load({"product", file});
    json_price_magicstone_slot_upgrade::Load({"magicstone_slot_upgrade_price", file});
    json_skill::Load({"skill", file});
    json_config::Load({"config", file});
}

void load(const std::string& key, const engine::Json& file) {
    try {
        // The key picks the loader, and a key that matches none of the three loads nothing.
        if (key == "notice") json_notice::Load({"notice", file});
        if (key == "language") json_language::Load({"ui", file});
        if (key == "data") loadTables(file);
    } catch (...) {
        // Once the host has a mended file, the next start must not read the old one.
        json_downloader::Forget(key);
        // A needed file passes its error on. Otherwise the error is only reported and load returns
        // normally, so read marks the file as known and doesn't try the same text again in this
        // run.
        if (json_downloader::IsNeeded(key)) throw;
        engine::Errors::Report("reading the notices", std::current_exception());
    }
}

// The beginning of a text, cut between two letters.
std::string firstLetters(std::string_view text, int count) {
    // Bytes of the form 10xxxxxx continue a UTF-8 letter and aren't counted. The loop stops at the
    // first byte of the letter after the last wanted one: with a count of 2, "aéb" ends at byte 3
    // and gives "aé" whole.
    size_t end = 0;
    for (; end < text.size(); ++end) {
        const bool beginsLetter = (text[end] & 0xC0) != 0x80;
        if (beginsLetter && count-- == 0) break;
    }
    return std::string(text.substr(0, end));
}

// The content of a file; nothing, and the reason in the log, when it is unreadable.
std::optional<engine::Json> parse(const std::string& key, std::string_view text) {
    // A blank text gets its own message in the log instead of a parser error.
    if (text.find_first_not_of(" \t\r\n") == std::string_view::npos) {
        engine::Log::Error("JSON parse skipped. key: " + key + ", reason: empty or null payload");
        return {};
    }
    try {
        engine::Json file = engine::ReadJson(text);
        // Valid JSON isn't enough: the tables are looked up by name, so an array or a bare number
        // is logged and falls through to the empty result.
        if (file.is_object()) return file;
        engine::Log::Error("JSON parse returned null. key: " + key);
    } catch (const engine::Json::exception& error) {
        engine::Log::Error("JSON parse failed. key: " + key + ", error: " + error.what() +
                           ", preview: " + firstLetters(text, 200));
    }
    return {};
}

// Fills the tables of a file; false when it is unreadable. They are filled once: a start that is tried again
// finds them there.
bool read(const std::string& key, std::string_view text) {
    // Lives as long as the app runs, like the static tables it speaks for. It keeps a hash of each
    // file's text rather than the text.
    static std::map<std::string, size_t> known;
    const size_t mark = std::hash<std::string_view>()(text);
    if (const auto found = known.find(key); found != known.end() && found->second == mark) return true;
    const std::optional<engine::Json> file = parse(key, text);
    if (!file) return false;
    load(key, *file);
    // Marked only after load has returned. If load throws, the file isn't taken for one that was
    // read.
    known[key] = mark;
    return true;
}

}  // namespace

engine::Task<ServerResult> json::DownloadAndParse_Async() {
    const auto [result, texts] = co_await json_downloader::DownloadAsync();
    if (result != ServerResult::Success) co_return result;
    // A successful download may still lack a file. These two are demanded before any table is
    // touched; the notices may be absent.
    if (!texts.Contains("language") || !texts.Contains("data")) co_return ServerResult::Error;
    for (const auto& [key, text] : texts) {
        if (!read(key, text)) {
            // A copy may have been cut short on its way or on the device: the host gets a second chance.
            const std::optional<std::string> again = co_await json_downloader::DownloadAgain(key);
            // The second copy is tested for presence before it is used. ParsingJson then reads it
            // and, if that fails too, drops it and tells the player.
            const bool isRead = again && ParsingJson(key, *again);
            // Unreadable notices are passed over and the start goes on with the next file.
            if (!isRead && json_downloader::IsNeeded(key)) co_return ServerResult::Error;
        }
        // Reading a file holds up the thread, so a frame is let through between two files.
        co_await engine::NextFrame();
    }
    co_return ServerResult::Success;
}

bool json::ParsingJson(const std::string& key, std::string_view text) {
    if (read(key, text)) return true;
    json_downloader::Forget(key);
    // The dialog is only for files the game can't start without.
    if (json_downloader::IsNeeded(key)) Dialog_system::Show_error("JDE");
    return false;
}

const std::string& json::strUI(int id) { return json_language::strUI(id); }

const std::string& json::strUI_fixedLanguage(int id, std::string_view code) {
    return json_language::strUI_fixedLanguage(id, code);
}

const std::string& json::strUI_byKey(std::string_view key) {
    static const engine::OrderedMap<TextId> ids{{"atk", text::attack},
                                                {"cool_atk", text::attackSpeed},
                                                {"hp", text::hitPointsShort},
                                                {"gem", text::gems},
                                                {"box", text::boxes},
                                                {"artifact", text::artifact},
                                                {"critical_rate", text::criticalChance},
                                                {"luck", text::luck},
                                                {"move_speed", text::speed},
                                                {"range", text::range}};
    const TextId* id = ids.Find(key);
    // An unknown key gets the empty text and no exception.
    return id ? strUI(*id) : nothing;
}

const std::string& json::strUI_system(int id) {
    const std::string* text = strs_system().At(id).texts.Find(userData::language());
    return text ? *text : nothing;
}

const Table<SystemText>& json::strs_system() {
    // Built by the first call and shared by later ones. If the building throws, the table stays
    // unset and the next call tries again.
    static const Table<SystemText> texts = [] {
        const std::optional<std::string> packed = engine::Resources::Text("_json/language_system");
        if (!packed) throw TableError("the packed texts \"_json/language_system\" are missing");
        const engine::Json file = engine::ReadJson(*packed);
        Table<SystemText> rows("system");
        for (const Cells& cells : Sheet("system", file).RowsWith({"id"})) {
            SystemText* row = rows.Add(cells.Whole("id", 0));
            // This has to leave by an exception, since the next lines use the row without another
            // test.
            if (!row) cells.RefuseRepeated("", cells.Text("id"));
            row->btn_id = cells.Text("btn_id");
            row->texts.Read(cells);
        }
        return rows;
    }();
    return texts;
}

const engine::OrderedMap<std::string>& json::language_code() {
    // Built once from the list of languages, so a language added there appears here too.
    static const engine::OrderedMap<std::string> names = [] {
        engine::OrderedMap<std::string> map;
        for (const Language& language : languages) map.Set(language.code, std::string(language.systemName));
        return map;
    }();
    return names;
}

}  // namespace orvanthal
