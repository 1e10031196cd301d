/*
 * Reads curves by index: single entries are clamped to the nearest one, while sums insist on a
 * valid range.
 */
#include "data/formulas/Curves.h"

#include <algorithm>
#include <cstdint>

#include "core/errors/Errors.h"
#include "data/DoubleCurve.h"
#include "data/IntCurve.h"

namespace Havrel {

// With three entries, index -2 gives the first and index 7 the last. The default serves only an
// empty list.
double NearestEntry(const std::vector<double>& entries, int index, double defaultValue) {
    if (entries.empty()) return defaultValue;
    return entries[std::min<std::size_t>(std::max(index, 0), entries.size() - 1)];
}

double TryGetValue(const DoubleCurve& curve, int index, double defaultValue) {
    return NearestEntry(curve.Curve, index, defaultValue);
}

// The last index is excluded: for 5, 7, 9 the range from 1 to 3 gives 16.
int Sum(const IntCurve& curve, int firstIndex, int lastIndex) {
    // Comes before the range check, so an empty or reversed range gives 0 even outside the curve.
    if (firstIndex >= lastIndex) return 0;
    if (firstIndex < 0 || lastIndex > std::ssize(curve.Curve)) throw IndexOutOfRangeException();
    // Unsigned, so that an overflow wraps around instead of being undefined.
    std::uint32_t sum = 0;
    for (int index = firstIndex; index < lastIndex; ++index)
        sum += static_cast<std::uint32_t>(curve.Curve[index]);
    return static_cast<int>(sum);
}

}  // namespace Havrel
