#pragma once

#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

struct DoubleCurve;
struct IntCurve;

/// The entry at the index, or the first or last one for an index beyond them. The default of an empty list.
double NearestEntry(const std::vector<double>& entries, int index, double defaultValue);

/// `NearestEntry` of the curve.
double TryGetValue(const DoubleCurve& curve, int index, double defaultValue);

/// The sum from the first index up to, without, the last. Both have to lie in the curve.
int Sum(const IntCurve& curve, int firstIndex, int lastIndex);

}  // namespace Havrel
