#include "app/state/states.h"

#include <array>
#include <string>

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_system.h"
#include "data/json.h"
#include "platform/loop/Loop.h"

namespace orvanthal {
namespace {

SignInStatus signIn = SignInStatus::Unsigned;
GameDataStatus gameData = GameDataStatus::NotLoaded;

constexpr std::array signInNames{"SignedInGuest", "SignedInGoogle", "SignedInApple", "Signed",
                                 "Unsigned",      "Error",          "Unknown"};
constexpr std::array dataNames{"Loaded", "NotLoaded", "Error"};

template <class Names, class Status>
std::string nameOf(const Names& names, Status status) {
    return tool::Set_green(names.at(static_cast<size_t>(status)));
}

// What the player sees in place of a code when the way of signing in is one that the game doesn't know.
std::string unknownSignIn() {
    return Filled(json::strUI(text::accountCannotBeUsed), {{"##", "FL01"}}) + "\n" +
           json::strUI(text::signInFirst);
}

}  // namespace

SignInStatus states::signInStatus() { return signIn; }

void states::Set_signInStatus(SignInStatus status) {
    signIn = status;
    if (status == SignInStatus::Unknown) Dialog_system::Show_error(unknownSignIn());
    if (status == SignInStatus::Error) Dialog_system::Show_error("FSIN");
    tool::tshow("SignIn Status : " + nameOf(signInNames, status));
}

GameDataStatus states::gameDataStatus() { return gameData; }

void states::Set_gameDataStatus(GameDataStatus status) {
    gameData = status;
    if (status == GameDataStatus::Error) Dialog_system::Show_error("FGD");
    tool::tshow("Game Data Status : " + nameOf(dataNames, status));
}

void states::Raise_OnChangedResource() {
    const auto handlers = OnChangedResource;  // one of them may add another
    for (const auto& handler : handlers) handler();
}

void states::Quit() { engine::Loop::Quit(); }

}  // namespace orvanthal
