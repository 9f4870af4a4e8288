#pragma once

#include <filesystem>
#include <iosfwd>
#include <string>
#include <vector>

#include "../Lives.h"
#include "Change.h"
#include "Flow.h"
#include "Outside.h"
#include "Possessions.h"
#include "Timeline.h"

// Plays a flow undisturbed to learn what the player gains and spends by it, and then again with trouble at
// one of its points. Before the start that mends it, another start is killed. Or the account is shared:
// another device plays, and then the first one wakes and goes on, unless it was killed; all that it does now
// comes too late. The player must have either all of it or nothing, nothing twice, and be able to go on.
class Trial {
public:
    struct Point {
        Outside::Trouble trouble = Outside::Trouble::None;
        size_t event = 0;  // the one behind the last is the end of the flow
        std::string name;  // "killed-12"
        std::string text;
        bool isKilledLater = false;  // at the end of that life
    };

    Trial(const Flow& flow, bool isShared, int processes);

    std::string Name() const { return flow.Name() + (isShared ? ", shared" : ""); }
    const Change& Changes() const { return change; }
    const std::vector<Point>& Points() const { return points; }
    // What is wrong after that trouble; empty when nothing is.
    std::string FaultAt(const Point& point) const;

private:
    void Learn(int processes);
    void FindPoints(std::istream& events);
    void AddPoint(Outside::Trouble trouble, const char* name, size_t event, const std::string& text,
                  bool isKilledLater = false);
    Possessions::Values Now() const;
    // Each is done in a life of its own. They throw what is wrong.
    std::string LookOnly() const;
    std::string PlayWithTrouble(const Point& point) const;
    std::string PlayAndComeBack(const Point& point, const Timeline& timeline) const;
    std::string PlayAgain() const;
    std::string ExpectAll() const;

    const Flow& flow;
    bool isShared;
    Lives prepared{""};
    Change change;
    std::vector<Point> points;
};
