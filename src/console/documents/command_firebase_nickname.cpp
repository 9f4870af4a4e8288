/*
 * Reads a player's name by user id from the chosen server's collection, and answers Fail without
 * asking the server when nobody is signed in.
 */
#include "console/documents/command_firebase_nickname.h"

#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"

namespace orvanthal {

engine::Task<TextField> command_firebase_nickname::Load(std::string serverType, std::string uid) {
    if (!firebase::isSigned()) co_return TextField{ServerResult::Fail, "", "Not signed in"};
    co_return co_await TextField::Read(engine::Path(CloudCall::Collection("nickname", serverType), uid),
                                       "nickname");
}

}  // namespace orvanthal
