#pragma once

#include "core/routines/Routine.h"
#include "engine/loop/Time.h"

namespace Brannoc {

/// Waits in game time like `WaitForSeconds`, for routines that are stepped by something else than the frame
/// loop. May be started anew.
class WaitForSecondsEnumerator final : public WaitObject {
public:
    explicit WaitForSecondsEnumerator(float timeToWait) : _timeToWait(timeToWait) { Reset(); }

    void Reset() { _targetTime = Time::Now() + _timeToWait; }
    bool KeepWaiting() override { return !Time::HasCome(_targetTime); }

private:
    const float _timeToWait;
    double _targetTime = 0;
};

}  // namespace Brannoc
