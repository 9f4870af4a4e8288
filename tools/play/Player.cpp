#include "Player.h"

#include <algorithm>
#include <charconv>
#include <iomanip>
#include <sstream>

#include "app/Game.h"
#include "app/states.h"
#include "backend/firebase_store_gameData.h"
#include "platform/adverts/AdvertServer.h"
#include "platform/audio/Audio.h"
#include "platform/auth/Auth.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/device/Network.h"
#include "platform/documents/DocumentServer.h"
#include "platform/drawing/Display.h"
#include "platform/files/Files.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/input/Input.h"
#include "platform/json/Json.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "platform/store/StoreServer.h"
#include "platform/tasks/MainThread.h"
#include "platform/time/WorldTime.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"
#include "platform/ui/TouchRouter.h"
#include "player/persistence/userData_dataConverter.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/Rewards_generator.h"

using namespace engine;
using namespace orvanthal;

namespace {

constexpr float frame = 1.0f / 60;
constexpr float patience = 20;  // seconds that a step waits for what it names

float toNumber(const std::string& text) {
    float number = 0;
    const auto end = std::from_chars(text.data(), text.data() + text.size(), number);
    if (end.ec != std::errc() || end.ptr != text.data() + text.size()) {
        throw std::runtime_error("\"" + text + "\" is not a number");
    }
    return number;
}

// The words that a player reads: without colour and size marks, on one line.
std::string withoutMarks(const std::string& text) {
    std::string plain;
    bool isMark = false;
    for (const char letter : text) {
        if (letter == '<') isMark = true;
        if (!isMark) plain += letter == '\n' ? ' ' : letter;
        if (letter == '>') isMark = false;
    }
    return plain;
}

// The first number in a text, with its thousands separators taken out.
float numberIn(const std::string& text) {
    std::string digits;
    for (const char letter : text) {
        if (std::isdigit(static_cast<unsigned char>(letter)) || (letter == '.' && !digits.empty())) {
            digits += letter;
        } else if (letter != ',' && !digits.empty()) {
            break;
        }
    }
    if (digits.empty()) throw std::runtime_error("there is no number in \"" + text + "\"");
    return toNumber(digits);
}

// What stands on the screen, for messages: the windows and dialogs that are open.
std::string openWindows() {
    std::string names;
    for (const char* place : {"window", "layer_dialogs"}) {
        const Node* above = Scene::Find(place);
        if (!above) continue;
        for (const Node* window : above->Children()) {
            if (window->IsActiveInScene()) names += " " + window->Name();
        }
    }
    return names.empty() ? "no window is open" : "open now:" + names;
}

Value toValue(const std::string& text) {
    const Json json = Json::parse(text, nullptr, false);
    if (json.is_boolean()) return json.get<bool>();
    if (json.is_number_integer()) return json.get<int64_t>();
    if (json.is_number()) return json.get<double>();
    if (text.starts_with('[') && text.ends_with(']')) {
        Value::List list;
        std::istringstream items(text.substr(1, text.size() - 2));
        for (std::string item; std::getline(items, item, ',');) list.push_back(toValue(item));
        return list;
    }
    return text;
}

std::string toText(const Value& value) {
    if (const auto* flag = value.As<bool>()) return *flag ? "true" : "false";
    if (const auto* whole = value.As<int64_t>()) return std::to_string(*whole);
    if (const auto* fraction = value.As<double>()) return std::to_string(*fraction);
    if (const auto* text = value.As<std::string>()) return *text;
    return "something else";
}

// "config/live"
DocumentPath toPath(const std::string& text) {
    DocumentPath path;
    std::istringstream steps(text);
    for (std::string step; std::getline(steps, step, '/');) path.push_back(step);
    return path;
}

// The node when it shows. Of several windows of one name the player means the one on top.
Node* findShown(const std::string& path) {
    Node* found = Scene::Find(path);
    const std::string window = path.substr(0, path.find('/'));
    if (const Node* first = Scene::Find(window); first && first->Parent()) {
        for (Node* twin : first->Parent()->Children()) {
            if (twin->Name() != window || !twin->IsActiveInScene()) continue;
            found = window == path ? twin : twin->Find(path.substr(window.size() + 1));
        }
    }
    return found && found->IsActiveInScene() ? found : nullptr;
}

// Scripts can't know the player's id: they write {uid}.
std::string withUid(std::string word) {
    const size_t place = word.find("{uid}");
    if (place == std::string::npos) return word;
    if (!Auth::CurrentUser()) throw std::runtime_error("nobody is signed in");
    return word.replace(place, 5, Auth::CurrentUser()->uid);
}

WorldTime::Point toTime(const std::string& day, const std::string& hour) {
    std::tm parts{};
    std::istringstream in(day + " " + hour);
    in >> std::get_time(&parts, "%Y-%m-%d %H:%M");
    if (!in) throw std::runtime_error("a date looks like 2027-01-31 23:59");
    return WorldTime::Point(std::chrono::seconds(timegm(&parts)));
}

void giveTower() {
    const Record tower = Rewards_generator::GetReward_tower(-1, -1, "unit").Nested("stats");
    userData::Add_myItem("unit", tower.Int("unique_id"), tower);
    userData::Save_items();
}

// The save of an account that has the player's stats and so many items: a life tower, and towers.
firebase_store_gameData::Copies saveWithItems(int count) {
    const userData::ItemsByCategory mine = std::exchange(userData::data_myItems, {});
    for (int uniqueId = 0; uniqueId < count; ++uniqueId) {
        const char* category = uniqueId == 0 ? "lifetower" : "unit";
        userData::data_myItems[category]
            .Set(uniqueId, mine.At(category).begin()->second)
            .Set("unique_id", uniqueId);
    }
    firebase_store_gameData::Copies save;
    for (const std::string& key : userData_transfer::saveKeys) {
        save.Set(key, {userData_dataConverter::Get_saveData_compressed(key), states::time->getNow()});
    }
    userData::data_myItems = mine;
    return save;
}

Task<> restoreAccount(int items) {
    const auto save = saveWithItems(items);
    userData_transfer::BeginAccountLink();
    Auth::SignOut();
    co_await Auth::SignInAnonymously();
    co_await firebase_store_gameData::SetAll(save);
    co_await Resource::GetAll_fromServer();
    co_await userData::Reload();
    userData_transfer::EndAccountLink();
}

void loseHalfOf(const std::filesystem::path& file) {
    std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
}

int ownedAmount(const std::string& what) {
    if (what != "tower" && what != "item") return userData::GetValue(what);
    size_t count = 0;
    for (const auto& [category, items] : userData::data_myItems) {
        if (what == "item" || category == "unit") count += items.size();
    }
    return static_cast<int>(count);
}

}  // namespace

