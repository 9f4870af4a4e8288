#include "platform/animation/Animation.h"

#include <algorithm>
#include <unordered_map>

#include "platform/animation/AnimationReader.h"

namespace engine {
namespace {

float eased(Animation::Ease ease, float share) {
    switch (ease) {
        case Animation::Ease::In:
            return share * share;
        case Animation::Ease::Out:
            return share * (2 - share);
        case Animation::Ease::Smooth:
            return share * share * (3 - 2 * share);
        case Animation::Ease::None:
            break;
    }
    return share;
}

}  // namespace

Animation::Value Animation::Track::At(float time) const {
    const auto next =
        std::find_if(keys.begin(), keys.end(), [time](const Key& key) { return key.time > time; });
    if (next == keys.begin()) return next->value;
    const Key& before = *(next - 1);
    if (next == keys.end() || kind == Kind::Active) return before.value;
    const float share = eased(ease, (time - before.time) / (next->time - before.time));
    Value value = before.value;
    for (size_t i = 0; i < value.size(); ++i) value[i] += (next->value[i] - value[i]) * share;
    return value;
}

const Animation::State* Animation::Find(std::string_view state) const {
    const auto found =
        std::find_if(states.begin(), states.end(), [&](const State& s) { return s.name == state; });
    return found == states.end() ? nullptr : &*found;
}

std::shared_ptr<const Animation> Animation::Get(const std::string& name) {
    static auto& known = *new std::unordered_map<std::string, std::shared_ptr<const Animation>>;
    auto& animation = known[name];
    if (!animation) animation = std::make_shared<const Animation>(AnimationReader(name).Read());
    return animation;
}

}  // namespace engine
