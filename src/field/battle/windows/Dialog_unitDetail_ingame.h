#pragma once

namespace orvanthal {

// The details of a tower card of the hand: its stats before any upgrade, and a button that turns it.
class Dialog_unitDetail_ingame {
public:
    static void Show(int uniqueId);
    static void Hide();  // also when the window shows a placed tower
    static void Press_rotate();

    static inline bool isShow = false;  // whichever tower the window shows
    static inline int selected_uniqueId = 0;
    static inline int selected_towerId = 0;

private:
    static void SetUI();
};

}  // namespace orvanthal
