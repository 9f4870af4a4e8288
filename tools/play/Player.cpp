#include "Player.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "Belongings.h"
#include "MemoryWatch.h"
#include "Snapshots.h"
#include "Standstill.h"
#include "StepKind.h"
#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/drawing/Display.h"
#include "platform/files/Files.h"
#include "platform/loop/Loop.h"
#include "platform/random/Random.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/MainThread.h"
#include "platform/time/WorldTime.h"
#include "start/Game.h"

using namespace engine;

namespace {

std::string currentUid() {
    if (!Auth::CurrentUser()) throw std::runtime_error("nobody is signed in");
    return Auth::CurrentUser()->uid;
}

// Outlives the process, and is the same for all devices.
std::filesystem::path rememberedFile() { return Files::DataFolder().parent_path() / "remembered"; }

// Scripts can't know a player's id: they write {uid}, or {other} for the one they remembered.
std::string withUid(std::string word) {
    if (const size_t place = word.find("{uid}"); place != std::string::npos)
        word.replace(place, 5, currentUid());
    for (size_t place; (place = word.find("{other}")) != std::string::npos;) {
        const auto other = Files::Read(rememberedFile());
        Player::Expect(other.has_value(), "nobody was remembered");
        word.replace(place, 7, *other);
    }
    return word;
}

// "list/mail_2031*/btn" with the name of the first child of the list that begins so.
std::string withWholeName(std::string path) {
    const size_t star = path.find('*');
    const size_t slash = path.rfind('/', star);
    if (star == std::string::npos || slash == std::string::npos) return path;
    const Node* parent = Scene::Find(path.substr(0, slash));
    if (!parent) return path;
    const std::string start = path.substr(slash + 1, star - slash - 1);
    for (const Node* child : parent->Children()) {
        if (child->Name().starts_with(start)) return path.replace(slash + 1, star - slash, child->Name());
    }
    return path;
}

// Where a path leaves the scene, be it mistyped or not there yet; empty when all of it is there.
std::string missingPart(const std::string& path) {
    for (size_t end = 0; end != std::string::npos;) {
        end = path.find('/', end + 1);
        if (!Scene::Find(path.substr(0, end))) return ": there is no \"" + path.substr(0, end) + "\"";
    }
    return "";
}

}  // namespace

void Player::Start(std::filesystem::path data, std::string newPictures) {
    pictures = std::move(newPictures);
    MemoryWatch::Begin();
    Files::SetDataFolder(std::move(data));
    Device::SetOpensForReal(false);
    WorldTime::FollowFrames();
    Random::Seed(1);  // a script that fails once fails again
    Log::SetQuiet(true);
    Log::SetListener([](Log::Level level, std::string_view text) {
        // Workers log too; their lines wait for the main thread like any other answer.
        MainThread::Post([level, line = std::string(text)] {
            logged += line + "\n";
            if (level == Log::Level::Error) errors.push_back(line);
        });
    });
    Display::Options display;
    display.hasWindow = false;
    orvanthal::Game::Start(display);
    if (const char* shape = std::getenv("SCREEN")) Do({"screen", shape});
}

void Player::Do(const Words& step) {
    Words words;
    for (const std::string& word : step) words.push_back(withUid(word));
    StepKind::Of(words).run(words);
    Pass(frame);
    CheckErrors();
    MemoryWatch::Check();
    Belongings::Check();
    Standstill::Check();
}

void Player::Remember() { Files::Write(rememberedFile(), currentUid()); }

void Player::Foresee(std::string partOfError) { foreseen.push_back(std::move(partOfError)); }

void Player::CheckErrors() {
    for (const std::string& error : std::exchange(errors, {})) {
        const auto isIn = [&](const std::string& part) { return error.find(part) != std::string::npos; };
        Expect(std::ranges::any_of(foreseen, isIn), "the game logged an error: " + error);
    }
}

void Player::TakePicture(const std::string& name) {
    if (isHurried) {
        Display::DrawUnseen();
    } else if (!pictures.empty()) {
        Snapshots::Take([&] { DrawInCopy(pictures + "_" + name + ".png"); });
    }
}

// The copy runs nothing any more that is posted to it.
void Player::DrawInCopy(const std::filesystem::path& file) {
    Log::SetListener([](Log::Level level, std::string_view text) {
        if (level == Log::Level::Error) errors.emplace_back(text);
    });
    Display::SavePicture(file);
    CheckErrors();
    MemoryWatch::Check();
}

// Here and now: tests take no copies of a game that has threads, since one could wait for a lock for ever.
void Player::SavePicture(const std::string& name) {
    if (pictures.empty()) return;
    try {
        Display::SavePicture(pictures + "_" + name + ".png");
    } catch (const std::exception& problem) {
        std::printf("    without a picture: %s\n", problem.what());
    }
}

std::string Player::OpenWindows() {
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

void Player::Pass(float seconds) {
    for (float left = seconds; left > 0 && !Loop::IsQuitting(); left -= frame) Loop::Step(frame);
}

void Player::WaitUntil(const std::function<void()>& look, float seconds) {
    for (float left = seconds;; left -= frame) {
        try {
            return look();
        } catch (const std::exception& seen) {
            if (left <= 0) throw std::runtime_error(seen.what() + ("; " + OpenWindows()));
        }
        Loop::Step(frame);
    }
}

Node* Player::FindShown(const std::string& written) {
    const std::string path = withWholeName(written);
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

Node& Player::Shown(const std::string& path) {
    Node* node = FindShown(path);
    if (!node) throw std::runtime_error("\"" + path + "\" does not show" + missingPart(withWholeName(path)));
    return *node;
}
