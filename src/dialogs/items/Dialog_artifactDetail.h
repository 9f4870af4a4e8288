#pragma once

namespace orvanthal {

// What there is to know and to do about an artifact.
class Dialog_artifactDetail {
public:
    static void Show(int /*uniqueId*/) {}
    static void Hide() {}
};

}  // namespace orvanthal
