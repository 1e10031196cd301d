#pragma once

#include <string_view>

#include "support/time/WallClock.h"

namespace Havrel {

/// Measures one step of the login, for the log and for analytics.
class LoginStepTimer {
public:
    explicit LoginStepTimer(std::string_view stepName) : _stepName(stepName) {}

    void SendBootstrapStepEvent(bool success = true) const;

private:
    const std::string_view _stepName;
    const MonotonicTime _start = WallClock::Steady();
};

}  // namespace Havrel
