#pragma once

#include <chrono>

#include "game/services/app-core/contexts/Context.h"
#include "game/services/notifications/local/LocalNotificationDefinition.h"

namespace Havrel {

/// While the game sleeps, has the device remind the player of the next raid, new quests, the scanner and the
/// free summon. It needs the models, so the home has it.
class ReminderScheduler final : public Trackable {
public:
    /// While this setting isn't 0, the reminders come within minutes.
    static constexpr const char* CheatKey = "LocalNotifCheat";

    explicit ReminderScheduler(Ref<Context> context);

private:
    using Span = std::chrono::milliseconds;

    void ApplicationPause(bool isPaused);
    void ScheduleRaid() const;
    void ScheduleQuestReset() const;
    void ScheduleScanner() const;
    void ScheduleFreeSummon() const;
    void ScheduleDebug() const;
    void Schedule(const LocalNotificationDefinition& reminder, Span delay, std::string_view logLine = {},
                  std::optional<std::chrono::minutes> debugDelay = {}) const;

    const Ref<Context> _context;
};

}  // namespace Havrel
