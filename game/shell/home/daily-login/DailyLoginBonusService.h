#pragma once

#include "core/tasks/Task.h"
#include "data/CalendarEventState.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Receipt.h"
#include "models/daily-login/Calendars.h"

namespace Havrel {

/// Knows which calendars the player sees, and collects their days.
class DailyLoginBonusService final : public Trackable {
public:
    using Calendar = std::shared_ptr<const CalendarFimbrelEvent>;

    explicit DailyLoginBonusService(Ref<Context> root) : _root(std::move(root)) {}

    /// Those that run and are open to the player, completed ones too.
    std::vector<Calendar> GetCalendarEvents() const;
    CalendarEventState StateOf(const CalendarFimbrelEvent& calendar) const;
    bool IsClaimed(const CalendarFimbrelEvent& calendar) const {
        return Calendars::IsClaimed(calendar, StateOf(calendar));
    }
    bool HasRewardsToClaim() const;

    Task<Receipt> ClaimDailyLoginCalendarReward(std::string calendarId);
    Task<Receipt> ClaimAllDailyLoginCalendarRewards();

private:
    void Store(const std::string& calendarId, std::shared_ptr<CalendarEventState> state) const;

    const Ref<Context> _root;
};

}  // namespace Havrel
