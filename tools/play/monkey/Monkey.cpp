/*
 * Plays the game at random and writes each step into a script, so that the same course can be
 * played again. Live plays one life: it sets the clock, prepares the account and calls Act until
 * its time is up or the game quits, then often ends with a kill. Act draws one action, and nearly
 * all of them reach the game through Do, which writes the step before it plays it. The diary
 * carries time, date, press counts and a full device from one life to the next, while the state of
 * the network belongs to the single Monkey.
 */
#include "Monkey.h"

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <functional>

#include "../Finger.h"
#include "../Lives.h"
#include "../Player.h"
#include "../Sight.h"
#include "app/state/states.h"
#include "battle/Battle.h"
#include "platform/auth/Auth.h"
#include "platform/drawing/Display.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "platform/time/Clock.h"
#include "platform/time/WorldTime.h"
#include "platform/ui/InputField.h"
#include "platform/ui/PointerArea.h"

using namespace engine;

namespace {

constexpr unsigned hangSeconds = 300;  // real ones, that no step takes

const std::vector<std::string> fullDevice{"No space left on device", "NOT WRITTEN"};

std::string whole(float number) { return std::to_string(static_cast<int>(number)); }

// Cuts off after one digit, so 2.37 becomes "2.3". It needs a number that isn't negative, as the
// sign would also turn up behind the point; the callers here pass at least 0.1.
std::string tenths(float number) {
    const int rounded = static_cast<int>(number * 10);
    return std::to_string(rounded / 10) + "." + std::to_string(rounded % 10);
}

// Splits a time into the two words of the "clock" step, in UTC. Seconds are dropped: 90 gives the
// hour "00:01".
std::vector<std::string> dateWords(int64_t seconds) {
    const std::time_t time = seconds;
    std::tm parts{};
    gmtime_r(&time, &parts);
    char day[16], hour[16];
    std::strftime(day, sizeof day, "%Y-%m-%d", &parts);
    std::strftime(hour, sizeof hour, "%H:%M", &parts);
    return {day, hour};
}

std::string lineOf(const std::vector<std::string>& step) {
    std::string line;
    for (const std::string& word : step) {
        // A word that is empty or has a space, a tab or a # is put in quotes. Otherwise it would
        // vanish, fall apart or begin a comment when the script is read.
        const bool isPlain = !word.empty() && word.find_first_of(" #\t") == std::string::npos;
        line += (line.empty() ? "" : " ") + (isPlain ? word : "\"" + word + "\"");
    }
    return line;
}

}  // namespace

Monkey::Monkey(std::filesystem::path newScript, uint32_t seed, Diary& newDiary, Device newDevice)
    : script(std::move(newScript)), chance(seed), diary(newDiary), device(newDevice) {}

// The file is opened and closed for each line, so the line has left this process before the step
// is played, and a crash leaves its cause at the end of the script. The count of lines serves the
// message of a failure in Live.
void Monkey::Write(const std::filesystem::path& script, Diary& diary, const Words& step,
                   const std::string& comment) {
    std::ofstream(script, std::ios::app) << lineOf(step) << (comment.empty() ? "" : "  # " + comment) << "\n";
    ++diary.line;
}

void Monkey::Do(const Words& step, const std::string& comment) {
    Write(script, diary, step, comment);
    ++diary.steps;
    // Each step sets the alarm anew, which replaces the one still pending. Only a single step that
    // hangs this long lets it go off.
    alarm(hangSeconds);
    const auto before = WorldTime::Now();
    Player::Do(step);
    // Measured on the world's clock, which steps can move. A "clock" step that jumps a day ahead
    // gives about 86400 seconds and is left out, while a "pass" of 15 is added.
    const std::chrono::duration<float> passed = WorldTime::Now() - before;
    // The clock may have been set.
    if (passed.count() > 0 && passed.count() < 1000) diary.seconds += passed.count();
    // Adds only the battles begun since the last step: with 3 before and 4 now, that is 1.
    diary.battles += orvanthal::Battle::number - std::exchange(battlesBefore, orvanthal::Battle::number);
    diary.date =
        std::chrono::duration_cast<std::chrono::seconds>(WorldTime::Now().time_since_epoch()).count();
}

