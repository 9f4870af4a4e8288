#pragma once

#include <set>
#include <string>
#include <vector>

#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

struct Stage;

// A template is read, and its pictures and letters are drawn, when it is first shown. So that this never
// holds up the fight, all that a stage may need is shown once beforehand, hidden under the map's ground, one
// thing a frame while the player chooses the first cards. What only earlier stages needed is let go first.
class Rehearsal final : public engine::Component {
public:
    void Init(const Stage& fought);

    void onDestroy() override;

private:
    engine::Task<> Run(std::vector<std::string> cast);
    static void Dismiss(const std::vector<std::string>& cast);
    void Perform(const std::string& template_);

    engine::Ref<engine::Node> stage;

    static inline std::set<std::string> rehearsed;  // and still in memory
};

}  // namespace orvanthal
