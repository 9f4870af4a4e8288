#pragma once

#include "platform/drawing/BranchLook.h"

namespace engine {

// Keeps the sprites of one thing together: what lies below its node is sorted by itself and takes one
// place in the world's order. In templates: <SortingGroup order="100"/>
class SortingGroup final : public BranchLook {
public:
    SortingGroup() : BranchLook(true) {}

    void Read(const Attributes& attributes) override;
};

}  // namespace engine
