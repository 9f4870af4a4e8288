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
    Opponents(const std::string& mapType, int stageId);

    // How much each group matters. None that comes at all is left out: one that gets through loses the
    // battle.
    const Shares& Weights() const { return weights; }
    // The share of a tower's damage that each group feels. Those that hide feel it only where a seeker looks.
    Shares EffectOf(int towerId) const;

private:
    struct Kind {
        int id;
        Group group;
        float hitPoints;  // together
    };
    void Meet(const std::vector<int>& ids, float count);

    std::vector<Kind> kinds;
    Shares weights{};
};
