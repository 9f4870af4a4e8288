#pragma once

#include <filesystem>

#include "platform/database/Database.h"
#include "platform/documents/Documents.h"

namespace engine {

// Keeps documents in a file database: a row for each document and one for each of its fields, so that
// questions and small updates touch only what they name. Plain storage: who may do what is decided above.
class DocumentStore {
public:
    explicit DocumentStore(const std::filesystem::path& file);

    struct Versioned {
        Document document;
        int64_t version = 0;  // 0: there is none
    };
    Versioned Read(const DocumentPath& path);
    std::vector<Document> Find(const DocumentQuery& query);
    int Count(const DocumentQuery& query);

    // Carries out one write; `now` replaces the server-time markers. An update of a missing document throws.
    void Apply(const DocumentWrite& write, Timestamp now);

    template <class Step>
    void Transaction(Step step) {
        database.Transaction(std::move(step));
    }

private:
    int64_t Id(const DocumentPath& path);
    int64_t Create(const DocumentPath& path);
    Fields ReadFields(int64_t id);
    void WriteField(int64_t id, const std::string& name, const Value& value);

    Database database;
    int64_t lastVersion =
        0;  // counts every write, so that a document made anew is never taken for the old one
};

}  // namespace engine
