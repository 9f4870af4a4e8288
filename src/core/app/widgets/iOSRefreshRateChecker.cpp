/*
 * Reads the screen's refresh rate once, at start, notes it and makes it the target frame rate.
 */
#include "app/widgets/iOSRefreshRateChecker.h"

#include <string>

#include "app/tool/tool.h"
#include "platform/drawing/Display.h"

namespace orvanthal {

float iOSRefreshRateChecker::_GetNativeRefreshRate() const { return engine::Display::RefreshRate(); }

void iOSRefreshRateChecker::start() {
    const float rate = _GetNativeRefreshRate();
    tool::tshow("📱 iOS Native Refresh Rate: " + tool::TrimFloatToStr(rate));
    // The cast drops the fraction: 59.94 becomes 59.
    engine::Display::SetTargetFrameRate(static_cast<int>(rate));
}

}  // namespace orvanthal
