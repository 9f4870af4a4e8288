#include "Strategy.h"

#include <stdexcept>

#include "Careless.h"
#include "Sealing.h"
#include "Sensible.h"
#include "Undaunted.h"

std::unique_ptr<Strategy> Strategy::Make(const std::string& name, unsigned seed) {
    if (name == "careless") return std::make_unique<Careless>(seed);
    if (name == "sensible") return std::make_unique<Sensible>(seed);
    if (name == "undaunted") return std::make_unique<Undaunted>(seed);
    if (name == "sealing") return std::make_unique<Sealing>(seed);
    throw std::invalid_argument("nobody plays \"" + name + "\"");
}
