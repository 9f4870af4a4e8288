#include "platform/device/Network.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <optional>

namespace engine {
namespace {

// Workers ask as well.
std::atomic<bool> isCut = false;
std::atomic<float> delay = 0;

// To connect a socket for datagrams only looks up the way to the address.
template <class Address>
bool hasWayTo(const Address& address, int family) {
    const int line = ::socket(family, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    if (line < 0) return false;
    const bool hasWay = ::connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
    ::close(line);
    return hasWay;
}

// Addresses of the two worlds at which nobody lives.
bool hasWayOut() {
    sockaddr_in old{};
    old.sin_family = AF_INET;
    old.sin_port = htons(443);
    ::inet_pton(AF_INET, "198.51.100.1", &old.sin_addr);
    sockaddr_in6 young{};
    young.sin6_family = AF_INET6;
    young.sin6_port = htons(443);
    ::inet_pton(AF_INET6, "2001:db8::1", &young.sin6_addr);
    return hasWayTo(old, AF_INET) || hasWayTo(young, AF_INET6);
}

}  // namespace

bool Network::IsReachable() {
    using Time = std::chrono::steady_clock;  // stands still while the device sleeps
    constexpr std::chrono::seconds patience(secondsBetweenNetworks);
    static std::optional<Time::time_point> hopeEnds;
    if (isCut) return false;
    if (hasWayOut()) {
        hopeEnds = Time::time_point::max();
        return true;
    }
    if (hopeEnds == Time::time_point::max()) hopeEnds = Time::now() + patience;
    return hopeEnds && Time::now() < *hopeEnds;
}

bool Network::IsCut() { return isCut; }
void Network::SetCut(bool cut) { isCut = cut; }
void Network::SetDelay(float seconds) { delay = seconds; }
float Network::Delay() { return delay; }

}  // namespace engine
