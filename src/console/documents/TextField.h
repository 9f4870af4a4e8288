#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/documents/Documents.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// One field of a document, read as a text.
struct TextField {
    // NoData without the document, KeyNotFound without the field, Fail when the server can't be asked.
    static engine::Task<TextField> Read(engine::DocumentPath path, std::string name);

    ServerResult result = ServerResult::Fail;
    std::string text;
    std::string message;
};

}  // namespace orvanthal
