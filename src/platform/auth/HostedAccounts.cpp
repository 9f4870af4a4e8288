#include "platform/auth/HostedAccounts.h"

#include <algorithm>
#include <cstdlib>

#include "platform/auth/TokenClaims.h"
#include "platform/base/Log.h"
#include "platform/codec/UrlText.h"
#include "platform/files/Files.h"
#include "platform/hosted/Patience.h"
#include "platform/hosted/Project.h"
#include "platform/http/Http.h"
#include "platform/json/Json.h"
#include "platform/tasks/Waits.h"
#include "platform/time/Clock.h"

namespace engine {
namespace {

using Reason = AuthError::Reason;

constexpr double renewalSeconds = 300;  // before its end, an ID token is renewed

// --- What the service refuses

struct Refusal {
    std::string_view code;
    Reason reason;
    const char* words;
};
constexpr Refusal refusals[] = {
    {"FEDERATED_USER_ID_ALREADY_LINKED", Reason::AlreadyInUse, "this account belongs to another player"},
    {"EMAIL_EXISTS", Reason::EmailInUse, "another player signs in with this mail address"},
    {"CREDENTIAL_TOO_OLD_LOGIN_AGAIN", Reason::NeedsRecentSignIn, "requires recent authentication"},
    {"TOKEN_EXPIRED", Reason::SessionEnded, "the session has ended"},
    {"INVALID_REFRESH_TOKEN", Reason::SessionEnded, "nobody has this session"},
    {"USER_NOT_FOUND", Reason::NotSignedIn, "this user was deleted"},
    {"USER_DISABLED", Reason::Blocked, "this user is blocked"},
    {"INVALID_IDP_RESPONSE", Reason::Refused, "the provider does not vouch for this account"},
    {"MISSING_OR_INVALID_NONCE", Reason::Refused, "the provider's token was made for another sign-in"},
    {"PROJECT_NUMBER_MISMATCH", Reason::WrongProject,
     "firebase_web_key in settings.json is another project's"},
    {"CONFIGURATION_NOT_FOUND", Reason::WrongProject, "switch Authentication on in the Firebase project"},
    {"ADMIN_ONLY_OPERATION", Reason::WrongProject, "switch anonymous sign-in on in the Firebase project"},
    {"OPERATION_NOT_ALLOWED", Reason::WrongProject, "switch this provider on in the Firebase project"},
};

// The service says "CODE" or "CODE : details", which may repeat a token. It says a sentence when it doesn't
// even know which project is asked.
AuthError errorOf(const HttpResponse& response) {
    if (response.status == 0) return {Reason::Offline, response.error};
    const Json answer = Json::parse(response.body, nullptr, false);
    const Json error = answer.is_object() ? answer.value("error", Json()) : Json();
    const std::string message = error.is_object() ? error.value("message", "") : "";
    const size_t end = message.find(' ');
    const std::string code = message.substr(0, end);
    for (const Refusal& refusal : refusals) {
        if (code == refusal.code) return {refusal.reason, code + ": " + refusal.words};
    }
    const bool isSentence = end != std::string::npos && !message.substr(end).starts_with(" : ");
    if (isSentence && response.status < 429) {
        return {Reason::WrongProject,
                "correct firebase_project and firebase_web_key in settings.json: " + message};
    }
    return {Reason::Failed, code.empty() || isSentence ? response.error : code};
}

// --- Calls

Json answerOf(const HttpResponse& response) {
    if (!response.IsSuccess()) throw errorOf(response);
    Json answer = Json::parse(response.body, nullptr, false);
    if (!answer.is_object()) throw AuthError(Reason::Failed, "the identity service talks nonsense");
    return answer;
}

std::string withKey(const std::string& address) {
    return address + "?key=" + UrlText::Escaped(Project::WebKey());
}

// A call that never left may be made again.
Task<Json> askAccounts(std::string method, Json request) {
    const Http::Headers headers{{"Content-Type", "application/json"}};
    const std::string address = withKey(Project::IdentityAddress() + "/v1/accounts:" + method);
    for (Patience patience;;) {
        const HttpResponse response = co_await Http::Post(address, request.dump(), headers);
        if (response.isSent || patience.HasEnded()) co_return answerOf(response);
        co_await WaitRealSeconds(1);
    }
}

// Its public settings are there for whoever has a right key.
Task<> askForProject() {
    const HttpResponse response = co_await Http::Get(withKey(Project::IdentityAddress() + "/v1/projects"));
    answerOf(response);
}

Json signInRequest(const AuthCredential& credential) {
    std::string proof =
        "providerId=" + credential.provider + "&id_token=" + UrlText::Escaped(credential.idToken);
    if (!credential.rawNonce.empty()) proof += "&nonce=" + UrlText::Escaped(credential.rawNonce);
    if (!credential.accessToken.empty()) proof += "&access_token=" + UrlText::Escaped(credential.accessToken);
    return {{"postBody", proof}, {"requestUri", "http://localhost"}, {"returnSecureToken", true}};
}

// --- Accounts as the service tells of them, and as the session file keeps them

std::string textIn(const Json& object, const char* name) {
    const auto found = object.find(name);
    return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

Json jsonOf(const AuthUser& user) {
    const auto created =
        std::chrono::duration_cast<std::chrono::milliseconds>(user.created.time_since_epoch());
    Json account{{"localId", user.uid}, {"createdAt", std::to_string(created.count())}};
    account["providerUserInfo"] = Json::array();
    for (const AuthProvider& provider : user.providers) {
        account["providerUserInfo"].push_back(
            {{"providerId", provider.id}, {"email", provider.email}, {"displayName", provider.displayName}});
    }
    return account;
}

AuthUser userOf(const Json& account) {
    AuthUser user;
    user.uid = textIn(account, "localId");
    user.created += std::chrono::milliseconds(std::atoll(textIn(account, "createdAt").c_str()));
    for (const Json& provider : account.value("providerUserInfo", Json::array())) {
        user.providers.push_back(
            {textIn(provider, "providerId"), textIn(provider, "email"), textIn(provider, "displayName")});
    }
    user.isAnonymous = user.providers.empty();
    return user;
}

Task<Json> lookUp(std::string idToken) {
    const Json request{{"idToken", idToken}};
    const Json answer = co_await askAccounts("lookup", request);
    const Json accounts = answer.value("users", Json::array());
    if (accounts.empty()) throw AuthError(Reason::NotSignedIn, "this user was deleted");
    co_return accounts.front();
}

bool isProvedBy(const Json& account, const AuthCredential& credential) {
    const std::string subject = textIn(TokenClaims::Of(credential.idToken), "sub");
    return std::ranges::any_of(account.value("providerUserInfo", Json::array()), [&](const Json& provider) {
        return textIn(provider, "providerId") == credential.provider && textIn(provider, "rawId") == subject;
    });
}

}  // namespace

// --- Tokens

// The two services name the same things in two ways.
HostedAccounts::Tokens::Tokens(const Json& answer)
    : refreshToken(textIn(answer, "refreshToken") + textIn(answer, "refresh_token")),
      idToken(textIn(answer, "idToken") + textIn(answer, "id_token")),
      seconds(std::atof((textIn(answer, "expiresIn") + textIn(answer, "expires_in")).c_str())),
      came(WorldTime::Now()),
      cameRealNow(Clock::RealNow()) {
    if (idToken.empty()) throw AuthError(Reason::Failed, "the identity service talks nonsense");
    const std::string project = textIn(TokenClaims::Of(idToken), "aud");
    if (project == Project::Id()) return;
    throw AuthError(Reason::WrongProject, "firebase_web_key is that of the project \"" + project +
                                              "\", but firebase_project names \"" + Project::Id() +
                                              "\": correct one of them in settings.json");
}

// The device's clock may be turned back, and the game's stands still while the device sleeps.
double HostedAccounts::Tokens::SecondsLeft() const {
    const std::chrono::duration<double> passed = WorldTime::Now() - came;
    return seconds - std::max(passed.count(), Clock::RealNow() - cameRealNow);
}

bool HostedAccounts::IsUsable(const std::string& refused) const {
    return session && session->tokens.idToken != refused && session->tokens.SecondsLeft() > 0;
}

Task<std::string> HostedAccounts::IdToken(std::string refused) {
    const bool isDue = session && session->tokens.SecondsLeft() < renewalSeconds;
    for (Patience patience; session && (isDue || !IsUsable(refused));) {
        try {
            co_await Renew();
            break;
        } catch (const AuthError& error) {
            if (IsUsable(refused)) break;
            const bool isPassing = error.reason == Reason::Offline || error.reason == Reason::Failed;
            if (!isPassing || patience.HasEnded()) throw;
        }
        co_await WaitRealSeconds(1);
    }
    if (!session) throw AuthError(Reason::NotSignedIn, "nobody is signed in");
    co_return session->tokens.idToken;
}

// Many calls may need a new token at once: one is fetched for all.
Task<> HostedAccounts::Renew() {
    if (!renewal || renewal->isDone) {
        renewal = std::make_shared<Renewal>();
        FetchTokens(renewal).Detach();
    }
    const auto running = renewal;
    while (!running->isDone) co_await NextFrame();
    if (running->failure) throw AuthError(*running->failure);
}

Task<> HostedAccounts::FetchTokens(std::shared_ptr<Renewal> running) {
    const std::string known = session->tokens.refreshToken;
    const Http::Headers headers{{"Content-Type", "application/x-www-form-urlencoded"}};
    const std::string request = "grant_type=refresh_token&refresh_token=" + UrlText::Escaped(known);
    try {
        const HttpResponse response =
            co_await Http::Post(withKey(Project::TokenAddress() + "/v1/token"), request, headers);
        const Tokens tokens(answerOf(response));
        const bool isSameSession = session && session->tokens.refreshToken == known;
        if (isSameSession) session->tokens = tokens;
        if (isSameSession && tokens.refreshToken != known) Keep(session->user, tokens);
    } catch (const AuthError& error) {
        running->failure = error;
    }
    running->isDone = true;
}

// --- The session

SessionFile HostedAccounts::File() { return SessionFile("session_" + Project::Id()); }

std::optional<HostedAccounts::Session> HostedAccounts::Read() {
    const std::vector<std::string> texts = File().Read();
    for (const std::string& text : texts) {
        const Json kept = Json::parse(text, nullptr, false);
        Session found;
        found.tokens.refreshToken = textIn(kept, "refreshToken");
        if (found.tokens.refreshToken.empty()) continue;
        found.user = userOf(kept);
        return found;
    }
    if (!texts.empty()) File().SetAside();
    return {};
}

void HostedAccounts::Keep(AuthUser user, Tokens tokens) {
    Json kept = jsonOf(user);
    kept["refreshToken"] = tokens.refreshToken;
    try {
        File().Write(kept.dump());
    } catch (const FileError& error) {
        throw AuthError(Reason::Failed, error.what());
    }
    session = {std::move(user), std::move(tokens)};
}

Task<std::optional<AuthUser>> HostedAccounts::Resume() {
    if (!Project::IsIdPossible()) {
        throw AuthError(Reason::WrongProject,
                        "firebase_project in settings.json must be the project's ID, and \"" + Project::Id() +
                            "\" can only be its name");
    }
    session = Read();
    const std::optional<AuthUser> user = session ? std::optional(session->user) : std::nullopt;
    try {
        auto call = user ? Renew() : askForProject();
        co_await call;
    } catch (const AuthError& error) {
        if (error.reason == Reason::WrongProject) throw;
        Log::Warning(std::string("the identity service said at the start: ") + error.what());
        // Only the service's own word ends a session. A guest's lasts as long as the account: nobody could
        // sign in to it again.
        const bool isGone = error.reason == Reason::NotSignedIn;
        const bool isOver = error.reason == Reason::SessionEnded && user && !user->isAnonymous;
        if (!isGone && !isOver) co_return user;
        SignOut();
        co_return std::nullopt;
    }
    co_return user;
}

void HostedAccounts::SignOut() {
    session.reset();
    File().Delete();
}

// --- Signing in

Task<AuthUser> HostedAccounts::SignUp() {
    const Json request{{"returnSecureToken", true}};
    const Json answer = co_await askAccounts("signUp", request);
    const Tokens tokens(answer);
    AuthUser guest;
    guest.uid = textIn(answer, "localId");
    guest.created += std::chrono::seconds(TokenClaims::Of(tokens.idToken).value("auth_time", int64_t{0}));
    Keep(guest, tokens);
    co_return guest;
}

Task<AuthUser> HostedAccounts::SignIn(AuthCredential credential) {
    const Json answer = co_await askAccounts("signInWithIdp", signInRequest(credential));
    if (answer.value("needConfirmation", false)) {
        throw AuthError(Reason::EmailInUse, "another player signs in with this mail address");
    }
    const Tokens tokens(answer);
    const Json account = co_await lookUp(tokens.idToken);
    const AuthUser user = userOf(account);
    Keep(user, tokens);
    co_return user;
}

Task<AuthUser> HostedAccounts::Link(AuthCredential credential) {
    const AuthUser guest = session->user;
    Json request = signInRequest(credential);
    const std::string idToken = co_await IdToken();
    request["idToken"] = idToken;
    Tokens tokens = session->tokens;
    std::optional<AuthError> refusal;
    try {
        const Json answer = co_await askAccounts("signInWithIdp", request);
        tokens = Tokens(answer);
    } catch (const AuthError& error) {
        if (error.reason != Reason::AlreadyInUse) throw;
        refusal = error;
    }
    const Json account = co_await lookUp(tokens.idToken);
    // The answer to an earlier call may have been lost: then the account is this player's own.
    if (refusal && !isProvedBy(account, credential)) throw AuthError(*refusal);
    const AuthUser user = userOf(account);
    if (IsStill(guest)) Keep(user, tokens);
    co_return user;
}

Task<> HostedAccounts::Reauthenticate(AuthCredential credential) {
    const AuthUser user = session->user;
    const Json answer = co_await askAccounts("signInWithIdp", signInRequest(credential));
    // An account that nobody plays with must not become a user by this: who links it later would be refused.
    if (answer.value("isNewUser", false)) {
        const Json request{{"idToken", textIn(answer, "idToken")}};
        co_await askAccounts("delete", request);
    }
    if (textIn(answer, "localId") != user.uid || answer.value("needConfirmation", false)) {
        throw AuthError(Reason::Refused, "this is another player's account");
    }
    const Tokens tokens(answer);
    if (IsStill(user)) Keep(user, tokens);
}

Task<> HostedAccounts::Delete() {
    const std::string idToken = co_await IdToken();
    const Json request{{"idToken", idToken}};
    try {
        co_await askAccounts("delete", request);
    } catch (const AuthError& error) {
        // Deleted already: the answer to an earlier call was lost.
        if (error.reason != Reason::NotSignedIn) throw;
    }
}

}  // namespace engine
