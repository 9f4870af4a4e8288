// The steps of the world around the game: time, the line, the servers and other devices.

#include <algorithm>
#include <cstdlib>
#include <iomanip>
#include <sstream>

#include "Player.h"
#include "StepKind.h"
#include "app/state/states.h"
#include "backend/documents/CloudCall.h"
#include "platform/adverts/AdvertServer.h"
#include "platform/auth/Auth.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/device/Network.h"
#include "platform/documents/DocumentServer.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/input/Input.h"
#include "platform/json/Json.h"
#include "platform/loop/Loop.h"
#include "platform/store/StoreServer.h"
#include "platform/time/WorldTime.h"
#include "player/store/userData.h"

using namespace engine;

namespace {

// A word is tried as JSON first, so true, 12 and 1.5 become a bool, an int64 and a double. Parsing
// without exceptions gives a discarded value for plain words, which fails each test and ends up as
// text. The integer test must precede is_number, which accepts integers too and would turn 12 into
// 12.0.
Value toValue(const std::string& text) {
    const Json json = Json::parse(text, nullptr, false);
    if (json.is_boolean()) return json.get<bool>();
    if (json.is_number_integer()) return json.get<int64_t>();
    if (json.is_number()) return json.get<double>();
    // Lists are split by hand so that items need no quotes: [a,2] gives the text a and the integer
    // 2. Spaces after a comma stay in the item, and a nested list is cut at its inner commas.
    if (text.starts_with('[') && text.ends_with(']')) {
        Value::List list;
        std::istringstream items(text.substr(1, text.size() - 2));
        for (std::string item; std::getline(items, item, ',');) list.push_back(toValue(item));
        return list;
    }
    return text;
}

// "config/live"
DocumentPath toPath(const std::string& text) {
    DocumentPath path;
    std::istringstream steps(text);
    for (std::string step; std::getline(steps, step, '/');) path.push_back(step);
    return path;
}

void pass(const Words& w) { Player::Pass(toNumber(w[1])); }

// Scripts begin on a Tuesday, unless DAY names another date.
std::string firstDay() {
    const char* wanted = std::getenv("DAY");
    return wanted ? wanted : "2027-01-05";
}

// Here "today" means firstDay(), not the date the clock has reached, so "clock today 09:00" after
// several days goes back to the start.
void setClock(const Words& w) {
    const bool isTomorrow = w[1] == "tomorrow";
    const bool isNamed = !isTomorrow && w[1] != "today";
    std::tm parts{};
    std::istringstream in((isNamed ? w[1] : firstDay()) + " " + w[2]);
    in >> std::get_time(&parts, "%Y-%m-%d %H:%M");
    Player::Expect(!in.fail(), "a date looks like 2027-01-31 23:59");
    // The bool adds one day or none. timegm carries an overflow, so 32 January becomes 1 February,
    // and it reads the parts as UTC, which keeps scripts independent of the machine's time zone.
    parts.tm_mday += isTomorrow;
    WorldTime::Set(WorldTime::Point(std::chrono::seconds(timegm(&parts))));
    // The game's own time state may not exist yet; once it does, it has to follow the jump.
    if (orvanthal::states::time) orvanthal::states::time->Sync_time();
}

// Both settings are written on each call, so "on" also ends a delay and "slow" also ends a cut.
void network(const Words& w) {
    Network::SetCut(w[1] == "off");
    Network::SetDelay(w[1] == "slow" ? 3.0f : 0.0f);
}

void serverFails(const Words& w) { ServiceLine::FailNext(w.size() > 2 ? w[2] : "documents", toWhole(w[1])); }

void payment(const Words& w) {
    using enum StoreServer::Payment;
    // Words other than paid and cancelled count as declined.
    StoreServer::SetNextPayment(w[1] == "paid" ? Paid : w[1] == "cancelled" ? Cancelled : Declined);
}

void adverts(const Words& w) { AdvertServer::SetHasAdverts(w[1] == "on"); }

void document(const Words& w) {
    const DocumentWrite change{DocumentWrite::Kind::Merge, toPath(w[1]), {{w[2], toValue(w[3])}}};
    Player::Finish(DocumentServer::Write(change));
}

// Single quotes stand for the double ones of JSON, which a script can't hold.
void mail(const Words& w) {
    // The message stays text, without toValue, and becomes the field w[1] of the user's post
    // document. A user must be signed in, as the path needs the uid.
    std::string text = w[2];
    std::ranges::replace(text, '\'', '"');
    const DocumentWrite change{
        DocumentWrite::Kind::Merge, Path("post", Auth::CurrentUser()->uid), {{w[1], text}}};
    Player::Finish(DocumentServer::Write(change));
}

// The read sits inside the lambda so that each run fetches the document anew. The expected word
// passes through toValue, as in the document step, so both sides are compared as typed values: 5
// is an integer here, not text.
void stored(const Words& w) {
    Player::WaitUntil([&] {
        const Document seen = Player::Finish(DocumentServer::Read(toPath(w[1])));
        const Value* value = seen.fields.Find(w[2]);
        Player::Expect(value != nullptr, "it is missing");
        Player::Expect(*value == toValue(w[3]), "it is \"" + orvanthal::CloudCall::Text(*value) + "\"");
    });
}

void linkAccount(const Words&) {
    const IdentityProviders::Account account{"google.com", "g-1001", "maya.fields@mail.example",
                                             "Maya Fields"};
    Player::Finish(Auth::Link({account.provider, IdentityProviders::Vouch(account), "", ""}));
    // The provider id has to be set before the save, which would otherwise run without it.
    orvanthal::userData::Set_providerId_firebase(account.provider);
    Player::Finish(orvanthal::userData::Save_info_account());
}

void remember(const Words&) { Player::Remember(); }

// A hosted service tells each device what another one has changed; the embedded one only knows its own.
void wake(const Words&) {
    // A merge without fields changes no content; the write itself is the point.
    const DocumentWrite nothing{DocumentWrite::Kind::Merge, Path("session", Auth::CurrentUser()->uid), {}};
    Player::Finish(DocumentServer::Write(nothing));
}

// The back key leaves some windows open.
Words closing() {
    for (const char* cross : {"dialog_input/layout/btns/btn_close", "dialog_login/layout/btn_close"}) {
        if (Player::FindShown(cross)) return {"tap", cross};
    }
    return {"back"};
}

// From the title, or from wherever the player is between battles. Windows also open by themselves there.
void enterLobby(const Words&) {
    // Any of three signs will do: play has begun, the title's start button shows, or the agreement
    // covers the way.
    Player::WaitUntil([] {
        Player::Expect(orvanthal::states::isPlay || Player::FindShown("title/layout/btns/btn_start") ||
                           Player::FindShown("dialog_agreement"),
                       "the game does not begin");
    });
    if (Player::FindShown("dialog_agreement")) Player::Do({"veteran"});
    if (Player::FindShown("title") || !orvanthal::states::isPlay) {
        Player::Do({"tap", "title/layout/btns/btn_start"});
        Player::Do({"gone", "title"});
    }
    Player::Do({"gone", "waiting"});
    // Time passes before each check, the first included, so a window that opens late is still
    // caught.
    for (Player::Pass(2); orvanthal::states::openedWindows.Count() > 0; Player::Pass(2)) {
        const std::string windows = Player::OpenWindows();
        Player::Do(closing());
        Player::Do({"gone", "waiting"});
        // If the list of windows is the same after closing, the step fails here instead of looping
        // forever.
        Player::Expect(Player::OpenWindows() != windows, "the back key closes nothing; " + windows);
    }
    Player::Do({"tap", "hud/btns/btn_lobby"});
}

void focus(const Words& w) {
    // The absence is fed to the input before the game's focus handler runs.
    if (w[1] == "off") Input::FeedAbsence();
    if (Loop::onFocus) Loop::onFocus(w[1] == "on");
}

}  // namespace

// The first word of a pattern names the step, and the handlers' indexes follow the rest: w[1] is
// the first word after the name. Brackets mark an optional word, hence the size check in
// serverFails. The table is static because the returned span only points to it.
std::span<const StepKind> worldSteps() {
    static constexpr StepKind kinds[] = {
        {"pass SECONDS", pass},
        {"clock DAY HOUR", setClock},
        {"network on|off|slow", network},
        {"server-fails COUNT [SERVICE]", serverFails},
        {"payment paid|cancelled|declined", payment},
        {"adverts on|off", adverts},
        {"document PATH FIELD VALUE", document},
        {"mail KEY JSON", mail},
        {"stored PATH FIELD VALUE", stored},
        {"link", linkAccount},
        {"remember", remember},
        {"wake", wake},
        {"lobby", enterLobby},
        {"flow", [](const Words&) {}},  // for tools/trouble
        {"focus on|off", focus},
    };
    return kinds;
}
