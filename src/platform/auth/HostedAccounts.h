#pragma once

#include <memory>
#include <optional>
#include <string>

#include "platform/auth/IdentityService.h"
#include "platform/auth/SessionFile.h"
#include "platform/json/JsonForward.h"
#include "platform/time/WorldTime.h"

namespace engine {

// The accounts of the hosted project: Firebase Authentication, by its REST interface. An ID token lasts an
// hour and stays in memory; the refresh token, which gives new ones, is the session that the device keeps.
class HostedAccounts final : public IdentityService {
public:
    // Without a session this only asks whether the project can be used. Throws when it can't.
    Task<std::optional<AuthUser>> Resume() override;
    Task<AuthUser> SignUp() override;
    Task<AuthUser> SignIn(AuthCredential credential) override;
    void SignOut() override;

    Task<AuthUser> Link(AuthCredential credential) override;
    Task<> Reauthenticate(AuthCredential credential) override;
    Task<> Delete() override;
    Task<std::string> IdToken(std::string refused = "") override;

private:
    struct Tokens {
        Tokens() = default;
        explicit Tokens(const Json& answer);  // throws when they are another project's

        std::string refreshToken;
        std::string idToken;
        double seconds = 0;  // for which the ID token counts, from when it came
        WorldTime::Point came;
        double cameRealNow = 0;
        double SecondsLeft() const;
    };
    struct Session {
        AuthUser user;
        Tokens tokens;
    };
    // A call for a new ID token, for all who need it at the time.
    struct Renewal {
        bool isDone = false;
        std::optional<AuthError> failure;
    };

    static SessionFile File();
    static std::optional<Session> Read();
    void Keep(AuthUser user, Tokens tokens);
    bool IsStill(const AuthUser& user) const { return session && session->user.uid == user.uid; }

    bool IsUsable(const std::string& refused) const;
    Task<> Renew();
    Task<> FetchTokens(std::shared_ptr<Renewal> running);

    std::optional<Session> session;
    std::shared_ptr<Renewal> renewal;
};

}  // namespace engine
