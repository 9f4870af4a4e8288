#pragma once

#include <filesystem>
#include <string>

#include "platform/database/Database.h"
#include "platform/documents/Documents.h"

namespace engine {

// Keeps documents in a file database: a row for each document and one for each of its fields, so that
// questions and small updates touch only what they name. Plain storage: who may do what is decided above.
class DocumentStore {
public:
    explicit DocumentStore(const std::filesystem::path& file);

    // Throws unless the path can be a document's.
    static void CheckPath(const DocumentPath& path);

    bool Has(const DocumentPath& path) { return Id(path) != 0; }
    Document Read(const DocumentPath& path);
    // Grows with every write to the document, also with one that makes or deletes it, or is another
    // process's.
    int64_t Version(const DocumentPath& path);
    std::vector<Document> Find(const DocumentQuery& query);
    int Count(const DocumentQuery& query);

    // Takes over the documents that were written more often in the other store; returns how many. So a copy
    // follows its original, and brings back what a damaged original has lost.
    int TakeNewer(DocumentStore& other);

    // Carries out one write; `now` replaces the server-time markers. An update of a missing document throws.
    void Apply(const DocumentWrite& write, Timestamp now);

    template <class Step>
    void Transaction(Step step) {
        database.Transaction(std::move(step));
    }
    template <class Step>
    void Snapshot(Step step) {
        database.Snapshot(std::move(step));
    }

private:
    int64_t Id(const DocumentPath& path);  // 0: there is none
    int64_t Create(const DocumentPath& path);
    Fields ReadFields(int64_t id);
    void WriteField(int64_t id, const std::string& name, const Value& value, Timestamp now);

    Database database;
};

}  // namespace engine
