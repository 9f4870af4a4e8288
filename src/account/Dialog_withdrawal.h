#pragma once

namespace orvanthal {

// Deletes the account.
class Dialog_withdrawal {
public:
    static void Hide() {}
};

}  // namespace orvanthal
