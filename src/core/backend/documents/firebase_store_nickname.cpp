/*
 * Stores the player's nickname in a document and mirrors it in firebase::nickname. Get and Set
 * touch that mirror only once the server has answered, whereas SetNew fills it before the writing
 * starts. CheckNicknameExists searches the whole collection but reserves nothing, and Set doesn't
 * look for duplicates, so a caller who wants an unused name has to ask first.
 */
#include "backend/documents/firebase_store_nickname.h"

#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"
#include "platform/base/Errors.h"
#include "platform/documents/Documents.h"

namespace orvanthal {
namespace {

using Answer = firebase_store_nickname::Answer;

}  // namespace

std::string firebase_store_nickname::collection_name() { return CloudCall::Collection("nickname"); }

// The uid "k3Xb9QzT" gives "k3Xb9Q". A shorter uid is used whole, and an empty one gives an empty
// name.
std::string firebase_store_nickname::DefaultName() { return firebase::uid().substr(0, 6); }

engine::Task<Answer> firebase_store_nickname::CheckUserNicknameDocumentExists() {
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return Answer{ServerResult::Fail, "", "Not signed in"};
    try {
        const engine::Document document = co_await engine::Documents::Get(*path);
        // Only the document counts here: one without the field "nickname" is a Success, although
        // Get answers KeyNotFound for it.
        if (document.exists) co_return Answer{ServerResult::Success, "", "User nickname document exists"};
        co_return Answer{ServerResult::NoData, "", "User nickname document does not exist"};
    } catch (...) {
        const std::string reason = CloudCall::LogFailure(" 사용자 닉네임 문서 존재 여부 확인 중 오류 발생: ");
        co_return Answer{ServerResult::Fail, "", reason};
    }
}

engine::Task<Answer> firebase_store_nickname::Get() {
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return Answer{ServerResult::Fail, "", "Not signed in"};
    try {
        const engine::Document document = co_await engine::Documents::Get(*path);
        if (!document.exists) co_return Answer{ServerResult::NoData, "", "Document not found"};
        const engine::Value* field = document.fields.Find("nickname");
        // A field that holds something other than text is treated like a missing one.
        const std::string* text = field ? field->As<std::string>() : nullptr;
        if (!text) co_return Answer{ServerResult::KeyNotFound, "", "Field 'nickname' not found"};
        firebase::nickname = *text;
        co_return Answer{ServerResult::Success, *text, "Load success"};
    } catch (...) {
        // The error's text goes to the caller as the message. It has to be fetched inside the
        // handler, where current_exception still refers to this error.
        co_return Answer{ServerResult::Fail, "", engine::Errors::Text(std::current_exception())};
    }
}

engine::Task<Answer> firebase_store_nickname::CheckNicknameExists(std::string nickname) {
    if (!firebase::isSigned()) co_return Answer{ServerResult::Fail, "", "Not signed in"};
    CloudCall::Count();
    engine::DocumentQuery sameName;
    sameName.collection = engine::Path(collection_name());
    sameName.field = "nickname";
    sameName.test = engine::DocumentQuery::Test::Equal;
    sameName.value = nickname;
    try {
        // Only the number of matching documents is asked for, not the documents themselves.
        const int count = co_await engine::Documents::Count(sameName);
        if (count > 0) {
            co_return Answer{ServerResult::AlreadyExists, "", "Nickname already exists"};
        }
        co_return Answer{ServerResult::NoData, "", "Nickname available"};
    } catch (...) {
        const std::string reason = CloudCall::LogFailure(" 닉네임 존재 여부 확인 중 오류 발생: ");
        // Error means that the question failed, Fail above that nobody is signed in. Neither says
        // that the name is free; only NoData does.
        co_return Answer{ServerResult::Error, "", reason};
    }
}

engine::Task<ServerResult> firebase_store_nickname::Set(std::string nickname) {
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return ServerResult::Fail;
    const engine::Fields fields{{"nickname", nickname}};
    try {
        // Merging changes this one field and leaves others in the document as they are.
        co_await engine::Documents::Merge(*path, fields);
    } catch (...) {
        CloudCall::LogFailure(" 닉네임 저장 중 오류 발생 (Set): ");
        co_return ServerResult::Fail;
    }
    tool::tshow("+++ the nickname is stored");
    // Set after the co_await, so a failed writing leaves the previous name in use.
    firebase::nickname = nickname;
    co_return ServerResult::Success;
}

// Not a coroutine itself: the assignment runs during the call, and the task returned is that of
// Set. If the writing fails, the default name stays in firebase::nickname.
engine::Task<ServerResult> firebase_store_nickname::SetNew() {
    // The player has this name at once, whatever becomes of the writing.
    firebase::nickname = DefaultName();
    return Set(DefaultName());
}

}  // namespace orvanthal
