#include "platform/device/Network.h"

#include <atomic>

namespace engine {
namespace {

// Workers ask as well.
std::atomic<bool> isCut = false;
std::atomic<float> delay = 0;

}  // namespace

bool Network::IsReachable() { return !isCut; }
void Network::SetCut(bool cut) { isCut = cut; }
void Network::SetDelay(float seconds) { delay = seconds; }
float Network::Delay() { return delay; }

}  // namespace engine
