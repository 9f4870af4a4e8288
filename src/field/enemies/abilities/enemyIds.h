#pragma once

// The enemies whose tricks the table has no column for.
namespace orvanthal::enemyIds {

constexpr int sapper = 16;        // fires a parting shot
constexpr int sparkling = 20;     // stuns a tower as it dies
constexpr int rocketeer = 27;     // fires a parting shot
constexpr int prismGolem = 129;   // throws light back
constexpr int thunderDrum = 133;  // stuns a tower when it is stunned

}  // namespace orvanthal::enemyIds
