#pragma once

namespace orvanthal {

// The way to the studio's news in the settings window.
class Setting_contact {
public:
    static void Pre();
    static void SetUI();
};

}  // namespace orvanthal
