/*
 * Checks and reads intervals; both the constructor and the parser refuse an end before its start.
 */
#include "backend/core/time/Interval.h"

#include "support/text/Text.h"

namespace OvrinNet {

Interval::Interval(DateTime start, DateTime end) : _start(start), _end(end) {
    if (end < start)
        throw ArgumentException("The end value must be greater or equal to the start value.", "end");
}

std::optional<Interval> Interval::TryParse(std::string_view text) {
    const auto parts = Split(text, '/');
    // Exactly one slash is allowed: three parts give nothing, just as one does.
    if (parts.size() != 2) return std::nullopt;
    const auto start = TryParseIsoText(parts[0]);
    const auto end = TryParseIsoText(parts[1]);
    // The order is tested here because the constructor would throw, and this method reports bad
    // text by an empty result.
    if (!start || !end || *end < *start) return std::nullopt;
    return Interval(*start, *end);
}

Interval Interval::Parse(std::string_view text) {
    if (const auto interval = TryParse(text)) return *interval;
    throw FormatException("The input is in an invalid interval format.");
}

}  // namespace OvrinNet
