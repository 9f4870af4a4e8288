#pragma once

#include <string>
#include <vector>

#include "platform/documents/DocumentService.h"
#include "platform/documents/FirestoreRequests.h"
#include "platform/json/JsonForward.h"

namespace engine {

// Cloud Firestore, over its REST interface. Each call is one request; a transaction makes one for each
// document that it reads and one to write, and all of them again when somebody else was faster. What somebody
// listens to is read every ten seconds.
class FirestoreClient : public DocumentService {
public:
    // The default database of a project, at an address such as "https://firestore.googleapis.com".
    FirestoreClient(const std::string& address, const std::string& project);

    Task<VersionedDocument> Get(DocumentCaller caller, DocumentPath path, FieldNames fields) override;
    Task<std::vector<Document>> Find(DocumentCaller caller, DocumentQuery query) override;
    Task<int> Count(DocumentCaller caller, DocumentQuery query) override;
    Task<Changed> Commit(DocumentCaller caller, std::vector<DocumentVersion> reads,
                         std::vector<DocumentWrite> writes) override;
    float SecondsBetweenLooks() const override { return 10; }

private:
    Task<Json> Ask(const DocumentCaller& caller, std::string method, Json question) const;

    std::string address;  // of all documents
    FirestoreRequests requests;
};

}  // namespace engine
