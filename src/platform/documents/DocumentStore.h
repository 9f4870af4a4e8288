#pragma once

#include <filesystem>
#include <string>
#include <unordered_map>

#include "platform/database/Database.h"
#include "platform/documents/Documents.h"

namespace engine {

// Keeps documents in a file database: a row for each document and one for each of its fields, so that
// questions and small updates touch only what they name. Plain storage: who may do what is decided above.
class DocumentStore {
public:
    explicit DocumentStore(const std::filesystem::path& file);

    Document Read(const DocumentPath& path);
    // Changes with every write to the document in this run, also with one that makes or deletes it.
    int64_t Version(const DocumentPath& path) const;
    std::vector<Document> Find(const DocumentQuery& query);
    int Count(const DocumentQuery& query);

    // Carries out one write; `now` replaces the server-time markers. An update of a missing document throws.
    void Apply(const DocumentWrite& write, Timestamp now);

    template <class Step>
    void Transaction(Step step) {
        database.Transaction(std::move(step));
    }

private:
    int64_t Id(const DocumentPath& path);  // 0: there is none
    int64_t Create(const DocumentPath& path);
    Fields ReadFields(int64_t id);
    void WriteField(int64_t id, const std::string& name, const Value& value);

    Database database;
    std::unordered_map<std::string, int64_t> versions;  // by path
};

}  // namespace engine
