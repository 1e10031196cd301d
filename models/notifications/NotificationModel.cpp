/*
 * Keeps what the player has already seen and how many quests can be claimed. Seen events live in
 * memory and are mirrored to a stored list, the last chat time sits in the player's settings as
 * text, and quest counts are held per type and announced through an event after a change.
 */
#include "models/notifications/NotificationModel.h"

#include <algorithm>

#include "engine/application/PlayerSettings.h"
#include "runtime-kit/extensions/ListExtensions.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

constexpr const char* LastSeenChatTimestampKey = "LastSeenChatTimestamp";

}  // namespace

void NotificationModel::LoadSeenEvents() { AddExclusive(_seenEvents, _storedEvents.Read()); }

bool NotificationModel::HasSeenEvent(std::string_view eventId) const {
    return std::ranges::count(_seenEvents, eventId) > 0;
}

// The whole in-memory list goes to Add, which merges it with what is stored, so ids on disk that
// were never loaded survive.
void NotificationModel::SetSeenEvent(std::string_view eventId) {
    if (HasSeenEvent(eventId)) return;
    _seenEvents.emplace_back(eventId);
    _storedEvents.Add(_seenEvents);
}

void NotificationModel::SetLastSeenChatTimestamp(std::int64_t timestamp) {
    if (HasUnseenChat(timestamp))
        PlayerSettings::SetString(LastSeenChatTimestampKey, std::to_string(timestamp));
}

// With 100 stored, 100 counts as seen and 101 as unseen. A setting that doesn't parse makes every
// timestamp unseen.
bool NotificationModel::HasUnseenChat(std::int64_t latestMessageTimestamp) const {
    const auto seen = TryParse<std::int64_t>(PlayerSettings::GetString(LastSeenChatTimestampKey));
    return !seen || *seen < latestMessageTimestamp;
}

int NotificationModel::GetQuestsNotificationCount() const {
    int sum = 0;
    for (const auto& [type, count] : _quests)
        sum += count;
    return sum;
}

// The four counts are set before the one event, so a listener never sums a half-updated set.
void NotificationModel::UpdateQuestNotifications(int daily, int weekly, int lifetime, int battlePass) {
    _quests.Set(QuestType::Daily, daily);
    _quests.Set(QuestType::Weekly, weekly);
    _quests.Set(QuestType::Lifetime, lifetime);
    _quests.Set(QuestType::BattlePass, battlePass);
    QuestNotificationsUpdated();
}

void NotificationModel::UpdateQuestNotificationsForQuestType(QuestType type, int claimableQuestCount) {
    _quests.Set(type, claimableQuestCount);
    QuestNotificationsUpdated();
}

}  // namespace Havrel
