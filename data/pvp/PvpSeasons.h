#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Havrel {

struct PvpSeasonData;

// In milliseconds. The time left of a season that is over is negative.
std::int64_t GetSeasonDuration(const PvpSeasonData& season) noexcept;
std::int64_t GetSeasonTimeLeft(const PvpSeasonData& season);

}  // namespace Havrel