Player::Player(std::filesystem::path data, std::string pictures) : pictures(std::move(pictures)) {
    Files::SetDataFolder(std::move(data));
    Device::SetOpensForReal(false);
    WorldTime::FollowFrames();
    Log::SetQuiet(true);
    Log::SetListener([this](Log::Level level, std::string_view text) {
        // Workers log too; their lines wait for the main thread like any other answer.
        if (level == Log::Level::Error)
            MainThread::Post([this, line = std::string(text)] { errors.push_back(line); });
    });
    AddLookingActions();
    AddTouchingActions();
    AddWorldActions();
    AddSaveActions();
    Display::Options display;
    display.hasWindow = false;
    Game::Start(display);
}

void Player::Do(const PlayStep& step) {
    const auto action = actions.find(step.words[0]);
    if (action == actions.end()) throw std::runtime_error("there is no step \"" + step.words[0] + "\"");
    if (step.words.size() <= action->second.fewestWords) throw std::runtime_error("the step lacks a word");
    Words words;
    for (const std::string& word : step.words) words.push_back(withUid(word));
    action->second.run(words);
    Pass(frame);
    CheckErrors();
}

void Player::CheckErrors() {
    for (const std::string& error : std::exchange(errors, {})) {
        const bool isAwaited = std::any_of(awaitedErrors.begin(), awaitedErrors.end(), [&](const auto& part) {
            return error.find(part) != std::string::npos;
        });
        if (!isAwaited) throw std::runtime_error("the game logged an error: " + error);
    }
}

