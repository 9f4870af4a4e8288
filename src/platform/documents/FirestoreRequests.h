#pragma once

#include <string>
#include <vector>

#include "platform/documents/Documents.h"
#include "platform/json/JsonForward.h"

namespace engine {

// What Cloud Firestore is asked, in its words.
class FirestoreRequests {
public:
    // Where the documents' names begin: "projects/…/databases/(default)/documents".
    explicit FirestoreRequests(std::string root) : root(std::move(root)) {}

    Json Read(const DocumentPath& path, const FieldNames& fields) const;
    Json Question(const DocumentQuery& query) const;
    Json Count(const DocumentQuery& query) const;
    // The writes happen only while all that was read is still as it was.
    Json Commit(const std::vector<DocumentVersion>& reads, const std::vector<DocumentWrite>& writes) const;

    // Versions count the nanoseconds since 1970. 0: there is no document.
    static int64_t VersionOf(const Json& document);

private:
    std::string Name(const DocumentPath& path) const;
    Json Write(const DocumentWrite& write) const;

    std::string root;
};

}  // namespace engine
