#pragma once

#include "platform/base/Color.h"
#include "platform/drawing/BranchLook.h"

namespace engine {

// Tints everything that its node and the nodes below it draw; with an alpha below 1 they fade together.
// Touches are the same as without it. In templates: <Fade alpha="0.5" color="#FFFFFF"/>
class Fade final : public BranchLook {
public:
    void SetAlpha(float alpha) { tint.a = alpha; }
    void SetColor(Color newColor) { tint = newColor; }
    // What the colours below are multiplied with while the component is enabled.
    Color GetColor() const { return tint; }

    void Read(const Attributes& attributes) override;
};

}  // namespace engine
