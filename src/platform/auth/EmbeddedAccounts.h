#pragma once

#include <string>

#include "platform/auth/AccountStore.h"
#include "platform/auth/IdentityService.h"
#include "platform/hosted/ServiceThread.h"

namespace engine {

// The embedded identity service. Its accounts stand in the data folder, as does the session: the id of the
// signed-in user.
class EmbeddedAccounts final : public IdentityService {
public:
    static EmbeddedAccounts& Instance();  // the other embedded services know its accounts by AccountServer

    Task<std::optional<AuthUser>> Resume() override;
    Task<AuthUser> SignUp() override;
    Task<AuthUser> SignIn(AuthCredential credential) override;
    void SignOut() override;

    Task<AuthUser> Link(AuthCredential credential) override;
    Task<> Reauthenticate(AuthCredential credential) override;
    Task<> Delete() override;
    Task<std::string> IdToken(std::string refused) override;

private:
    friend class AccountServer;

    template <class Step>
    auto Run(Step step) -> Task<std::invoke_result_t<Step&, AccountStore&>>;
    template <class Step>
    auto Call(Step step) -> Task<std::invoke_result_t<Step&, AccountStore&>>;
    template <class Step>
    Task<AuthUser> SignInWith(Step step);
    void Begin(const AuthUser& user);

    std::string uid;
    std::string idToken;
    ServiceThread<AccountStore> service;
};

}  // namespace engine
