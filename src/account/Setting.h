#pragma once

namespace orvanthal {

// The settings window, and what the settings do to the screen.
class Setting {
public:
    static void Pre() {}
    static void Show() {}
    static void Hide() {}

    // Fits the screen's units to the shape of the display.
    static void SetUI_resolution();
    // The label that tells a test build.
    static void CheckLabelTest();

    static inline bool isShow = false;
};

}  // namespace orvanthal
