#pragma once

#include "lobby/Notice.h"
#include "platform/scene/Component.h"
#include "platform/ui/Button.h"

namespace orvanthal {

// A row of the notice board that the player may remove.
class Notice_item final : public engine::Component {
public:
    void Init(int noticeId) {
        id = noticeId;
        GetNode().Get<engine::Button>("btn_remove").OnPress([this] { Press_remove(); });
    }

private:
    void Press_remove() const { Notice::Remove_item(id); }

    int id = -1;
};

}  // namespace orvanthal
