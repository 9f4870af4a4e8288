/*
 * Reads, stores and looks up player nicknames in a cloud collection where a player's document is
 * found by their uid. The coroutines that talk to the server first turn away a player who isn't
 * signed in, then count the call, then await one request and turn its exceptions into a result, so
 * callers look at the result instead of catching. A name that was loaded or stored is also kept in
 * firebase::nickname; the two existence checks leave that copy alone.
 */
#include "backend/firebase_store_nickname.h"

#include "app/config_system.h"
#include "app/tool.h"
#include "backend/firebase.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/documents/Documents.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using Answer = firebase_store_nickname::Answer;

// The uid names the document, so a player must be signed in; the coroutines below check that
// before they come here.
engine::DocumentPath ownPath() {
    return engine::Path(firebase_store_nickname::collection_name(), firebase::uid());
}

// Counts attempts: it runs before the request is awaited, so a request that fails is counted too.
void countCall() { userData::Set_count_call_firestore(userData::count_call_firestore() + 1); }

}  // namespace

std::string firebase_store_nickname::collection_name() {
    return config_system::isLive() ? "nickname" : "nickname_test";
}

// Needs no request: uid "k7Qm2xZp" gives "k7Qm2x", and a uid of fewer than six characters is taken
// whole.
std::string firebase_store_nickname::DefaultName() { return firebase::uid().substr(0, 6); }

engine::Task<Answer> firebase_store_nickname::CheckUserNicknameDocumentExists() {
    if (!firebase::isSigned()) co_return Answer{ServerResult::Fail, "", "Not signed in"};
    countCall();
    try {
        const engine::Document document = co_await engine::Documents::Get(ownPath());
        if (document.exists) co_return Answer{ServerResult::Success, "", "User nickname document exists"};
        co_return Answer{ServerResult::NoData, "", "User nickname document does not exist"};
    } catch (...) {
        const std::string reason = engine::Errors::Text(std::current_exception());
        engine::Log::Warning("|||||||||||||||||| 사용자 닉네임 문서 존재 여부 확인 중 오류 발생: " + reason);
        co_return Answer{ServerResult::Fail, "", reason};
    }
}

engine::Task<Answer> firebase_store_nickname::Get() {
    if (!firebase::isSigned()) co_return Answer{ServerResult::Fail, "", "Not signed in"};
    countCall();
    try {
        const engine::Document document = co_await engine::Documents::Get(ownPath());
        if (!document.exists) co_return Answer{ServerResult::NoData, "", "Document not found"};
        const engine::Value* field = document.fields.Find("nickname");
        // A missing field and a field that isn't a string both end as null here, and so as
        // KeyNotFound.
        const std::string* text = field ? field->As<std::string>() : nullptr;
        if (!text) co_return Answer{ServerResult::KeyNotFound, "", "Field 'nickname' not found"};
        firebase::nickname = *text;
        co_return Answer{ServerResult::Success, *text, "Load success"};
    } catch (...) {
        co_return Answer{ServerResult::Fail, "", engine::Errors::Text(std::current_exception())};
    }
}

engine::Task<Answer> firebase_store_nickname::CheckNicknameExists(std::string nickname) {
    if (!firebase::isSigned()) co_return Answer{ServerResult::Fail, "", "Not signed in"};
    countCall();
    engine::DocumentQuery sameName;
    sameName.collection = engine::Path(collection_name());
    sameName.field = "nickname";
    sameName.test = engine::DocumentQuery::Test::Equal;
    sameName.value = nickname;
    try {
        // The whole collection is counted, the player's own document included, so asking for one's
        // own stored name gives AlreadyExists.
        const int count = co_await engine::Documents::Count(sameName);
        if (count > 0) {
            co_return Answer{ServerResult::AlreadyExists, "", "Nickname already exists"};
        }
        co_return Answer{ServerResult::NoData, "", "Nickname available"};
    } catch (...) {
        const std::string reason = engine::Errors::Text(std::current_exception());
        engine::Log::Warning("|||||||||||||||||| 닉네임 존재 여부 확인 중 오류 발생: " + reason);
        // Error, where the other methods answer Fail, keeps a failed lookup apart from a player
        // who isn't signed in.
        co_return Answer{ServerResult::Error, "", reason};
    }
}

engine::Task<ServerResult> firebase_store_nickname::Set(std::string nickname) {
    if (!firebase::isSigned()) co_return ServerResult::Fail;
    countCall();
    const engine::Fields fields{{"nickname", nickname}};
    try {
        co_await engine::Documents::Merge(ownPath(), fields);
    } catch (...) {
        engine::Log::Warning("|||||||||||||||||| 닉네임 저장 중 오류 발생 (Set): " +
                             engine::Errors::Text(std::current_exception()));
        co_return ServerResult::Fail;
    }
    tool::tshow("+++ the nickname is stored");
    // Comes after the merge, so a failed write leaves the former name in place.
    firebase::nickname = nickname;
    co_return ServerResult::Success;
}

// Not a coroutine itself: the assignment runs during the call, before anyone awaits the task that
// Set returns.
engine::Task<ServerResult> firebase_store_nickname::SetNew() {
    // The player has this name at once, whatever becomes of the writing.
    firebase::nickname = DefaultName();
    return Set(DefaultName());
}

}  // namespace orvanthal
