/*
 * Reports the whole milliseconds since the timer was built, to the log and, if present, to
 * analytics. The steady clock keeps changes of the device's time out. A step that throws before
 * this call reports nothing.
 */
#include "game/services/app-core/login/LoginStepTimer.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "game/services/app-core/start-up/ICoreAnalytics.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void LoginStepTimer::SendBootstrapStepEvent(bool success) const {
    const auto durationMs =
        static_cast<int>(std::chrono::floor<std::chrono::milliseconds>(WallClock::Steady() - _start).count());
    HvLogger::LogHvInfo(fmt::format("Login Service Step '{}' completed in {}ms", _stepName, durationMs));
    if (const auto analytics = RootServices::TryGet<ICoreAnalytics>())
        analytics->SendOrQueueBootstrapEvent(_stepName, durationMs, success);
}

}  // namespace Havrel
