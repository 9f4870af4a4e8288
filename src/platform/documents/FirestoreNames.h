#pragma once

#include <string>

#include "platform/documents/Documents.h"

namespace engine {

// Names as Cloud Firestore writes them.
class FirestoreNames {
public:
    // The steps of a path, joined by "/". The service can't hold every name: players' coupon codes may be
    // "A/B" or "..". Such a name is written like "~A%2FB".
    static std::string Joined(const DocumentPath& path);
    // The name that an id of the service stands for.
    static std::string NameOf(const std::string& id);

    // A field as masks and questions name it: `order_ab-12` in back quotes, unless its letters are plain.
    static std::string Field(const std::string& name);
};

}  // namespace engine
