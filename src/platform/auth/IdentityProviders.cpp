#include "platform/auth/IdentityProviders.h"

#include <map>

#include "platform/random/SecureRandom.h"

namespace engine {
namespace {

std::map<std::string, IdentityProviders::Account> vouched;

}  // namespace

std::string IdentityProviders::Vouch(const Account& account) {
    const std::string token = SecureRandom::Letters(40);
    vouched[token] = account;
    return token;
}

std::optional<IdentityProviders::Account> IdentityProviders::Check(const std::string& provider,
                                                                   const std::string& idToken) {
    const auto found = vouched.find(idToken);
    if (found == vouched.end() || found->second.provider != provider) return {};
    return found->second;
}

}  // namespace engine
