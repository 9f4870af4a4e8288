#pragma once

#include <array>
#include <string>
#include <vector>

// The enemies of a stage, in the groups that ask for towers of their own.
class Opponents {
public:
    enum Group { onGround, inAir, underGround, hidden, groupCount };
    using Shares = std::array<float, groupCount>;

    Opponents() = default;
    // As they look from a wave on: those of the next minute count most.
    Opponents(const std::string& mapType, int stageId, int wave);

    // How far the towers are from holding everybody, when each group takes so much damage on its way. The
    // group that takes least counts most: one enemy that gets through loses the battle.
    float Lack(const Shares& damage) const;
    // The share of a tower's damage that each group feels. Those that hide feel it only where a seeker looks.
    Shares EffectOf(int towerId) const;

private:
    struct Kind {
        int id;
        Group group;
        float count;      // that come together
        float toughness;  // of one
    };
    void Meet(const std::vector<int>& ids, float count);

    std::vector<Kind> kinds;
    float hitPoints = 0;  // of a usual one, soon
    Shares load{};        // the toughness of all that come together, and of the toughest one again
};
