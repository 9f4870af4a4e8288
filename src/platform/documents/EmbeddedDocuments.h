#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "platform/documents/DocumentRules.h"
#include "platform/documents/DocumentStore.h"

namespace engine {

// The working part of the embedded document service; it lives on the service's own thread.
class EmbeddedDocuments {
public:
    // `server` is the folder with rules.json, duties.json and seeds/<collection>/<document>.json.
    EmbeddedDocuments(const std::filesystem::path& data, const std::filesystem::path& server);

    struct Read {
        DocumentPath path;
        int64_t version;
    };
    struct Versioned {
        Document document;
        int64_t version;
    };
    Versioned Get(const DocumentCaller& caller, const DocumentPath& path);
    std::vector<Document> Find(const DocumentCaller& caller, const DocumentQuery& query);
    int Count(const DocumentCaller& caller, const DocumentQuery& query);

    // Writes all or nothing. False when one of the documents that the writer had read has changed since.
    // Adds the paths of all changed documents to `changed`.
    bool Commit(const DocumentCaller& caller, const std::vector<Read>& reads,
                const std::vector<DocumentWrite>& writes, Timestamp now, std::vector<DocumentPath>& changed);

private:
    // "When a document of this shape is written, put the best of its collection into that document."
    struct TopList {
        std::vector<std::string> watched;  // steps; "*" stands for any name
        std::vector<std::string> target;   // "{1}" stands for the name at that step of the written path
        std::string orderField;
        std::string listField;
        std::string timeField;
        std::vector<std::string> copiedFields;
        int length;
    };

    // An admin is a user who has a document in the collection "admins", which only the studio writes.
    bool IsAdmin(const DocumentCaller& caller);
    void CheckRead(const DocumentCaller& caller, const DocumentPath& path);

    void ReadDuties(const std::filesystem::path& file);
    void PlantSeeds(const std::filesystem::path& folder);
    void RebuildTopLists(const DocumentPath& written, Timestamp now, std::vector<DocumentPath>& changed);
    void Rebuild(const TopList& list, const DocumentPath& written, Timestamp now,
                 std::vector<DocumentPath>& changed);

    DocumentStore store;
    std::unique_ptr<DocumentRules> rules;
    std::vector<TopList> topLists;
};

}  // namespace engine