// Plays from the start of the game to its end and returns false only if something threw. The
// length is drawn in seconds of the diary: 5 to 50 in seven of ten lives, 50 to 300 in the others.
bool Monkey::Live() {
    // Most lives end early: the start and the first screens are where a kill may hurt.
    const float end = diary.seconds + (Happens(0.7f) ? 5 + 45 * Share() : 50 + 250 * Share());
    try {
        // Moves on from the date the last life ended with. At least 60 seconds are added because
        // dateWords drops the seconds: 20 seconds after 12:00:30 would give "12:00" and set the
        // clock back.
        const Words date = dateWords(diary.date + Whole(60, Happens(0.1f) ? 200000 : 2000));
        Do({"clock", date[0], date[1]});
        Do({"watch", "belongings"});
        Do({"foresee", "TIME STAMP. FINISH"});  // an ordinary end of a package
        // A device that an earlier life left full is filled again for this one, and its errors
        // have to be foreseen anew.
        if (diary.isDeviceFull) MakeTrouble({"device", "full"}, fullDevice);
        if (diary.isAdvanced && diary.lives == 0) BecomeAdvanced();
        if (device == Device::New) OpenAccount();
        if (Happens(0.25f)) MakeTrouble();  // while the game still loads
        while (diary.seconds < end && !Loop::IsQuitting()) Act();
    } catch (const std::exception& problem) {
        // The line is that of the step written last, which is the one that failed if a step threw.
        std::printf("%s:%d: %s\n", script.c_str(), diary.line, problem.what());
        Player::SavePicture("failed");
        return false;
    }
    // No step follows to set the alarm anew, so the pending one has to be called off.
    alarm(0);
    ++diary.lives;
    if (Loop::IsQuitting() || Happens(0.1f)) return true;
    ++diary.kills;
    // Written without Do, since the kill is carried out by Lives and not played as a step.
    Write(script, diary, {"kill"});
    Lives::Kill();
    return true;
}

// Late in the game, with something of everything.
void Monkey::BecomeAdvanced() {
    Do({"veteran"});
    const int stage = Happens(0.1f) ? 150 : Whole(5, 150);  // of 150
    Do({"has", "cleared", "tiny", std::to_string(stage)});
    // One boss stage for every ten others: stage 87 goes with 8.
    Do({"has", "cleared", "boss", std::to_string(stage / 10)});
    Do({"has", "level", std::to_string(Whole(5, 60))});
    const std::vector<std::string> currencies{"gem",          "diamond",      "stone_death", "sweep",
                                              "stone_unique", "stone_spirit", "magicscroll", "element_ice",
                                              "bone",         "wood",         "metal",       "stone_energy"};
    for (const std::string& key : currencies)
        Do({"has", "wallet", key, std::to_string(Happens(0.3f) ? Whole(0, 20) : Whole(1000, 90000))});
    std::vector<int> towers{0,  1,  2,  3,  4,  5,  6,  7,  8,  9,  10, 11, 12, 13,
                            14, 16, 17, 18, 19, 20, 23, 24, 25, 26, 28, 29, 30, 33};
    // After the shuffle the first six towers are given to the player and the first five of those
    // make the deck, so the deck holds only towers that the player has.
    std::ranges::shuffle(towers, chance);
    for (const std::string kind : {"tower", "part", "artifact", "magicstone"}) {
        for (int i = 0; i < 6; ++i) {
            const int row = kind == "tower" ? towers[static_cast<size_t>(i)] : Whole(0, 23);
            Do({"has", "many", std::to_string(Whole(1, 5)), kind, std::to_string(row),
                std::to_string(Whole(0, 4))});
        }
    }
    Words deck{"has", "deck"};
    for (size_t i = 0; i < 5; ++i) deck.push_back(std::to_string(towers[i]));
    Do(deck);
    if (Happens(0.5f)) Do({"link"});
}

// As a guest who has the account of "link" on another device.
void Monkey::OpenAccount() {
    // A fixed course, not a random one. It waits for the title and for "waiting" to be gone before
    // it taps the start button.
    Do({"veteran"});
    Do({"sign-in", "google"});
    Do({"tap", "accounts/layout/list/account_0"});
    Do({"tap", "dialog_notice/layout/btns/btn_ok"});
    Do({"wait", "title"});
    Do({"gone", "waiting"});
    Do({"tap", "title/layout/btns/btn_start"});
    Do({"earn", "tower", "2"});
}

// Pages of the store and the like lie over everything of the game.
bool Monkey::IsServicePageOpen() {
    const Node* pages = Scene::Find("service_pages");
    return pages && pages->ChildCount() > 0;
}

