/*
 * Writes a span as text, reckoning with an unsigned length and a separate sign.
 */
#include "support/time/TimeSpan.h"

#include <fmt/format.h>

namespace Ovrin {

std::string ToText(TimeSpan span) {
    constexpr std::uint64_t second = TimeSpan::period::den;
    const auto ticks = static_cast<std::uint64_t>(span.count());
    const bool isNegative = span < TimeSpan::zero();
    // The smallest value has no positive counterpart in 64 signed bits; unsigned subtraction gives
    // its length without overflow.
    const std::uint64_t length = isNegative ? 0 - ticks : ticks;

    std::string text = isNegative ? "-" : "";
    const std::uint64_t seconds = length / second;
    if (seconds >= 86400) text += fmt::format("{}.", seconds / 86400);
    // 93,784 seconds are one day and 02:03:04.
    text += fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
    if (length % second != 0) text += fmt::format(".{:07}", length % second);
    return text;
}

}  // namespace Ovrin
