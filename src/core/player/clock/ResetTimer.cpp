#include "player/clock/ResetTimer.h"

#include "app/state/states.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void ResetTimer::Init(engine::Text& label) {
    t_leftTime = label;
    Show();
}

void ResetTimer::update() {
    timer += engine::Clock::RealDelta();
    if (timer >= 0.5f && t_leftTime) Show();
}

void ResetTimer::Show() {
    timer = 0;
    const auto left = std::chrono::duration_cast<std::chrono::seconds>(Left(states::time->getNow()));
    const std::string text = tool::TimeString(static_cast<int>(left.count()), "SEC");
    t_leftTime->SetText(json::strUI(text::timeLeft) + separators::Colon() + tool::Set_white(text));
}

}  // namespace orvanthal
