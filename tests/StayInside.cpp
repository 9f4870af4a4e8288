#include "platform/settings/Settings.h"

// Belongs to every program that plays by itself: none of them may reach a server, whatever the game is set up
// for.
namespace {

const bool staysInside = [] {
    engine::Settings::Replace("time_address", "");
    engine::Settings::Replace("firebase_project", "");
    return true;
}();

}  // namespace
