#include "platform/documents/Documents.h"

#include <algorithm>

#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/documents/DocumentServer.h"
#include "platform/documents/EmbeddedDocuments.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/WorldTime.h"

namespace engine {
namespace {

constexpr int mostAttempts = 25;  // of each round at least one transaction comes through

struct Listening {
    DocumentPath path;
    Documents::Callback callback;
};

struct State {
    std::vector<std::weak_ptr<Listening>> listeners;
    std::unique_ptr<EmbeddedDocuments> service;  // the thread's own
    WorkQueue thread{1};                         // one call after another; ends first
};

State& state() {
    static State instance;
    return instance;
}

EmbeddedDocuments& service(const std::filesystem::path& data, const std::filesystem::path& server) {
    std::unique_ptr<EmbeddedDocuments>& instance = state().service;
    if (!instance) instance = std::make_unique<EmbeddedDocuments>(data, server);
    return *instance;
}

DocumentCaller player() {
    const auto& user = Auth::CurrentUser();
    return {user ? user->uid : "", false};
}

const DocumentCaller studio{"", true};

// The way from the game to the service, with all that can go wrong on it.
Task<> goOut() {
    const auto line = co_await ServiceLine::Reach("documents");
    if (line == ServiceLine::Result::Offline) {
        throw DocumentError(DocumentError::Reason::Offline, "no connection");
    }
    if (line == ServiceLine::Result::Failed) {
        throw DocumentError(DocumentError::Reason::Failed, "the document service is in trouble");
    }
}

// Runs a step on the service's thread. Whatever fails there is a DocumentError.
template <class Step>
auto call(Step step) -> Task<std::invoke_result_t<Step&, EmbeddedDocuments&>> {
    const auto work = [step, data = Files::DataFolder() / "hosted",
                       server = Hosted::Folder() / "server"]() mutable {
        try {
            return step(service(data, server));
        } catch (const DocumentError&) {
            throw;
        } catch (const std::exception& error) {
            throw DocumentError(DocumentError::Reason::Failed, error.what());
        }
    };
    co_return co_await state().thread.Run(work);
}

void tellListeners(const std::vector<DocumentPath>& changed);

struct Commit {
    bool isDone = false;
    std::vector<DocumentPath> changed;
};

Task<bool> commit(DocumentCaller caller, std::vector<EmbeddedDocuments::Read> reads,
                  std::vector<DocumentWrite> writes) {
    const Timestamp now = Timestamp::From(WorldTime::Now());
    // Saves are large: the step shares them instead of copying them on its way.
    const auto shared = std::make_shared<const std::vector<DocumentWrite>>(std::move(writes));
    const auto step = [=](EmbeddedDocuments& documents) {
        Commit result;
        result.isDone = documents.Commit(caller, reads, *shared, now, result.changed);
        return result;
    };
    const Commit result = co_await call(step);
    if (result.isDone) tellListeners(result.changed);
    co_return result.isDone;
}

Task<> write(DocumentCaller caller, DocumentWrite single) {
    std::vector<DocumentWrite> writes;
    writes.push_back(std::move(single));
    co_await commit(std::move(caller), {}, std::move(writes));
}

Task<> writeAsPlayer(DocumentWrite single) {
    co_await goOut();
    co_await write(player(), std::move(single));
}

Task<EmbeddedDocuments::Versioned> read(DocumentCaller caller, DocumentPath path) {
    const auto step = [=](EmbeddedDocuments& documents) { return documents.Get(caller, path); };
    co_return co_await call(step);
}

// Only the listener's own handle keeps it beside the running call: without one it has been stopped.
bool isStopped(const std::shared_ptr<Listening>& listening) { return listening.use_count() == 1; }

// Tells the document as it is now. A line that is cut delays the news until it is back.
Task<> tell(std::shared_ptr<Listening> listening) {
    while (!isStopped(listening)) {
        try {
            co_await goOut();
            const auto found = co_await read(player(), listening->path);
            if (!isStopped(listening)) listening->callback(found.document);
            co_return;
        } catch (const DocumentError& error) {
            if (error.reason == DocumentError::Reason::Refused) {
                Log::Warning(std::string("a listener was refused: ") + error.what());
                co_return;
            }
        }
        co_await WaitRealSeconds(1);
    }
}

void tellListeners(const std::vector<DocumentPath>& changed) {
    std::erase_if(state().listeners, [](const auto& listener) { return listener.expired(); });
    for (const auto& entry : std::vector(state().listeners)) {
        const auto listening = entry.lock();
        if (listening && std::find(changed.begin(), changed.end(), listening->path) != changed.end()) {
            tell(listening).Detach();
        }
    }
}

}  // namespace

Task<Document> Documents::Get(DocumentPath path) {
    co_await goOut();
    const auto found = co_await read(player(), std::move(path));
    co_return found.document;
}

Task<> Documents::Set(DocumentPath path, Fields fields) {
    return writeAsPlayer({DocumentWrite::Kind::Set, std::move(path), std::move(fields)});
}

Task<> Documents::Merge(DocumentPath path, Fields fields) {
    return writeAsPlayer({DocumentWrite::Kind::Merge, std::move(path), std::move(fields)});
}

Task<> Documents::Update(DocumentPath path, Fields fields) {
    return writeAsPlayer({DocumentWrite::Kind::Update, std::move(path), std::move(fields)});
}

Task<> Documents::Delete(DocumentPath path) {
    return writeAsPlayer({DocumentWrite::Kind::Delete, std::move(path), {}});
}

Task<std::vector<Document>> Documents::Find(DocumentQuery query) {
    co_await goOut();
    const auto step = [caller = player(), query](EmbeddedDocuments& documents) {
        return documents.Find(caller, query);
    };
    co_return co_await call(step);
}

Task<int> Documents::Count(DocumentQuery query) {
    co_await goOut();
    const auto step = [caller = player(), query](EmbeddedDocuments& documents) {
        return documents.Count(caller, query);
    };
    co_return co_await call(step);
}

Task<> Documents::Transact(const Body& body) {
    const Body ownBody = body;  // the caller's may be gone before the last attempt
    const DocumentCaller caller = player();
    for (int attempt = 0; attempt < mostAttempts; ++attempt) {
        DocumentTransaction transaction;
        co_await ownBody(transaction);
        co_await goOut();
        std::vector<EmbeddedDocuments::Read> reads;
        for (const auto& done : transaction.reads) reads.push_back({done.path, done.version});
        const bool isWritten = co_await commit(caller, std::move(reads), std::move(transaction.writes));
        if (isWritten) co_return;
    }
    throw DocumentError(DocumentError::Reason::Contended, "too many others write the same document");
}

DocumentListener Documents::Listen(DocumentPath path, Callback callback) {
    const auto listening = std::make_shared<Listening>(Listening{std::move(path), std::move(callback)});
    state().listeners.push_back(listening);
    tell(listening).Detach();
    DocumentListener handle;
    handle.registration = listening;
    return handle;
}

Task<Document> DocumentTransaction::Get(DocumentPath path) {
    co_await goOut();
    const auto found = co_await read(player(), path);
    reads.push_back({std::move(path), found.version});
    co_return found.document;
}

void DocumentTransaction::Set(DocumentPath path, Fields fields) {
    writes.push_back({DocumentWrite::Kind::Set, std::move(path), std::move(fields)});
}

void DocumentTransaction::Merge(DocumentPath path, Fields fields) {
    writes.push_back({DocumentWrite::Kind::Merge, std::move(path), std::move(fields)});
}

void DocumentTransaction::Update(DocumentPath path, Fields fields) {
    writes.push_back({DocumentWrite::Kind::Update, std::move(path), std::move(fields)});
}

Task<Document> DocumentServer::Read(DocumentPath path) {
    const auto found = co_await read(studio, std::move(path));
    co_return found.document;
}

Task<> DocumentServer::Write(DocumentWrite single) { return write(studio, std::move(single)); }

}  // namespace engine
