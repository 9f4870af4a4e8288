#include "platform/documents/Documents.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/documents/DocumentServer.h"
#include "platform/documents/EmbeddedDocumentService.h"
#include "platform/documents/FirestoreClient.h"
#include "platform/hosted/Project.h"
#include "platform/tasks/Answer.h"
#include "platform/tasks/Waits.h"

namespace engine {
namespace {

using Kind = DocumentWrite::Kind;
using Reason = DocumentError::Reason;

constexpr int mostAttempts = 25;

DocumentError contended() {
    return DocumentError(Reason::Contended, "too many others write the same document");
}

struct Listening {
    DocumentPath path;
    Documents::Callback callback;
};

std::unique_ptr<DocumentService> chosenService() {
    if (!Project::IsHosted()) return std::make_unique<EmbeddedDocumentService>();
    return std::make_unique<FirestoreClient>(Project::DocumentsAddress(), Project::Id());
}

struct State {
    std::vector<std::weak_ptr<Listening>> listeners;
    std::optional<Answer<bool>> lastTurnEnded;
    std::unique_ptr<DocumentService> service = chosenService();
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

const DocumentCaller studio{"", true};
const FieldNames allFields;

Task<Document> readDocument(DocumentCaller caller, DocumentPath path) {
    VersionedDocument found = co_await state().service->Get(std::move(caller), std::move(path), allFields);
    co_return std::move(found.document);
}

// Tells the document as it is now; again after each change, where the service itself tells of none. A line
// that is cut delays the news until it is back.
Task<> tell(std::weak_ptr<Listening> listener, DocumentPath path) {
    const float pause = state().service->SecondsBetweenLooks();
    std::optional<int64_t> told;
    while (!listener.expired()) {
        std::optional<VersionedDocument> found;
        try {
            DocumentCaller caller = co_await DocumentCaller::Player();
            found = co_await state().service->Get(std::move(caller), path, allFields);
        } catch (const DocumentError& error) {
            if (error.reason == Reason::Refused) {
                Log::Warning(std::string("a listener was refused: ") + error.what());
                co_return;
            }
        }
        if (found && told != found->version) {
            told = found->version;
            if (const auto listening = listener.lock()) listening->callback(found->document);
        }
        if (found && pause == 0) co_return;
        co_await WaitRealSeconds(std::max(pause, 1.0f));
    }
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
    const auto changed =
        co_await state().service->Commit(std::move(caller), std::move(reads), std::move(writes));
    if (changed) tellListeners(*changed);
    co_return changed.has_value();
}

Task<> write(DocumentCaller caller, DocumentWrite single) {
    std::vector<DocumentVersion> nothingRead;
    std::vector<DocumentWrite> writes;
    writes.push_back(std::move(single));
    const bool isWritten = co_await commit(std::move(caller), std::move(nothingRead), std::move(writes));
    if (!isWritten) throw contended();
}

Task<> write(DocumentWrite single) {
    DocumentCaller caller = co_await DocumentCaller::Player();
    co_await write(std::move(caller), std::move(single));
}

}  // namespace

Task<Document> Documents::Get(DocumentPath path) {
    DocumentCaller caller = co_await DocumentCaller::Player();
    co_return co_await readDocument(std::move(caller), std::move(path));
}

Task<> Documents::Set(DocumentPath path, Fields fields) {
    return write({Kind::Set, std::move(path), std::move(fields)});
}

Task<> Documents::Merge(DocumentPath path, Fields fields) {
    return write({Kind::Merge, std::move(path), std::move(fields)});
}

Task<> Documents::Update(DocumentPath path, Fields fields) {
    return write({Kind::Update, std::move(path), std::move(fields)});
}

Task<> Documents::Delete(DocumentPath path) { return write({Kind::Delete, std::move(path), {}}); }

Task<std::vector<Document>> Documents::Find(DocumentQuery query) {
    DocumentCaller caller = co_await DocumentCaller::Player();
    co_return co_await state().service->Find(std::move(caller), std::move(query));
}

Task<int> Documents::Count(DocumentQuery query) {
    DocumentCaller caller = co_await DocumentCaller::Player();
    co_return co_await state().service->Count(std::move(caller), std::move(query));
}

Task<> Documents::Transact(const Body& body) {
    const Body ownBody = body;  // the caller's may be gone before the last attempt
    const DocumentCaller caller = co_await DocumentCaller::Player();
    std::optional<Turn> turn;
    for (int attempt = 0; attempt < mostAttempts; ++attempt) {
        if (attempt == 1) co_await turn.emplace().Wait();
        DocumentTransaction transaction(caller);
        co_await ownBody(transaction);
        const bool isWritten =
            co_await commit(caller, std::move(transaction.reads), std::move(transaction.writes));
        if (isWritten) co_return;
    }
    throw contended();
}

DocumentListener Documents::Listen(DocumentPath path, Callback callback) {
    const auto listening = std::make_shared<Listening>(Listening{path, std::move(callback)});
    state().listeners.push_back(listening);
    tell(listening, std::move(path)).Detach();
    DocumentListener handle;
    handle.registration = listening;
    return handle;
}

Task<Document> DocumentTransaction::Get(DocumentPath path, FieldNames fields) {
    if (!writes.empty()) throw DocumentError(Reason::Failed, "a transaction reads first and writes then");
    VersionedDocument found = co_await state().service->Get(caller, path, std::move(fields));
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
    const Document mark = co_await Read(Path("admins", uid));
    co_return mark.exists;
}

void DocumentService::Use(std::unique_ptr<DocumentService> service) { state().service = std::move(service); }

}  // namespace engine
