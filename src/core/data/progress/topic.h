#pragma once

// What the tutorial explains, by the first step of each topic in hosted/tables/tutorial.csv, which has the
// words. The build reads this list: no step may be missing there.
namespace orvanthal::topic {

enum : int {
    firstDraft = 1,
    towerCards = 3,
    laterDrafts = 4,
    upgradeOnOffer = 5,
    upgradeCards = 6,
    noUpgradeCard = 7,
    powerCards = 8,
    placeTower = 10,
    towerPoints = 11,
    selectTower = 20,
    upgradePanel = 21,
    firstKills = 23,
    danger = 30,
    inventory = 33,
    newResearch = 35,
    turnTower = 37,
    blockedWay = 40,
    noParts = 58,
    parts = 59,
    stoneSlots = 63,
    chooseResearch = 65,
    unusedParts = 72,
    firstStone = 74,
    slotLevels = 82,
    firstTower = 100,  // no longer shown; players of old versions have it behind them
    enemiesCome = 110,
    towerDetails = 120,
    stageMap = 170,
    welcome = 200,  // the prologue stands in for it
    deathStones = 201,
    specialStages = 205,
    bosses = 210,
    endless = 215,
    camera = 220,
    seasonPass = 225,
    festival = 230,
};

}  // namespace orvanthal::topic
