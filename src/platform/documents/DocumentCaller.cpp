#include "platform/documents/DocumentCaller.h"

#include "platform/auth/Auth.h"
#include "platform/documents/Documents.h"

namespace engine {
namespace {

DocumentError::Reason reasonOf(const AuthError& error) {
    using Reason = DocumentError::Reason;
    if (error.reason == AuthError::Reason::Offline) return Reason::Offline;
    return error.reason == AuthError::Reason::Failed ? Reason::Failed : Reason::Refused;
}

}  // namespace

Task<DocumentCaller> DocumentCaller::Player(std::string refusedToken) {
    const auto& user = Auth::CurrentUser();
    if (!user) co_return DocumentCaller{};
    DocumentCaller caller{user->uid};
    try {
        caller.idToken = co_await Auth::IdToken(std::move(refusedToken));
    } catch (const AuthError& error) {
        throw DocumentError(reasonOf(error), error.what());
    }
    co_return caller;
}

}  // namespace engine
