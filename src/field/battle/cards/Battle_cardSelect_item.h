#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace orvanthal {

// A card that the draft offers. Its node is named after the card.
class Battle_cardSelect_item final : public engine::Component {
public:
    void awake() override;

    void Press();
    void SetUI();  // the check mark

    const std::string& cardKey() const;
    bool isSelected() const;
};

}  // namespace orvanthal
