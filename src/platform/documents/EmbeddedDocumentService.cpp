#include "platform/documents/EmbeddedDocumentService.h"

#include "platform/hosted/ServiceLine.h"
#include "platform/time/WorldTime.h"

namespace engine {

// Takes a step to the service's thread. Whatever fails on the way or there is a DocumentError.
template <class Step>
auto EmbeddedDocumentService::Call(const DocumentCaller& caller, Step step)
    -> Task<std::invoke_result_t<Step&, EmbeddedDocuments&>> {
    if (!caller.isStudio) {
        const auto line = co_await ServiceLine::Reach("documents");
        if (line == ServiceLine::Result::Offline)
            throw DocumentError(DocumentError::Reason::Offline, "no connection");
        if (line == ServiceLine::Result::Failed) {
            throw DocumentError(DocumentError::Reason::Failed, "the document service is in trouble");
        }
    }
    try {
        co_return co_await service.Run(step);
    } catch (const DocumentError&) {
        throw;
    } catch (const std::exception& error) {
        throw DocumentError(DocumentError::Reason::Failed, error.what());
    }
}

Task<VersionedDocument> EmbeddedDocumentService::Get(DocumentCaller caller, DocumentPath path,
                                                     FieldNames fields) {
    const auto step = [&](EmbeddedDocuments& documents) { return documents.Get(caller, path, fields); };
    co_return co_await Call(caller, step);
}

Task<std::vector<Document>> EmbeddedDocumentService::Find(DocumentCaller caller, DocumentQuery query) {
    const auto step = [&](EmbeddedDocuments& documents) { return documents.Find(caller, query); };
    co_return co_await Call(caller, step);
}

Task<int> EmbeddedDocumentService::Count(DocumentCaller caller, DocumentQuery query) {
    const auto step = [&](EmbeddedDocuments& documents) { return documents.Count(caller, query); };
    co_return co_await Call(caller, step);
}

Task<DocumentService::Changed> EmbeddedDocumentService::Commit(DocumentCaller caller,
                                                               std::vector<DocumentVersion> reads,
                                                               std::vector<DocumentWrite> writes) {
    const auto step = [&, now = Timestamp::From(WorldTime::Now())](EmbeddedDocuments& documents) {
        return documents.Commit(caller, reads, writes, now);
    };
    const Changed changed = co_await Call(caller, step);
    if (changed) service.KeepCopy().Detach();
    if (!caller.isStudio && !writes.empty() && ServiceLine::TakeFailure("answers"))
        throw DocumentError(DocumentError::Reason::Failed, "the answer was lost");
    co_return changed;
}

}  // namespace engine
