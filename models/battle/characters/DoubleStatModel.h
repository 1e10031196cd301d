#pragma once

#include <utility>

#include "models/battle/characters/Gauge.h"

namespace Havrel {

/// The charge of a power move. Starts empty, and has no maximum where there is no power move to charge.
class DoubleStatModel final : public Gauge<double> {
public:
    explicit DoubleStatModel(double max = 0) noexcept : Gauge(max, 0) {}

    /// Stores the value as it is, and returns the one before.
    double SetCurrent(double value) noexcept { return std::exchange(_current, value); }
};

}  // namespace Havrel
