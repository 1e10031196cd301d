#pragma once

#include "core/events/Event.h"
#include "core/life/Trackable.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {

/// What a badge can be about.
enum class Badge {
    Roster,
    Shop,
    /// With the raid.
    Guild,
    Raid,
    GuildProfile,
    Chat,
    Pvp,
    BattlePass,
    Events,
    Challenges,
    Quests,
    Mail,
    Gacha,
    LivingWorld,
    MainHub,
    Titles,
    Portraits,
    Settings,
    /// Titles and portraits.
    Profile,
    /// Those and the settings.
    PlayerProfile,
};

/// The red dots and numbers that say where something waits for the player. Working them out takes nearly
/// every feature, so the home context binds this, and callers hold a `Ref` that may be empty.
class IBadges : public Trackable {
public:
    /// Worked out now, from the models.
    virtual InGameNotification Count(Badge badge) = 0;

    // Each works a badge out anew, and shows it on its bar.
    virtual void RefreshRosterNotificationBlips() = 0;
    virtual void RefreshShopNotification() = 0;
    virtual void RefreshGuildNotificationBlip(bool ignoreRaidNotifications) = 0;
    virtual void RefreshPvpNotificationBlip() = 0;
    virtual void RefreshGachaNotificationBlips() = 0;
    virtual void RefreshLivingworldNotificationBlip() = 0;
    virtual void RefreshMainHubNotificationBlip() = 0;
    virtual void RefreshPlayerProfileNotificationBlip() = 0;

    /// Off while the player reads the chat.
    virtual void ListenToChatEvents(bool enabled) = 0;

    /// Any of those that the hub shows may have changed.
    Event<> HubChanged;
};

}  // namespace Havrel
