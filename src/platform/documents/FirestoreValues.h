#pragma once

#include <string>

#include "platform/documents/Value.h"
#include "platform/json/JsonForward.h"

namespace engine {

// Values as Cloud Firestore writes them in JSON, each under the name of its kind: {"integerValue": "7"}.
class FirestoreValues {
public:
    // Throws for what a document can't hold. The markers are no values: see FirestoreRequests.
    static Json ToJson(const Value& value);
    static Json ToJson(const Fields& fields);
    // A kind that the game doesn't know reads as null.
    static Value ToValue(const Json& json);
    static Fields ToFields(const Json& json);

    // "2025-01-02T03:04:05.000006000Z"
    static std::string ToText(Timestamp time);
    static Timestamp ToTime(const std::string& text);
};

}  // namespace engine