template <class Result>
Result Player::Finish(Task<Result> task) {
    WaitUntil(patience, "the service does not answer", [&] { return task.IsDone(); });
    return task.await_resume();
}

void Player::AddLookingActions() {
    actions["wait"] = {1, [this](const Words& w) {
                           const float seconds = w.size() > 2 ? toNumber(w[2]) : patience;
                           WaitUntil(seconds, "\"" + w[1] + "\" does not show",
                                     [&] { return findShown(w[1]) != nullptr; });
                       }};
    actions["gone"] = {1, [this](const Words& w) {
                           WaitUntil(patience, "\"" + w[1] + "\" still shows",
                                     [&] { return findShown(w[1]) == nullptr; });
                       }};
    actions["text"] = {3, [this](const Words& w) {
                           WaitUntil(patience, "", [&] {
                               const std::string text = TextOf(w[1]);
                               return w[2] == "is" ? text == w[3] : text.find(w[3]) != std::string::npos;
                           });
                       }};
    actions["number"] = {3, [this](const Words& w) {
                             const float wanted = toNumber(w[3]);
                             WaitUntil(patience, "", [&] {
                                 const float number = numberIn(TextOf(w[1]));
                                 if (w[2] == "is") return number == wanted;
                                 if (w[2] == "above") return number > wanted;
                                 if (w[2] == "below") return number < wanted;
                                 throw std::runtime_error("say is, above or below");
                             });
                         }};
    actions["picture"] = {1, [this](const Words& w) {
                              SavePicture(w[1]);
                              CheckTexts();
                          }};
    actions["shows"] = {2, [this](const Words& w) {
                            WaitUntil(patience, "", [&] {
                                const PictureRef shown = Visible(w[1]).Get<Image>().GetPicture();
                                if (shown && shown->Name() == w[2]) return true;
                                throw std::runtime_error("it shows \"" + (shown ? shown->Name() : "") + "\"");
                            });
                        }};
    actions["music"] = {1, [this](const Words& w) {
                            const std::string wanted = w[1] == "off" ? "" : w[1];
                            WaitUntil(patience, "the music is \"" + Audio::Music() + "\"",
                                      [&] { return Audio::Music() == wanted; });
                        }};
    actions["opened"] = {1, [](const Words& w) {
                             const std::string last = Device::LastOpenedAddress();
                             if (last.find(w[1]) == std::string::npos) {
                                 throw std::runtime_error("the address opened last is \"" + last + "\"");
                             }
                         }};
    actions["quits"] = {0, [this](const Words&) {
                            WaitUntil(patience, "the game goes on", [] { return Loop::IsQuitting(); });
                        }};
    actions["foresee"] = {1, [this](const Words& w) { awaitedErrors.push_back(w[1]); }};
}

void Player::AddTouchingActions() {
    actions["tap"] = {1, [this](const Words& w) { Tap(w[1]); }};
    actions["press"] = {1, [this](const Words& w) { Visible(w[1]).Get<Button>().Press(); }};
    actions["hold"] = {2, [this](const Words& w) {
                           const Vec2 place = CenterOf(w[1]);
                           Touch(place, place, toNumber(w[2]));
                       }};
    actions["drag"] = {2, [this](const Words& w) { Touch(CenterOf(w[1]), CenterOf(w[2]), 0.5f); }};
    actions["type"] = {1, [this](const Words& w) {
                           Input::FeedText(w[1]);
                           Pass(2 * frame);
                       }};
    actions["erase"] = {0, [this](const Words&) {
                            Input::FeedErase();
                            Pass(2 * frame);
                        }};
    actions["return"] = {0, [this](const Words&) {
                             Input::FeedReturn();
                             Pass(2 * frame);
                         }};
    actions["back"] = {0, [this](const Words&) {
                           Input::FeedBack();
                           Pass(2 * frame);
                       }};
}