// True only where GiveWay can work: on the own device, after its first life, in play, with a
// linked account and nothing lying on top. An open "dialog_notice" rules it out because GiveWay
// waits for that very dialog and would take the old one for the new.
bool Monkey::MayBeVisited() const {
    const auto& user = Auth::CurrentUser();
    const auto isLinked = [](const AuthProvider& provider) { return provider.displayName == "Maya Fields"; };
    return device == Device::Own && diary.lives > 0 && orvanthal::states::isPlay && !IsServicePageOpen() &&
           user && std::ranges::any_of(user->providers, isLinked) && !Player::FindShown("dialog_notice") &&
           !Player::FindShown("dialog_system");
}

// Another device opens the account. This one says so, and ends.
void Monkey::GiveWay() {
    // The network has to work again, or the news of the other device might not arrive.
    EndTrouble();
    ++diary.visits;
    Write(script, diary, {"rest"});
    Lives::Rest();
    Do({"wake"});
    Do({"wait", "dialog_notice"});
    Do({"pass", "2"});
    if (IsServicePageOpen()) Do({"back"});  // the store's, of a purchase that had begun
    Do({"gone", "waiting"});
    // Rewards that were on their way when the device fell asleep may come now, and lie over the notice.
    // So does the message that a change was refused just before.
    const std::string ok = "/layout/btns/btn_ok";
    const std::string message = "dialog_system" + ok;
    const std::string notice = "dialog_notice" + ok;
    // Goes back until the notice can be reached or the message shows, at most ten times, so that a
    // screen that never clears can't hold it forever.
    for (int rewards = 0; rewards < 10 && !Player::FindShown(message); ++rewards) {
        const Node* button = Player::FindShown(notice);
        if (button && Sight::IsWithinReach(*button)) break;
        Do({"back"});
        Do({"pass", "1"});
    }
    Do({"tap", Player::FindShown(message) ? message : notice});
    // Act returns right after this without looking for a way on, and the loop in Live ends because
    // the game is quitting.
    Do({"quits"});
}

// Only the end of a battle shows that it has one.
void Monkey::SeeBattleOut() {
    constexpr float longest = 600;
    const float end = diary.seconds + longest;
    // A clock slower than 1 is taken as a battle that stands still, for which waiting would be no
    // use. The limit of 600 seconds, about 40 steps of 15, ends the wait for a battle that doesn't
    // finish.
    const auto goesOn = [] {
        return orvanthal::Battle::isStartedWave && !orvanthal::Battle::isFinish && Clock::Scale() >= 1;
    };
    while (goesOn() && diary.seconds < end) Do({"pass", "15"});
}

// The chances are drawn one after the other, so each holds only for what the ones before let
// through. Without trouble or a visit, "back" comes in 0.96 × 0.06, about 5.8 percent of the
// calls. Pressing something is what remains when no other draw hits and no input field has the
// focus.
void Monkey::Act() {
    if ((isLineBad || diary.isDeviceFull) && Happens(0.1f)) {
        EndTrouble();
    } else if (Happens(0.04f)) {
        MakeTrouble();
    } else if (Happens(0.01f) && MayBeVisited()) {
        return GiveWay();
    } else if (Happens(0.06f)) {
        Do({"back"});
    } else if (Happens(0.05f)) {
        SeeBattleOut();
    } else if (Happens(0.05f)) {
        PokeAnywhere();
    } else if (Happens(0.12f)) {
        DragSomething();
    } else if (Happens(0.05f)) {
        Mash();
    } else if (Happens(0.08f)) {
        LookFurtherDown();
    } else if (Happens(0.05f)) {
        Do({"picture", "seen"});
    } else if (InputField::Focused()) {
        Type();
    } else {
        PressSomething();
    }
    // Half the waits are 0.2, 42.5 percent up to 2 and 7.5 percent up to 20 seconds. In four of
    // ten calls no time is passed at all.
    const float wait = Happens(0.5f) ? 0.2f : Happens(0.85f) ? 2 * Share() : 20 * Share();
    if (Happens(0.6f)) Do({"pass", tenths(wait + 0.1f)});
    LookForWayOn();
}

