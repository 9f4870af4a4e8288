#include "platform/auth/IdentityProviders.h"

#include <map>

#include "platform/codec/Sha256.h"
#include "platform/random/SecureRandom.h"

namespace engine {
namespace {

struct Vouched {
    IdentityProviders::Account account;
    std::string hashedNonce;
};

std::map<std::string, Vouched> vouched;  // by token

}  // namespace

std::string IdentityProviders::Vouch(const Account& account, const std::string& hashedNonce) {
    const std::string token = SecureRandom::Letters(40);
    vouched[token] = {account, hashedNonce};
    return token;
}

std::optional<IdentityProviders::Account> IdentityProviders::Check(const AuthCredential& credential) {
    const auto found = vouched.find(credential.idToken);
    if (found == vouched.end()) return {};
    const auto& [account, hashedNonce] = found->second;
    if (account.provider != credential.provider) return {};
    if (!hashedNonce.empty() && hashedNonce != Sha256::HexDigits(credential.rawNonce)) return {};
    return account;
}

}  // namespace engine
