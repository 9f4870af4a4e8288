#pragma once

#include <functional>
#include <map>

#include "Opponents.h"
#include "Strategy.h"
#include "TowerSense.h"
#include "battle/cards/Card.h"
#include "platform/scene/Ref.h"

namespace orvanthal {
class Enemy;
class Unit;
}  // namespace orvanthal

// Weighs what every tower, place and upgrade would add to the damage that an enemy takes on its way to the
// life tower, and spends its points where they do most. So it covers the way, makes it longer, and keeps it
// open.
class Sensible : public Strategy {
public:
    explicit Sensible(unsigned seed) : Strategy(seed) {}
    void ChooseDeck(const std::string& mapType, int stageId) override;
    void Begin() override;
    void TakeCards() override;
    void Act() override;

protected:
    virtual std::vector<int> Towers(const Opponents& against);  // for the deck, by their unique ids

private:
    // What strikes those who stand there.
    struct Spot {
        Opponents::Shares damage{};  // a second
        float slow = 0;
        bool isSeen = false;  // by a seeker
    };
    struct Tower {
        void Strike(Spot& spot, engine::Vec2 center) const;

        TowerSense sense;
        Opponents::Shares effect{};
        engine::Vec2 place;
        engine::Vec2 direction;
    };
    struct Place {
        engine::Vec2 point;
        int facing = 0;
        float gain = 0;  // the share of what is lacking that it would make up for
    };
    // Something to spend points on.
    struct Idea {
        float gain = 0;
        int price = 0;
        std::function<void()> act;

        float Worth() const { return gain / TowerSense::Effort(price); }
    };

    void Look();
    Tower Standing(const orvanthal::Unit& unit) const;
    float Lack(const std::vector<Ground::Cells>& ways, const std::vector<Tower>& more) const;

    static TowerSense SenseOf(int uniqueId);
    static float SecondsLeft();
    static int WaveNow();
    static std::vector<engine::Ref<orvanthal::Enemy>> Threats();  // those near the life tower
    Place BestPlace(int uniqueId) const;
    Place QuietPlace(int uniqueId) const;
    Place TemplePlace(int uniqueId) const;
    float GainOfIncome(float income) const;
    float BoostAt(engine::Vec2 place) const;
    const Place& PlaceFor(int uniqueId);
    Tower Raise(const orvanthal::Unit& unit, int upgradeId) const;
    float GainOfUpgrade(const orvanthal::Unit& unit, int slot) const;
    Idea BestUpgrade(int uniqueId, int slot);
    Idea IdeaFor(const orvanthal::Card& card);
    std::vector<Idea> IdeasInHand();
    float WorthOfDrawing();

    void Build(int uniqueId);
    bool PlayPower();

    Opponents opponents;
    std::map<int, int> facings;  // of the towers that stand, by battle id
    // The field as it is.
    std::vector<Spot> spots;  // by cell
    float lackNow = 0;
    std::map<int, Place> places;  // the best for each tower, by unique id
    size_t seenTowers = 0;
    int seenWave = 0;
    bool hasChanged = true;
};
