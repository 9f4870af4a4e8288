#pragma once

#include "platform/documents/DocumentService.h"
#include "platform/documents/EmbeddedDocuments.h"
#include "platform/hosted/ServiceThread.h"

namespace engine {

// The way to the embedded document service: over a line that may fail, to the thread on which it lives.
class EmbeddedDocumentService : public DocumentService {
public:
    Task<VersionedDocument> Get(DocumentCaller caller, DocumentPath path, FieldNames fields) override;
    Task<std::vector<Document>> Find(DocumentCaller caller, DocumentQuery query) override;
    Task<int> Count(DocumentCaller caller, DocumentQuery query) override;
    Task<Changed> Commit(DocumentCaller caller, std::vector<DocumentVersion> reads,
                         std::vector<DocumentWrite> writes) override;

private:
    template <class Step>
    auto Call(const DocumentCaller& caller, Step step)
        -> Task<std::invoke_result_t<Step&, EmbeddedDocuments&>>;

    ServiceThread<EmbeddedDocuments> service;
};

}  // namespace engine
