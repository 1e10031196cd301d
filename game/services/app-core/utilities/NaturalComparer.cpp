/*
 * Compares two texts part by part, text and digits in turn, until two parts differ. For "item2"
 * and "item10" the parts "item" match, then 2 against 10 gives -1.
 */
#include "game/services/app-core/utilities/NaturalComparer.h"

#include <algorithm>

#include "support/text/Numbers.h"

namespace Havrel {
namespace {

constexpr std::string_view Digits = "0123456789";

std::string_view TakePart(std::string_view& text, bool isNumber) {
    // If nothing ends the part, the search gives `npos` and `substr` takes the rest.
    const std::string_view part =
        text.substr(0, isNumber ? text.find_first_not_of(Digits) : text.find_first_of(Digits));
    text.remove_prefix(part.size());
    return part;
}

int ComparePart(std::string_view left, std::string_view right) {
    const auto one = TryParse<int>(left);
    const auto other = TryParse<int>(right);
    // Digits that don't parse as an `int` are compared as text.
    return one && other ? (*one > *other) - (*one < *other) : left.compare(right);
}

}  // namespace

int NaturalCompare(std::string_view left, std::string_view right) {
    for (bool isNumber = false;; isNumber = !isNumber) {
        if (isNumber && (left.empty() || right.empty())) return 0;
        const std::string_view one = TakePart(left, isNumber);
        const std::string_view other = TakePart(right, isNumber);
        if (one != other) return ComparePart(one, other);
    }
}

}  // namespace Havrel
