/*
 * Turns moments into milliseconds or ISO text, and back. The parser reads through one Pieces
 * object, which doesn't stop at a mistake but remembers it and goes on with harmless numbers.
 * Results therefore count only once IsRead has confirmed, at the end, that nothing was amiss and
 * no text is left over.
 */
#include "support/time/DateTime.h"

#include <algorithm>
#include <fmt/format.h>

#include "support/text/Text.h"

namespace Ovrin {

using namespace std::chrono;

namespace {

/// Takes the pieces of a text off its front, and remembers whether one was amiss.
class Pieces {
public:
    explicit Pieces(std::string_view text) : _text(text) {}

    bool IsRead() const { return _text.empty() && !_isWrong; }

    bool Skip(char mark) {
        if (!_text.starts_with(mark)) return false;
        _text.remove_prefix(1);
        return true;
    }
    void Expect(char mark) { _isWrong |= !Skip(mark); }

    // Takes exactly this many digits. A missing one counts as 0 and marks the text as wrong; a
    // number above the limit is still returned.
    int Number(int digits, int most) {
        int number = 0;
        while (digits-- > 0)
            number = 10 * number + Digit();
        _isWrong |= number > most;
        return number;
    }

    TimeSpan Fraction() {
        TimeSpan fraction{};
        TimeSpan unit = 1s;
        // At least one digit has to follow the point. The unit starts at 10,000,000 ticks and is
        // divided before each digit, so ".05" gives 5 * 100,000 ticks. From the eighth digit on it
        // is 0: more digits are read but add nothing.
        do {
            fraction += (unit /= 10) * Digit();
        } while (HasDigit());
        return fraction;
    }

private:
    bool HasDigit() const { return !_text.empty() && _text[0] >= '0' && _text[0] <= '9'; }

    int Digit() {
        _isWrong |= !HasDigit();
        if (!HasDigit()) return 0;
        const int digit = _text[0] - '0';
        _text.remove_prefix(1);
        return digit;
    }

    std::string_view _text;
    bool _isWrong = false;
};

TimeSpan ReadTimeOfDay(Pieces& pieces) {
    TimeSpan time = hours(pieces.Number(2, 23));
    pieces.Expect(':');
    time += minutes(pieces.Number(2, 59));
    if (!pieces.Skip(':')) return time;
    time += seconds(pieces.Number(2, 59));
    return pieces.Skip('.') ? time + pieces.Fraction() : time;
}

TimeSpan ReadOffset(Pieces& pieces) {
    if (pieces.Skip('Z')) return {};
    const int sign = pieces.Skip('+') ? 1 : pieces.Skip('-') ? -1 : 0;
    // Nothing is taken off here, so any other mark stays in the text and IsRead fails.
    if (sign == 0) return {};
    const hours whole(pieces.Number(2, 14));
    // The colon may be missing: "+0530" is the same as "+05:30".
    pieces.Skip(':');
    return sign * (whole + minutes(pieces.Number(2, 59)));
}

}  // namespace

DateTime FromUnixTimestamp(std::int64_t time) noexcept {
    return DateTime(
        milliseconds(std::clamp(time, ToUnixTimestamp(EarliestDateTime), ToUnixTimestamp(LatestDateTime))));
}

std::string ToIsoText(DateTime time) {
    // A cast would round towards zero and give moments before 1970 the wrong day and a negative
    // time of day.
    const sys_days midnight = floor<days>(time);
    const year_month_day date(midnight);
    const hh_mm_ss clock(time - midnight);
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:07}Z", int(date.year()), unsigned(date.month()),
                       unsigned(date.day()), clock.hours().count(), clock.minutes().count(),
                       clock.seconds().count(), clock.subseconds().count());
}

std::optional<DateTime> TryParseIsoText(std::string_view text) {
    Pieces pieces(Trim(text));
    const year itsYear(pieces.Number(4, 9999));
    pieces.Expect('-');
    const int itsMonth = pieces.Number(2, 12);
    pieces.Expect('-');
    const year_month_day date = itsYear / itsMonth / pieces.Number(2, 31);
    // Number lets 31 days pass for any month; this refuses 2023-02-29, before the date is
    // converted.
    if (!date.ok()) return std::nullopt;

    DateTime time = sys_days(date);
    if (pieces.Skip('T') || pieces.Skip(' ')) {
        time += ReadTimeOfDay(pieces);
        // An offset says how far the zone is ahead, so it is taken away: 13:05+02:00 is 11:05 in
        // UTC.
        time -= ReadOffset(pieces);
    }
    // An offset can still carry a valid date out of the range, as in 0001-01-01T00:00+01:00.
    if (!pieces.IsRead() || time < EarliestDateTime || time > LatestDateTime) return std::nullopt;
    return time;
}

}  // namespace Ovrin
