#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "platform/documents/Value.h"
#include "platform/tasks/Task.h"

namespace engine {

// Where a document stands: collection, document, collection, document … Each step is a name of its own and
// may hold any letters, since some come from players, but it can't be empty.
using DocumentPath = std::vector<std::string>;

// Path("gamedata", uid). Awaited calls need it: g++ 12 can't take a braced list there.
template <class... Names>
DocumentPath Path(const Names&... names) {
    DocumentPath path;
    (path.emplace_back(names), ...);
    return path;
}

// Which fields of a document are asked for; none means all.
using FieldNames = std::vector<std::string>;

struct DocumentError : std::runtime_error {
    enum class Reason { Offline, Refused, Missing, Contended, Failed };
    DocumentError(Reason reason, const std::string& text) : std::runtime_error(text), reason(reason) {}
    Reason reason;
};

struct Document {
    DocumentPath path;
    bool exists = false;
    Fields fields;
};

// One change of one document.
struct DocumentWrite {
    enum class Kind {
        Set,     // the whole document
        Merge,   // the named fields; makes a missing document
        Update,  // the named fields; a missing document is an error
        Delete
    };
    Kind kind;
    DocumentPath path;
    Fields fields;
};

// A question to the documents of one collection, by one field that holds a text or a number. Documents
// without such a field never answer it.
struct DocumentQuery {
    enum class Test { Any, Equal, Greater, AtLeast };

    DocumentPath collection;
    std::string field;
    Test test = Test::Any;
    Value value;
    bool isDescending = false;  // by the field, highest first
    int limit = 0;              // 0: all
};

struct DocumentCaller;

// Which state of a document was read.
struct DocumentVersion {
    DocumentPath path;
    int64_t version;
};

// Reads and writes that happen together or not at all. All reads come before the first write.
class DocumentTransaction {
public:
    Task<Document> Get(DocumentPath path, FieldNames fields = {});
    void Set(DocumentPath path, Fields fields);
    void Merge(DocumentPath path, Fields fields);
    void Update(DocumentPath path, Fields fields);

private:
    friend class Documents;
    explicit DocumentTransaction(const DocumentCaller& caller) : caller(caller) {}

    const DocumentCaller& caller;  // who began it
    std::vector<DocumentVersion> reads;
    std::vector<DocumentWrite> writes;
};

// Tells of a document's changes for as long as it is kept.
class DocumentListener {
public:
    DocumentListener() = default;
    void Stop() { registration.reset(); }

private:
    friend class Documents;
    std::shared_ptr<void> registration;
};

// The hosted document database, as the signed-in player sees it. Every call may end in a DocumentError.
// DocumentService is what stands behind it.
class Documents {
public:
    static Task<Document> Get(DocumentPath path);
    static Task<> Set(DocumentPath path, Fields fields);
    static Task<> Merge(DocumentPath path, Fields fields);
    static Task<> Update(DocumentPath path, Fields fields);
    static Task<> Delete(DocumentPath path);
    static Task<std::vector<Document>> Find(DocumentQuery query);
    static Task<int> Count(DocumentQuery query);

    // Runs the body, then writes all that it asked for, unless somebody changed what it read: then the body
    // runs again. Nothing is written when it throws. It must not wait for another transaction. Give the body
    // a name (see Task).
    using Body = std::function<Task<>(DocumentTransaction&)>;
    static Task<> Transact(const Body& body);

    // Calls back with the document as it is now and after each change.
    using Callback = std::function<void(const Document&)>;
    static DocumentListener Listen(DocumentPath path, Callback callback);
};

}  // namespace engine
