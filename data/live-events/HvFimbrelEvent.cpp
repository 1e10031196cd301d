/*
 * Works out where an event stands in time and whether the game can use it. The calculations use
 * Actual, the player's own times, rather than Global. Preview and review are cut from the two ends
 * of that span.
 */
#include "data/live-events/HvFimbrelEvent.h"

#include <algorithm>

#include "data/live-events/EventKind.h"
#include "data/live-events/payloads/Verify.h"
#include "data/time/TimeUtil.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

/// Not an integer, since a payload may hold any number.
double InMilliseconds(const HvFimbrelEvent& event, std::int64_t duration) noexcept {
    return static_cast<double>(duration) * (event.Hours ? TimeUtil::HoursToMs : TimeUtil::DaysToMs);
}

}  // namespace

std::int64_t HvFimbrelEvent::PreviewEnd() const noexcept {
    const double end = static_cast<double>(Actual.UtcBeginAt()) + InMilliseconds(*this, PreviewDuration);
    // Capped at the end of the event, so an overlong preview can't outlast it. With no preview
    // this is the start.
    return std::min(Actual.UtcEndAt(), SaturatingCast<std::int64_t>(end));
}

std::int64_t HvFimbrelEvent::ReviewBegin() const noexcept {
    const double begin = static_cast<double>(Actual.UtcEndAt()) - InMilliseconds(*this, ReviewDuration);
    // The mirror image: not before the start, and equal to the end when there is no review.
    return std::max(Actual.UtcBeginAt(), SaturatingCast<std::int64_t>(begin));
}

Temporality HvFimbrelEvent::GetTemporality() const {
    if (Actual.IsActive()) return Temporality::Present;
    // An inactive event has either ended or not begun, and the sign of the elapsed time tells
    // which.
    return Actual.Elapsed() > 0 ? Temporality::Past : Temporality::Future;
}

// Adding a bit that the mask already has changes nothing: for Past|Present (3), Present gives 2|3
// = 3 and matches, Future gives 4|3 = 7 and doesn't.
bool HvFimbrelEvent::IsInThe(Temporality mask) const { return (GetTemporality() | mask) == mask; }

bool HvFimbrelEvent::IsValid(std::string& error) const {
    const double notLive = InMilliseconds(*this, PreviewDuration) + InMilliseconds(*this, ReviewDuration);
    // Some live time has to remain: three days with one of preview and two of review fail, as 3 >
    // 3 is false. The checks stop at the first failure, so `IsContentValid` runs only once the
    // required fields have passed.
    return Verify(static_cast<double>(Actual.Duration()) > notLive,
                  "Preview/Review sum is greater than/equal to event duration.", error) &&
           EventKind::Of(*this).ValidateRequiredFields(*this, error) && IsContentValid(error);
}

}  // namespace Havrel
