#pragma once

namespace orvanthal {

class Enemy;

// The moment between the end of a battle and its result: the field stands still, and the camera leads the eye
// to where it was decided.
class LastLook {
public:
    static void Begin(bool isWon);

    static constexpr float seconds = 1.5f;

private:
    static void Stop_field();
    static Enemy* Breaker();  // who came nearest to the life tower
    static void Show_breakthrough();
    static void Show_lastFall();
    static void Cheer();  // all towers hop for joy
};

}  // namespace orvanthal
