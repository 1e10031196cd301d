/*
 * Holds a pair of moments whose order is checked when it is made, and turns it into text and back.
 * The converter at the end uses the same text for stored or sent values. Without arguments the
 * interval spans the earliest to the latest date.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "backend/values/ValueConverter.h"

namespace OvrinNet {

/// The time from one moment to another, both included. Its text is theirs with a slash between them.
class Interval {
public:
    /// All of time.
    Interval() = default;
    Interval(DateTime start, DateTime end);
    // A negative duration puts the end before the start and is refused by the other constructor.
    Interval(DateTime start, TimeSpan duration) : Interval(start, start + duration) {}

    static std::optional<Interval> TryParse(std::string_view text);
    static Interval Parse(std::string_view text);
    std::string ToString() const { return ToIsoText(_start) + '/' + ToIsoText(_end); }

    DateTime Start() const noexcept { return _start; }
    DateTime End() const noexcept { return _end; }
    // Zero when both ends are equal, though Contains still accepts that one moment.
    TimeSpan Duration() const noexcept { return _end - _start; }
    bool Contains(DateTime time) const noexcept { return _start <= time && time <= _end; }

    friend bool operator==(const Interval&, const Interval&) = default;

private:
    DateTime _start = EarliestDateTime;
    DateTime _end = LatestDateTime;
};

template <>
struct ValueConverter<Interval> {
    static LooseValue Write(const Interval& member, Dialect, unsigned) { return member.ToString(); }
    static void Read(Interval& member, LooseValue& value, Dialect) {
        // Parse throws on bad text before the assignment, so the member keeps its old value.
        member = Interval::Parse(ToScalarText(value));
    }
};

}  // namespace OvrinNet
