#include "Outside.h"

#include <map>

#include "../DeviceFiles.h"
#include "../Lives.h"
#include "../Player.h"
#include "platform/base/Log.h"
#include "platform/device/Network.h"
#include "platform/hosted/ServiceLine.h"

using namespace engine;

namespace {

// What the failure is called, by event.
const std::map<std::string, std::string> lostAnswers{
    {"call to documents", "answers"}, {"call to store", "payments"}, {"call to auth", "sign-ins"}};

}  // namespace

bool Outside::CanLoseAnswer(const std::string& event) { return lostAnswers.contains(event); }

Outside::Outside(Trouble newTrouble, size_t newPlace) : trouble(newTrouble), place(newPlace) {
    watching = this;
    ServiceLine::onReach = [this](const std::string& service) { NoteCall(service); };
    DeviceFiles::onChange = [](const std::string& file) { watching->NoteWrite(file); };
    Network::SetDelay(
        0.1f);  // what the game writes right after a call is on the disk before the call arrives
    Log::SetQuiet(trouble == Trouble::None);  // whoever repeats a point by hand sees what leads to it
}

Outside::~Outside() {
    DeviceFiles::isFull = false;
    DeviceFiles::onChange = nullptr;
    ServiceLine::onReach = nullptr;
    watching = nullptr;
}

void Outside::NoteCall(const std::string& service) {
    if (!Note("call to " + service)) return;
    if (trouble == Trouble::Refused) ServiceLine::FailNext(service, 1);
    if (trouble == Trouble::Unanswered) ServiceLine::FailNext(lostAnswers.at("call to " + service), 1);
}

void Outside::NoteWrite(const std::string& file) {
    if (Note(write + file) && trouble == Trouble::Full) DeviceFiles::isFull = true;
}

bool Outside::Note(const std::string& event) {
    events.push_back(event);
    Log::Info("-- " + std::to_string(events.size()) + ": " + event);
    if (trouble == Trouble::None || events.size() != place + 1) return false;
    if (trouble == Trouble::Killed) Lives::Kill();
    Player::Foresee("");  // whatever the game has to say of it, and of what follows
    return true;
}
