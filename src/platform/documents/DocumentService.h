#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/documents/DocumentCaller.h"
#include "platform/documents/Documents.h"

namespace engine {

// A document, and which state of it this is. 0: there is none, or never was.
struct VersionedDocument {
    Document document;
    int64_t version = 0;
};

// What stands behind Documents: the embedded service, or a hosted one when the settings name a project.
class DocumentService {
public:
    virtual ~DocumentService() = default;

    virtual Task<VersionedDocument> Get(DocumentCaller caller, DocumentPath path, FieldNames fields) = 0;
    virtual Task<std::vector<Document>> Find(DocumentCaller caller, DocumentQuery query) = 0;
    virtual Task<int> Count(DocumentCaller caller, DocumentQuery query) = 0;

    // Writes all or nothing, and gives the paths of the documents whose listeners should hear of it now.
    // Nothing when somebody has changed one of those that the writer had read.
    using Changed = std::optional<std::vector<DocumentPath>>;
    virtual Task<Changed> Commit(DocumentCaller caller, std::vector<DocumentVersion> reads,
                                 std::vector<DocumentWrite> writes) = 0;

    // A service that calls nobody back is asked again for what somebody listens to, after so many seconds.
    virtual float SecondsBetweenLooks() const { return 0; }

    // Puts another service in the place of the one that the settings ask for. For tests.
    static void Use(std::unique_ptr<DocumentService> service);
};

}  // namespace engine
