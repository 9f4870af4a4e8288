/*
 * Reads one field of one cloud document and turns each outcome, a thrown error included, into a
 * TextField.
 */
#include "console/documents/TextField.h"

#include "backend/documents/CloudCall.h"
#include "platform/base/Errors.h"

namespace orvanthal {

engine::Task<TextField> TextField::Read(engine::DocumentPath path, std::string name) {
    try {
        const engine::Document document = co_await engine::Documents::Get(path);
        if (!document.exists) co_return TextField{ServerResult::NoData, "", "Document not found"};
        const engine::Value* value = document.fields.Find(name);
        if (!value) co_return TextField{ServerResult::KeyNotFound, "", "Key not found"};
        // The conversion to text lies inside the try as well, so an exception from it also ends as
        // Fail.
        co_return TextField{ServerResult::Success, CloudCall::Text(*value), "Load success"};
    } catch (...) {
        co_return TextField{ServerResult::Fail, "", engine::Errors::Text(std::current_exception())};
    }
}

}  // namespace orvanthal