// What it has pressed least draws it most, and a battle draws it always.
Node* Monkey::ChooseThing() {
    std::vector<Node*> things = Sight::Things();
    std::vector<float> draws;
    for (const Node* thing : things) {
        const bool isOfBattle =
            thing->Find<PointerArea>() || thing->Name() == "btn_battle" || thing->Name() == "btn_map";
        // A thing never pressed weighs 1, one pressed once 0.5 and one pressed four times 0.2.
        // Things of a battle keep 0.5 however often they were pressed.
        draws.push_back(isOfBattle ? 0.5f : 1.0f / static_cast<float>(1 + PressesOf(*thing)));
    }
    // Whatever is out of reach is taken out of both lists, which have to stay in step because the
    // index counts for both. After twelve tries, or with nothing left, the result is null and the
    // callers have to do without a thing.
    for (int tries = 0; tries < 12 && !things.empty(); ++tries) {
        const auto index = std::discrete_distribution<size_t>(draws.begin(), draws.end())(chance);
        if (Sight::IsWithinReach(*things[index])) return things[index];
        things.erase(things.begin() + static_cast<std::ptrdiff_t>(index));
        draws.erase(draws.begin() + static_cast<std::ptrdiff_t>(index));
    }
    return nullptr;
}

// The path is hashed into a table of fixed size, so two things may share a count. That only shifts
// how often they are chosen. The count is returned by reference to be raised in place.
uint8_t& Monkey::PressesOf(const Node& thing) {
    return diary.presses[std::hash<std::string>()(thing.Path()) % std::size(diary.presses)];
}

void Monkey::PressSomething() {
    Node* thing = ChooseThing();
    if (!thing) return PokeAnywhere();
    uint8_t& presses = PressesOf(*thing);
    // Stops at 255, as one more would wrap to 0 and make the thing look new.
    if (presses < 255) ++presses;
    // Place and path are copied before the step runs, because the press may remove the node.
    const Vec2 place = Finger::CenterOf(*thing);
    const std::string path = thing->Path();
    if (thing->Find<PointerArea>() && Happens(0.7f)) return Drag(place, path);
    Do({"poke", whole(place.x), whole(place.y)}, path);
}

// Brings something into sight that stands further down in a list, and presses it.
void Monkey::LookFurtherDown() {
    // Keeps paths and not nodes: the scroll below lets the game run, and a node found before it
    // may be gone afterwards.
    std::vector<std::string> hidden;
    for (const Node* thing : Sight::Things()) {
        const std::string path = thing->Path();
        const bool isInList = path.find("viewport/content/") != std::string::npos;
        if (isInList && PressesOf(*thing) == 0 && !Sight::IsWithinReach(*thing)) hidden.push_back(path);
    }
    if (hidden.empty()) return PressSomething();
    const std::string path = OneOf(hidden);
    Do({"scroll", path});
    Node* thing = Player::FindShown(path);
    // The scroll may not have brought it into reach, and then nothing is pressed or counted.
    if (!thing || !Sight::IsWithinReach(*thing)) return;
    ++PressesOf(*thing);
    const Vec2 place = Finger::CenterOf(*thing);
    Do({"poke", whole(place.x), whole(place.y)}, path);
}

void Monkey::PokeAnywhere() {
    const Vec2 place = Anywhere();
    Do({"poke", whole(place.x), whole(place.y)});
}

void Monkey::DragSomething() {
    const Node* thing = ChooseThing();
    Drag(thing ? Finger::CenterOf(*thing) : Anywhere(), thing ? thing->Path() : "");
}

void Monkey::Drag(Vec2 from, const std::string& path) {
    // Three of ten strokes go straight in y, by up to half the screen's height either way: on a
    // height of 1920, a share of 0.75 gives 480. The others end anywhere.
    const Vec2 to = Happens(0.3f) ? from + Vec2{0, (Share() - 0.5f) * Display::Size().y} : Anywhere();
    Do({"swipe", whole(from.x), whole(from.y), whole(to.x), whole(to.y), Happens(0.5f) ? "0.3" : "1"}, path);
}

// The same place again and again, whatever comes there meanwhile.
void Monkey::Mash() {
    // The thing is chosen once and its place kept, so the later pokes may hit something else while
    // their comment still names the first.
    const Node* thing = ChooseThing();
    const Vec2 place = thing ? Finger::CenterOf(*thing) : Anywhere();
    const std::string path = thing ? thing->Path() : "";
    for (int i = Whole(2, 6); i > 0; --i) Do({"poke", whole(place.x), whole(place.y)}, path);
}

