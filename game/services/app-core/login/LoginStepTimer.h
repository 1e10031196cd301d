#pragma once

#include <cstdint>
#include <string_view>

#include "data/time/TimeUtil.h"

namespace Havrel {

/// Measures one step of the login, for the log and for analytics.
class LoginStepTimer {
public:
    explicit LoginStepTimer(std::string_view stepName) : _stepName(stepName) {}

    void SendBootstrapStepEvent(bool success = true) const;

private:
    const std::string_view _stepName;
    const std::int64_t _start = TimeUtil::GetUtcUnixTimestampMs();
};

}  // namespace Havrel
