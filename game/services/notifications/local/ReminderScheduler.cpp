/*
 * Sets the device's reminders when the game pauses and takes them back when it resumes. Each pause
 * starts from nothing and works out the delays anew from the current models, so no reminder
 * outlives the state it was based on. The methods for the single reminders decide whether and
 * when; Schedule applies the cheat's delay, sends the reminder and logs it.
 */
#include "game/services/notifications/local/ReminderScheduler.h"

#include "data/ResourceState.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "engine/application/PlayerSettings.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/services/notifications/local/LocalNotificationController.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/GuildModel.h"
#include "game/services/social/raid/GuildService.h"
#include "models/campaign/ScannerModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {
namespace {

using namespace std::chrono_literals;
using PseudoEnums::Feature;

const LocalNotificationDefinition QuestReset{"NextQuestResetNotification", "IDS_QST_PUSH_REFRESH_TITLE",
                                             "IDS_QST_PUSH_REFRESH_DESC", "local_quest"};
const LocalNotificationDefinition ScannerFull{"ChoiceMissionReminder", "IDS_CHOICE_RETURN_PUSH_TITLE",
                                              "IDS_CHOICE_RETURN_PUSH_TEXT", "local_scanner_full"};
// Shares its id with ScannerFull, so one would replace the other; ScheduleScanner sets at most one
// of them per pause.
const LocalNotificationDefinition ScannerRecharged{"ChoiceMissionReminder", "IDS_CHOICE_REMINDER_PUSH_TITLE",
                                                   "IDS_CHOICE_REMINDER_PUSH_TEXT",
                                                   "local_scanner_recharged"};
const LocalNotificationDefinition ScannerEnergyFull{"ScannerEnergyFullNotification", "IDS_CHOICE_PUSH_TITLE",
                                                    "IDS_CHOICE_PUSH_DESC", "local_scanner_available"};
const LocalNotificationDefinition FreeSummon{"GachaFreePullNotification", "IDS_SHOP_PUSH_CAPSULE_FREE_TITLE",
                                             "IDS_SHOP_PUSH_CAPSULE_FREE_DESC", "local_gacha"};

bool IsCheating() { return PlayerSettings::GetInt(ReminderScheduler::CheatKey) != 0; }

// The elapsed time is negative for a moment to come, so the sign is turned: -5000 becomes a delay
// of 5000 ms. A moment already past gives a negative delay.
std::chrono::milliseconds Until(std::int64_t timestamp) {
    return std::chrono::milliseconds(-TimeUtil::GetElapsedMs(timestamp));
}

}  // namespace

ReminderScheduler::ReminderScheduler(Ref<Context> context) : _context(std::move(context)) {
    // Handled like a return to the game, which removes reminders that an earlier run has left on
    // the device.
    ApplicationPause(false);
    RuntimeHook::OnApplicationPaused += Bind<&ReminderScheduler::ApplicationPause>(this);
}

void ReminderScheduler::ApplicationPause(bool isPaused) {
    _context->GetBinding<LocalNotificationController>()->UnscheduleAllNotifcations();
    if (!isPaused) return;
    ScheduleRaid();
    ScheduleQuestReset();
    ScheduleScanner();
    ScheduleFreeSummon();
    if (IsCheating()) ScheduleDebug();
}

void ReminderScheduler::Schedule(const LocalNotificationDefinition& reminder, Span delay,
                                 std::string_view logLine,
                                 std::optional<std::chrono::minutes> debugDelay) const {
    // With the cheat on, the raid's delay becomes 3 minutes, and the log says 180 s. A reminder
    // without a debug delay keeps its real one.
    if (debugDelay && IsCheating()) delay = *debugDelay;
    _context->GetBinding<LocalNotificationController>()->ScheduleNotification(reminder, delay);
    if (!logLine.empty()) HvLogger::Log(fmt::format("{} {} s", logLine, delay / 1s));
}

