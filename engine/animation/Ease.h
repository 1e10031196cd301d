#pragma once

#include "engine/math/Scalar.h"

namespace Ostrel {

/// How a value gets from one key to the next.
enum class Ease {
    Linear,
    In,
    Out,
    InOut,
    /// Overshoots a little and comes back.
    OutBack,
    /// Stays until the next key has come.
    Step
};

/// How far the value has come when that share of the time has passed.
constexpr float Eased(Ease ease, float share) noexcept {
    const float left = 1 - share;
    switch (ease) {
        case Ease::Linear:
            return share;
        case Ease::In:
            return share * share * share;
        case Ease::Out:
            return 1 - left * left * left;
        case Ease::InOut:
            return SmoothStep(0, 1, share);
        case Ease::OutBack:
            return 1 - left * left * (2.7f * left - 1.7f);
        case Ease::Step:
            return share < 1 ? 0 : 1;
    }
    return share;
}

}  // namespace Ostrel
