/*
 * Gathers the seen marks for events, shop offers, shop tabs and chat together with the quest
 * counts that badges can show. Offers and tabs go straight to their stored lists, so each question
 * about them reads the settings again. Seen events are answered from a list in memory instead,
 * which LoadSeenEvents has to fill before HasSeenEvent knows of earlier runs.
 */
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/events/Event.h"
#include "core/life/Trackable.h"
#include "data/QuestType.h"
#include "models/notifications/StoredIdList.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// What the player has seen already, from run to run, and how many quests wait to be claimed.
class NotificationModel : public Trackable {
public:
    using Ids = std::span<const std::string>;

    void LoadSeenEvents();
    // A reference to the live list, which a later SetSeenEvent can reallocate.
    const std::vector<std::string>& SeenEvents() const noexcept { return _seenEvents; }
    bool HasSeenEvent(std::string_view eventId) const;
    void SetSeenEvent(std::string_view eventId);

    std::vector<std::string> GetSeenSpecialOffers() const { return _specialOffers.Read(); }
    void SetSeenSpecialOffers(Ids ids) { _specialOffers.Write(ids); }
    void AddSeenSpecialOffers(Ids ids) { _specialOffers.Add(ids); }
    // False for an empty list, since nothing in it can be missing from the store.
    bool HasUnseenSpecialOffers(Ids currentIds) const { return !_specialOffers.ContainsAll(currentIds); }
    /// Forgets those that are gone.
    void InitCurrentSpecialOffers(Ids currentIds) { _specialOffers.KeepOnly(currentIds); }

    std::vector<std::string> GetSeenTabs() const { return _tabs.Read(); }
    void SetSeenTabs(Ids ids) { _tabs.Write(ids); }
    void AddSeenTabs(Ids ids) { _tabs.Add(ids); }
    // Wraps the id in a span of length one, without a copy, to share the path that adds several.
    void AddSeenTab(const std::string& id) { _tabs.Add({&id, 1}); }
    bool HasSeenTab(std::string_view id) const { return _tabs.Contains(id); }
    bool HasUnseenTabs(Ids currentIds) const { return !_tabs.ContainsAll(currentIds); }
    /// Forgets those that are gone.
    void InitCurrentTabs(Ids currentIds) { _tabs.KeepOnly(currentIds); }

    void SetLastSeenChatTimestamp(std::int64_t timestamp);
    bool HasUnseenChat(std::int64_t latestMessageTimestamp) const;

    const OrderedDictionary<QuestType, int>& QuestNotifications() const noexcept { return _quests; }
    int GetQuestsNotificationCount() const;
    void UpdateQuestNotifications(int daily, int weekly, int lifetime, int battlePass);
    void UpdateQuestNotificationsForQuestType(QuestType type, int claimableQuestCount);

    // Raised after the counts are stored, so a handler can read the new ones from
    // QuestNotifications.
    Event<> QuestNotificationsUpdated;

    // The uids that the inventory marks as new
    std::vector<std::string> NewGears;
    std::vector<std::string> NewBattleItems;
    std::vector<std::string> NewSupportItems;
    std::vector<std::string> NewCurrencies;
    std::vector<std::string> NewRecruitmentShards;

private:
    // The names passed here are the settings keys; changing one makes the ids stored under it
    // unreachable.
    StoredIdList _storedEvents{"SeenEvents"};
    StoredIdList _specialOffers{"ShopSpecialOffers"};
    StoredIdList _tabs{"ShopTabs"};
    std::vector<std::string> _seenEvents;
    OrderedDictionary<QuestType, int> _quests;
};

}  // namespace Havrel
