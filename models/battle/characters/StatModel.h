#pragma once

#include "models/battle/characters/Gauge.h"

namespace Havrel {

/// Health and armour, in whole points. Starts full.
class StatModel final : public Gauge<std::int32_t> {
public:
    explicit StatModel(std::int32_t max = 0) noexcept : StatModel(max, max) {}
    StatModel(std::int32_t max, std::int32_t current) noexcept : Gauge(max, current) {}

    std::int32_t Missing() const noexcept { return _max - _current; }
};

}  // namespace Havrel
