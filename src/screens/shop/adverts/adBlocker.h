#pragma once

namespace orvanthal {

// Notices adverts that follow each other faster than anybody could watch them. Nothing asks it yet.
class adBlocker {
public:
    static void ProcessedAd();
    static void SetBlock_on() { isBlock = true; }
    static void SetBlock_off() { isBlock = false; }
    static void SetBan_off() { isBan = isPosted = false; }

    // How often that happened on this device.
    static int repeatingAd();
    static void Set_repeatingAd(int count);  // the first one counts as 1, whatever it says

    static constexpr float blocktime = 5;  // seconds
    static constexpr float bantime = 600;
    static inline bool isBlock = false;
    static inline bool isBan = false;
    static inline bool isPosted = false;

private:
    static constexpr const char* keyRepeatingCountAd = "repeatingCountAd";
};

}  // namespace orvanthal
