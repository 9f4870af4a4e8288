#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "platform/documents/DocumentRules.h"
#include "platform/documents/DocumentService.h"
#include "platform/documents/DocumentStore.h"
#include "platform/documents/PathPattern.h"

namespace engine {

// The working part of the embedded document service; it lives on the service's own thread. It goes by
// rules.json, duties.json and seeds/<collection>/<document>.json of the hosted folder's "server".
class EmbeddedDocuments {
public:
    explicit EmbeddedDocuments(const std::filesystem::path& data);

    VersionedDocument Get(const DocumentCaller& caller, const DocumentPath& path,
                          const FieldNames& fields = {});
    std::vector<Document> Find(const DocumentCaller& caller, const DocumentQuery& query);
    int Count(const DocumentCaller& caller, const DocumentQuery& query);
    // An admin is a user who has a document in the collection "admins". No rule holds for them.
    bool IsAdmin(const std::string& uid);

    // Writes all or nothing, and gives the paths of the documents that changed. Nothing when one of those
    // that the writer had read has changed since.
    DocumentService::Changed Commit(const DocumentCaller& caller, const std::vector<DocumentVersion>& reads,
                                    const std::vector<DocumentWrite>& writes, Timestamp now);

    void KeepCopy() { copy.TakeNewer(store); }

private:
    using Right = DocumentRules::Right;

    // "When a document of this shape is written, put the best of its collection into that document."
    struct TopList {
        PathPattern watched;
        PathPattern target;
        std::string orderField;
        std::string listField;
        std::string timeField;
        std::vector<std::string> copiedFields;
        int length;
    };

    void Check(const DocumentCaller& caller, Right right, const DocumentPath& path,
               const Fields& written = {}, const DocumentRules::Stored& stored = {});
    void CheckWrite(const DocumentCaller& caller, const DocumentWrite& write);

    void ReadDuties();
    void PlantSeeds();
    DocumentPath Rebuild(const TopList& list, const DocumentPath& written, Timestamp now);

    DocumentStore store;
    DocumentStore copy;  // for the day on which the first one is damaged
    DocumentRules rules;
    std::vector<TopList> topLists;
};

}  // namespace engine
