#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// A stat before and after what a battle does to it.
struct ShownStat {
    int BaseValue = 0;
    int ModifiedValue = 0;
};

struct StatFormat {
    bool IsPercent = false;
    bool HigherIsBetter = true;
    bool HasPlusSign = true;
};

/// The base value, and the difference in the colour of its worth.
std::string GetStatStringValue(ShownStat stat, StatFormat format);
/// The base value, or else `shown` in the colour of the change.
std::string GetAdjustedStatString(ShownStat stat, int shown);
/// The key of the word for a speed.
std::string_view SpeedWordKey(double speed);

}  // namespace Havrel
