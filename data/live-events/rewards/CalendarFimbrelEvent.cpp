/*
 * Accepts a calendar only if its token has an id and it has at least one day, each with a valid
 * reward.
 */
#include "data/live-events/rewards/CalendarFimbrelEvent.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"

namespace Havrel {

bool CalendarFimbrelEvent::IsContentValid(std::string& error) const {
    bool isValid = !IdOf(Token).empty() && !DailyRewards.empty();
    for (const auto& day : DailyRewards) {
        // Goes on after a bad day, so that every one of them adds its message.
        if (day.Reward && day.Reward->IsValid(error)) continue;
        error += fmt::format("Invalid Reward [{}]\n", day.Reward ? TypeName<RewardObject>() : "");
        isValid = false;
    }
    return isValid;
}

}  // namespace Havrel
