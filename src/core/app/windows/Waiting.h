#pragma once

namespace orvanthal {

// The busy overlay: takes every touch while a step must not be interrupted. A single on/off flag, so it
// guards nothing by itself. None comes up over a battle, whose enemies walk on. A message that ends the game
// takes it down, and none comes up over that: its button is the one way on.
class Waiting {
public:
    static void Show();
    static void Show_trans();  // shows it only when it takes long
    static void Hide();

    static inline bool isWaiting = false;
};

}  // namespace orvanthal
