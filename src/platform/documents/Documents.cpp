#include "platform/documents/Documents.h"

#include <algorithm>

#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/documents/DocumentServer.h"
#include "platform/documents/EmbeddedDocuments.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/hosted/ServiceThread.h"
#include "platform/tasks/Answer.h"
#include "platform/tasks/Waits.h"
#include "platform/time/WorldTime.h"

namespace engine {
namespace {

using Kind = DocumentWrite::Kind;
using Reason = DocumentError::Reason;

constexpr int mostAttempts = 25;

struct Listening {
    DocumentPath path;
    Documents::Callback callback;
};

struct State {
    std::vector<std::weak_ptr<Listening>> listeners;
    std::optional<Answer<bool>> lastTurnEnded;
    ServiceThread<EmbeddedDocuments> service;
};

State& state() {
    static State instance;
    return instance;
}

// A place in the line of the transactions that have to run again. Were they all to try at once, only one of
// each round would come through, and the last of a large reward's many would run out of attempts.
class Turn {
public:
    Turn() : before(std::exchange(state().lastTurnEnded, ended)) {}
    ~Turn() { ended.Set(true); }
    Turn(const Turn&) = delete;

    Task<> Wait() const {
        if (before) co_await *before;
    }

private:
    Answer<bool> ended;
    std::optional<Answer<bool>> before;
};

// A call carries the name of who made it, whoever is signed in when it arrives.
DocumentCaller player() {
    const auto& user = Auth::CurrentUser();
    return {user ? user->uid : "", false};
}

const DocumentCaller studio{"", true};

// Takes a step to the service's thread. Whatever fails on the way or there is a DocumentError.
template <class Step>
auto call(const DocumentCaller& caller, Step step) -> Task<std::invoke_result_t<Step&, EmbeddedDocuments&>> {
    if (!caller.isStudio) {
        const auto line = co_await ServiceLine::Reach("documents");
        if (line == ServiceLine::Result::Offline) throw DocumentError(Reason::Offline, "no connection");
        if (line == ServiceLine::Result::Failed) {
            throw DocumentError(Reason::Failed, "the document service is in trouble");
        }
    }
    try {
        co_return co_await state().service.Run(step);
    } catch (const DocumentError&) {
        throw;
    } catch (const std::exception& error) {
        throw DocumentError(Reason::Failed, error.what());
    }
}

Task<EmbeddedDocuments::Versioned> read(DocumentCaller caller, DocumentPath path) {
    const auto step = [&](EmbeddedDocuments& documents) { return documents.Get(caller, path); };
    co_return co_await call(caller, step);
}

Task<Document> readDocument(DocumentCaller caller, DocumentPath path) {
    auto found = co_await read(std::move(caller), std::move(path));
    co_return std::move(found.document);
}

// Tells the document as it is now. A line that is cut delays the news until it is back.
Task<> tell(std::weak_ptr<Listening> listener, DocumentPath path) {
    std::optional<Document> document;
    while (!document && !listener.expired()) {
        try {
            document = co_await readDocument(player(), path);
        } catch (const DocumentError& error) {
            if (error.reason == Reason::Refused) {
                Log::Warning(std::string("a listener was refused: ") + error.what());
                co_return;
            }
        }
        if (!document) co_await WaitRealSeconds(1);
    }
    if (const auto listening = listener.lock()) listening->callback(*document);
}

void tellListeners(const std::vector<DocumentPath>& changed) {
    std::erase_if(state().listeners, [](const auto& listener) { return listener.expired(); });
    for (const auto& listener : state().listeners) {
        const DocumentPath path = listener.lock()->path;
        if (std::ranges::find(changed, path) != changed.end()) tell(listener, path).Detach();
    }
}

// False when somebody has changed what was read.
Task<bool> commit(DocumentCaller caller, std::vector<DocumentVersion> reads,
                  std::vector<DocumentWrite> writes) {
    const auto step = [&, now = Timestamp::From(WorldTime::Now())](EmbeddedDocuments& documents) {
        return documents.Commit(caller, reads, writes, now);
    };
    const auto changed = co_await call(caller, step);
    if (changed) state().service.KeepCopy().Detach();
    if (!caller.isStudio && !writes.empty() && ServiceLine::TakeFailure("answers"))
        throw DocumentError(Reason::Failed, "the answer was lost");
    if (changed) tellListeners(*changed);
    co_return changed.has_value();
}

Task<> write(DocumentCaller caller, DocumentWrite single) {
    std::vector<DocumentVersion> nothingRead;
    std::vector<DocumentWrite> writes;
    writes.push_back(std::move(single));
    co_await commit(std::move(caller), std::move(nothingRead), std::move(writes));
}

}  // namespace

Task<Document> Documents::Get(DocumentPath path) { return readDocument(player(), std::move(path)); }

Task<> Documents::Set(DocumentPath path, Fields fields) {
    return write(player(), {Kind::Set, std::move(path), std::move(fields)});
}

Task<> Documents::Merge(DocumentPath path, Fields fields) {
    return write(player(), {Kind::Merge, std::move(path), std::move(fields)});
}

Task<> Documents::Update(DocumentPath path, Fields fields) {
    return write(player(), {Kind::Update, std::move(path), std::move(fields)});
}

Task<> Documents::Delete(DocumentPath path) { return write(player(), {Kind::Delete, std::move(path), {}}); }

Task<std::vector<Document>> Documents::Find(DocumentQuery query) {
    const DocumentCaller caller = player();
    const auto step = [&](EmbeddedDocuments& documents) { return documents.Find(caller, query); };
    co_return co_await call(caller, step);
}

Task<int> Documents::Count(DocumentQuery query) {
    const DocumentCaller caller = player();
    const auto step = [&](EmbeddedDocuments& documents) { return documents.Count(caller, query); };
    co_return co_await call(caller, step);
}

Task<> Documents::Transact(const Body& body) {
    const Body ownBody = body;  // the caller's may be gone before the last attempt
    const DocumentCaller caller = player();
    std::optional<Turn> turn;
    for (int attempt = 0; attempt < mostAttempts; ++attempt) {
        if (attempt == 1) co_await turn.emplace().Wait();
        DocumentTransaction transaction(caller.uid);
        co_await ownBody(transaction);
        const bool isWritten =
            co_await commit(caller, std::move(transaction.reads), std::move(transaction.writes));
        if (isWritten) co_return;
    }
    throw DocumentError(Reason::Contended, "too many others write the same document");
}

DocumentListener Documents::Listen(DocumentPath path, Callback callback) {
    const auto listening = std::make_shared<Listening>(Listening{path, std::move(callback)});
    state().listeners.push_back(listening);
    tell(listening, std::move(path)).Detach();
    DocumentListener handle;
    handle.registration = listening;
    return handle;
}

Task<Document> DocumentTransaction::Get(DocumentPath path) {
    if (!writes.empty()) throw DocumentError(Reason::Failed, "a transaction reads first and writes then");
    const DocumentCaller caller{uid, false};
    auto found = co_await read(caller, path);
    reads.push_back({std::move(path), found.version});
    co_return std::move(found.document);
}

void DocumentTransaction::Set(DocumentPath path, Fields fields) {
    writes.push_back({Kind::Set, std::move(path), std::move(fields)});
}

void DocumentTransaction::Merge(DocumentPath path, Fields fields) {
    writes.push_back({Kind::Merge, std::move(path), std::move(fields)});
}

void DocumentTransaction::Update(DocumentPath path, Fields fields) {
    writes.push_back({Kind::Update, std::move(path), std::move(fields)});
}

Task<Document> DocumentServer::Read(DocumentPath path) { return readDocument(studio, std::move(path)); }

Task<> DocumentServer::Write(DocumentWrite single) { return write(studio, std::move(single)); }

Task<bool> DocumentServer::IsAdmin(std::string uid) {
    const auto step = [&](EmbeddedDocuments& documents) { return documents.IsAdmin(uid); };
    co_return co_await call(studio, step);
}

}  // namespace engine
