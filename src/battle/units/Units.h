#pragma once

namespace orvanthal {

// The towers that stand on the field.
class Units {
public:
    static void SetUI_progressUpgradesAll() {}  // after its switch in the settings changed
};

}  // namespace orvanthal