void Player::AddWorldActions() {
    actions["pass"] = {1, [this](const Words& w) { Pass(toNumber(w[1])); }};
    actions["clock"] = {2, [](const Words& w) { WorldTime::Set(toTime(w[1], w[2])); }};
    actions["network"] = {1, [](const Words& w) {
                              Network::SetCut(w[1] == "off");
                              Network::SetDelay(w[1] == "slow" ? 3.0f : 0.0f);
                          }};
    actions["server-fails"] = {1, [](const Words& w) {
                                   ServiceLine::FailNext(w.size() > 2 ? w[2] : "documents",
                                                         static_cast<int>(toNumber(w[1])));
                               }};
    actions["payment"] = {1, [](const Words& w) {
                              const std::map<std::string, StoreServer::Payment> words{
                                  {"paid", StoreServer::Payment::Paid},
                                  {"cancelled", StoreServer::Payment::Cancelled},
                                  {"declined", StoreServer::Payment::Declined}};
                              StoreServer::SetNextPayment(words.at(w[1]));
                          }};
    actions["adverts"] = {1, [](const Words& w) { AdvertServer::SetHasAdverts(w[1] == "on"); }};
    // Another device or the studio changes a field: document config/live IS_BREAKTIME true
    actions["document"] = {
        3, [this](const Words& w) {
            const DocumentWrite change{DocumentWrite::Kind::Merge, toPath(w[1]), {{w[2], toValue(w[3])}}};
            Finish(DocumentServer::Write(change));
        }};
    actions["stored"] = {
        3, [this](const Words& w) {
            WaitUntil(patience, "", [&] {
                const Document document = Finish(DocumentServer::Read(toPath(w[1])));
                const Value* value = document.fields.Find(w[2]);
                if (value && *value == toValue(w[3])) return true;
                throw std::runtime_error(value ? "it is " + toText(*value) : "it is missing");
            });
        }};
    // The guest's game belongs to a Google account from now on.
    actions["link"] = {0, [this](const Words&) {
                           const IdentityProviders::Account account{
                               "google.com", "g-1001", "maya.fields@mail.example", "Maya Fields"};
                           Finish(Auth::Link({account.provider, IdentityProviders::Vouch(account), "", ""}));
                           orvanthal::userData::Set_providerId_firebase(account.provider);
                           Finish(orvanthal::userData::Save_info_account());
                       }};
    actions["focus"] = {1, [](const Words& w) {
                            if (Loop::onFocus) Loop::onFocus(w[1] == "on");
                        }};
}

// What a player gets and keeps, also where no window shows it.
void Player::AddSaveActions() {
    actions["earn"] = {2, [](const Words& w) {
                           const int amount = static_cast<int>(toNumber(w[2]));
                           if (w[1] == "tower") {
                               for (int i = 0; i < amount; ++i) giveTower();
                           } else {
                               userData::SetValue(w[1], userData::GetValue(w[1]) + amount);
                           }
                       }};
    actions["owns"] = {2, [this](const Words& w) {
                           WaitUntil(patience, "", [&] {
                               const int amount = ownedAmount(w[1]);
                               if (amount == static_cast<int>(toNumber(w[2]))) return true;
                               throw std::runtime_error("the player owns " + std::to_string(amount));
                           });
                       }};
    actions["restore"] = {
        1, [this](const Words& w) { Finish(restoreAccount(static_cast<int>(toNumber(w[1])))); }};
    actions["damage"] = {1, [](const Words& w) {
                             if (w[1] == "process" || w[1] == "items") {
                                 loseHalfOf(userData_transfer::GetPath_saveFile(w[1]));
                                 loseHalfOf(userData_transfer::GetPath_saveFile_backup(w[1]));
                             } else {
                                 loseHalfOf(Files::DataFolder() / w[1]);
                             }
                         }};
    // Without room the game can't begin a file that is to take the place of a save.
    actions["device"] = {1, [](const Words& w) {
                             for (const std::string& key : userData_transfer::saveKeys) {
                                 const auto file = userData_transfer::GetPath_saveFile_temp(key);
                                 if (w[1] == "full") std::filesystem::create_directories(file / "taken");
                                 if (w[1] == "empty") std::filesystem::remove_all(file);
                             }
                         }};
}

