/*
 * Keeps the waiting times of the challenge maps in a table by map type, with a getter for each
 * entry, and passes on the upload delay.
 */
#include "app/config/config_cooltime.h"

#include "app/config/configs.h"

namespace orvanthal {

const engine::OrderedMap<int> config_cooltime::values{{"challenge_chip", 3600},
                                                      {"challenge_magicstone", 7200},
                                                      {"challenge_part", 10800},
                                                      {"challenge_tower", 36000},
                                                      {"challenge_artifact", 86400}};

// The times run from one hour here to a full day, 24 * 3600 = 86400, for challenge_artifact.
int config_cooltime::challenge_chip() { return values.At("challenge_chip"); }
int config_cooltime::challenge_magicstone() { return values.At("challenge_magicstone"); }
int config_cooltime::challenge_part() { return values.At("challenge_part"); }
int config_cooltime::challenge_tower() { return values.At("challenge_tower"); }
int config_cooltime::challenge_artifact() { return values.At("challenge_artifact"); }

// Comes from configs, not from the table, so it has to be changed there.
float config_cooltime::upload_delay() { return configs::UPLOAD_DELAY_SEC; }

}  // namespace orvanthal
