#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace orvanthal {

// Presents on thirty days.
class Dialog_packageZandor {
public:
    static void Hide() {}
    static void Check_new() {}  // the mark on the lobby's button

    // Adds a package that was paid for, and its bonus, in one Rewards::GetPurchased with Payment::Receipt.
    // False leaves the purchase open at the store. The store never calls it for a receipt that the wallet
    // has.
    static engine::Task<bool> Set_add_package(std::string /*receipt*/) { co_return false; }
};

}  // namespace orvanthal