void ReminderScheduler::ScheduleRaid() const {
    const auto raid = _context->GetBinding<GuildService>()->GetNextRaidBossEvent();
    // A raid has to be coming, the player has to be in a guild, and both features have to be open;
    // otherwise no reminder is set.
    if (!raid || !_context->GetBinding<SocialManager>()->GetModel<GuildModel>().IsGuilded() ||
        !CheckFeature(*_context, Feature::Raids) || !CheckFeature(*_context, Feature::Guild))
        return;
    // The raid's tracking id serves as the notification's id, and the link leads to the guild
    // instead of the default page.
    Schedule({std::string(GetTrackingId(raid->TrackingId)), "IDS_RAID_PUSH_START_TITLE",
              "IDS_RAID_PUSH_START_DESC", "local_raid", "mirovantis://Guild"},
             Span(raid->Actual.BeginIn()), "Raid notification scheduled in", 3min);
}

void ReminderScheduler::ScheduleQuestReset() const {
    const auto [dayEnd, weekEnd] = _context->GetBinding<QuestsModel>()->Timestamps();
    // The daily and the weekly quests share one reminder, for whichever ends first. With 3 hours
    // left of the day and 50 of the week, it comes in 3 hours.
    const Span delay = Until(std::min(dayEnd, weekEnd));
    // Tests the real delay, before Schedule can swap in the debug one, so a reset that has already
    // passed sets no reminder even with the cheat.
    if (delay <= 0ms || !CheckFeature(*_context, Feature::Daily_Quest))
        return HvLogger::LogWarning("Next quest reset time not set, no notification scheduled.");
    Schedule(QuestReset, delay, "Next quest reset notification scheduled in:", 4min);
}

void ReminderScheduler::ScheduleScanner() const {
    if (!_context->GetBinding<ScannerService>()->HasScannerActivated()) return;
    const auto scanner = _context->GetBinding<ScannerModel>();
    // Suppose the capacity is 3. With 3 charges, just ScannerFull is set, in 120 minutes. With 1,
    // ScannerRecharged comes in 5 minutes and ScannerEnergyFull when the scanner is full. With 0,
    // ScannerEnergyFull is the sole one.
    if (scanner->NbCharges() >= scanner->MaxCapacity()) return Schedule(ScannerFull, 120min);
    if (scanner->HasCharges()) Schedule(ScannerRecharged, 5min);
    const auto resources = _context->GetBinding<PlayerStateService>()->Get<ResourceState>();
    Schedule(ScannerEnergyFull, std::chrono::duration_cast<Span>(scanner->GetTimeUntilFull(*resources)),
             "Scanner energy full notification scheduled in:", 5min);
}

void ReminderScheduler::ScheduleFreeSummon() const {
    if (!CheckFeature(*_context, Feature::Gacha)) return;
    const auto banners = GachaUtil::GetFilteredGachaEvents(*_context);
    // Looks for the first banner whose free pull can't be used now, and times the reminder by its
    // reset. If there is none, because the free pulls are still unused or no banner has one, the
    // reminder comes in 24 hours.
    const auto used = std::ranges::find_if(banners, [this](const auto& banner) {
        return banner->HasFreePull && !GachaUtil::CanUseFreePull(*_context, *banner);
    });
    Schedule(FreeSummon,
             used == banners.end() ? 24h : Until(GachaUtil::GetExpectedResetTimestamp(*_context, **used)),
             "Gacha free pull available notification scheduled in:", 7min);
}

// They share their id, so the second takes the place of the first.
void ReminderScheduler::ScheduleDebug() const {
    // These need no debug delay: they are reached with the cheat on, and their own delays are
    // short already.
    Schedule({"DebugNotification", "Foreground debug notification title",
              "Foreground debug notification text", "local_debug_foreground"},
             1min, "Scheduling foreground debug notif in:");
    Schedule({"DebugNotification", "Background debug notification title",
              "Background debug notification text", "local_febug_background"},
             2min, "Scheduling bacgrkound debug notif in:");
}

}  // namespace Havrel
