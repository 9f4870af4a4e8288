#pragma once

#include "app/tool/DateTime.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// Asks for consent to the use of data, and keeps a yes on the device. It works on the template "gdpr", which
// nothing opens yet; whoever does will also close it.
class Gdpr final : public engine::Component {
public:
    void start() override;

    void Init() { SetUI_labels(); }
    void SetUI_labels();
    void Press_agree();
    void Press_disagree();
    void Press_close() { Press_disagree(); }
    void Show() {}
    void Hide() {}
    void Load() {}

    bool isChecked = false;
    DateTime checkedDate = earliestDateTime;
};

}  // namespace orvanthal
