#pragma once

#include "engine/loop/Time.h"

namespace Havrel {

/// Keeps the last of several quick taps from a button that has just come up below the finger.
class TapGuard {
public:
    void Restart() noexcept { _since = Time::Now(); }
    bool LetsThrough() const noexcept { return Time::HasCome(_since + Pause); }

private:
    static constexpr double Pause = 0.5;

    double _since = 0;
};

}  // namespace Havrel