void Player::Pass(float seconds) {
    for (float left = seconds; left > 0 && !Loop::IsQuitting(); left -= frame) Loop::Step(frame);
}

void Player::WaitUntil(float seconds, const std::string& what, const std::function<bool()>& isSo) {
    std::string obstacle = what;
    for (float left = seconds; left > 0; left -= frame) {
        try {
            if (isSo()) return;
        } catch (const std::exception& error) {
            if (what.empty()) obstacle = error.what();
        }
        Loop::Step(frame);
    }
    if (obstacle.empty()) isSo();  // throws what it sees
    throw std::runtime_error(obstacle + "; " + openWindows());
}

Node& Player::Visible(const std::string& path) {
    Node* node = nullptr;
    WaitUntil(patience, "\"" + path + "\" does not show", [&] {
        node = findShown(path);
        return node != nullptr;
    });
    return *node;
}

Vec2 Player::CenterOf(const std::string& path) { return ScreenRoot::PixelsOf(Visible(path)).Center(); }

void Player::Touch(Vec2 from, Vec2 to, float seconds) {
    Input::FeedTouch(0, Input::Phase::Down, from);
    Loop::Step(frame);
    for (float passed = 0; passed < seconds; passed += frame) {
        const Vec2 place = from + (to - from) * std::min(1.0f, passed / seconds);
        Input::FeedTouch(0, from == to ? Input::Phase::Held : Input::Phase::Moved, place);
        Loop::Step(frame);
    }
    Input::FeedTouch(0, Input::Phase::Up, to);
    Pass(2 * frame);
}

void Player::Tap(const std::string& path) {
    // Windows move in: a player taps when the button stands still and can be reached.
    Vec2 last;
    WaitUntil(patience, "", [&] {
        const Node* wanted = findShown(path);
        if (!wanted) throw std::runtime_error("\"" + path + "\" does not show");
        const Vec2 before = std::exchange(last, ScreenRoot::PixelsOf(*wanted).Center());
        if (before.Distance(last) > 1) throw std::runtime_error("\"" + path + "\" does not stand still");
        const Node* top = TouchRouter::TopmostAt(last);
        for (const Node* node = top; node; node = node->Parent()) {
            if (node == wanted) return true;
        }
        throw std::runtime_error("\"" + path + "\" can't be touched: " +
                                 (top ? "\"" + top->Path() + "\" lies over it" : "it is off the screen"));
    });
    Touch(last, last, 0.05f);
}

std::string Player::TextOf(const std::string& path) {
    const std::vector<Text*> texts = Visible(path).FindAllBelow<Text>();
    if (texts.empty()) throw std::runtime_error("\"" + path + "\" has no text");
    return withoutMarks(texts.front()->GetText());
}

void Player::SavePicture(const std::string& name) { Display::SavePicture(pictures + "_" + name + ".png"); }

void Player::CheckTexts() {
    for (const Text* text : Scene::Root().FindAllBelow<Text>()) {
        if (text->IsRunning() && !text->Fits()) {
            throw std::runtime_error("\"" + text->Path() + "\" cuts off \"" + text->GetText() + "\"");
        }
    }
}