void Monkey::Type() {
    static const std::vector<std::string> texts{
        "Maya",   "",  "a b", "<color=red>x", "이름",
        "ชื่อผู้เล่น", "0", "-1",  "%s{0}",        "ThisNameIsMuchTooLongForAnyPlate",
        "'; x",   "🐒"};
    Do({"type", OneOf(texts)});
    // Erasing and confirming are drawn apart, so a text may also stay in the field unsent, or be
    // confirmed after it was erased.
    if (Happens(0.3f)) Do({"erase"});
    if (Happens(0.5f)) Do({"return"});
}

// Braces draw x before y. The arguments of a plain call could be drawn in either order.
Vec2 Monkey::Anywhere() { return {Share() * Display::Size().x, Share() * Display::Size().y}; }

// Names the errors that a fault explains, and lets it happen.
void Monkey::MakeTrouble(const Words& fault, const Words& errors) {
    for (const std::string& part : errors) {
        // Each error is announced once in the life of this Monkey, and before the fault, since the
        // error may already come during the step that causes it.
        if (foreseen.insert(part).second) Do({"foresee", part});
    }
    Do(fault);
}

void Monkey::MakeTrouble() {
    static const Words offline{"no connection", "ERROR"};
    const std::string count = std::to_string(Whole(1, 4));
    switch (Whole(0, 13)) {
        case 0:
            MakeTrouble({"network", "off"}, offline);
            // Remembered so that Act can draw EndTrouble, which puts the network right again.
            isLineBad = true;
            break;
        case 1:
        case 2:
            Do({"network", "slow"});
            isLineBad = true;
            break;
        case 3:
        case 4:
            MakeTrouble({"server-fails", count}, {"in trouble"});
            break;
        case 5:
            MakeTrouble({"server-fails", count, "answers"}, {"the answer was lost"});
            break;
        case 6: {
            static const Words services{"auth",      "accounts",  "web",    "store",    "adverts",
                                        "downloads", "functions", "review", "analytics"};
            MakeTrouble({"server-fails", count, OneOf(services)}, {"in trouble", "can't be played"});
            break;
        }
        case 7:
            // Paid in half the cases, cancelled and declined in a quarter each.
            Do({"payment", Happens(0.5f) ? "paid" : Happens(0.5f) ? "cancelled" : "declined"});
            break;
        case 8:
            Do({"adverts", Happens(0.6f) ? "on" : "off"});
            break;
        case 9:
        case 10: {
            // One jump in five goes back, by up to 100000 seconds. Of the others, three in ten may
            // reach 3000000 seconds, nearly 35 days, and the rest 90000, which is 25 hours.
            const int64_t jump =
                Happens(0.2f) ? -Whole(60, 100000) : Whole(60, Happens(0.3f) ? 3000000 : 90000);
            const Words date = dateWords(diary.date + jump);
            Do({"clock", date[0], date[1]});
            break;
        }
        case 11:
            Do({"focus", "off"});
            Do({"pass", tenths(1 + 10 * Share())});
            Do({"focus", "on"});
            break;
        case 12:
            // Left out while the game isn't in play or the device is full already.
            if (!orvanthal::states::isPlay || diary.isDeviceFull) break;
            diary.isDeviceFull = true;
            MakeTrouble({"device", "full"}, fullDevice);
            break;
        case 13:
            // The path of the document needs the id of a user, so there has to be one.
            if (!Auth::CurrentUser() || Happens(0.7f)) break;
            Do({"document", "session/{uid}", "device_id", "another phone"});
            break;
    }
}

// Undoes only what is in force: each flag is cleared along with its step, so calling this without
// trouble writes nothing.
void Monkey::EndTrouble() {
    if (std::exchange(isLineBad, false)) Do({"network", "on"});
    if (!diary.isDeviceFull) return;
    Do({"device", "empty"});
    diary.isDeviceFull = false;
}

// A screen that stays the same whatever is done may be one without a way out.
void Monkey::LookForWayOn() {
    const size_t screen = Sight::Fingerprint();
    // The time starts again whenever the screen differs from the one seen after the last action,
    // so only an unbroken run of the same screen reaches the 60 seconds.
    if (screen != lastScreen) sameSince = diary.seconds;
    lastScreen = screen;
    if (diary.seconds - sameSince < 60) return;
    // Trouble ends first, because a screen that merely waits for the network isn't one without a
    // way out.
    EndTrouble();
    Do({"leads-on"});
    // Starts the 60 seconds afresh, or the check would be repeated after each further action on
    // the same screen.
    sameSince = diary.seconds;
}
