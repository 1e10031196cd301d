#pragma once

#include "engine/math/GlobalRandom.h"

namespace Brannoc {

/// A factor that is drawn anew each time.
struct MinMaxFloat {
    float GetValue() const { return Min == Max ? Min : GlobalRandom::Range(Min, Max); }

    float Min = 1;
    float Max = 1;
};

}  // namespace Brannoc
