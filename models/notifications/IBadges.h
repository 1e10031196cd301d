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
    Invitations,
    Chat,
    Pvp,
    BattleLog,
    BattlePass,
    Events,
    Challenges,
    Quests,
    Mail,
    Gacha,
    /// The scanner.
    LivingWorld,
    /// With what can be unlocked there.
    Map,
    MainHub,
    Titles,
    Portraits,
    Settings,
    /// Titles and portraits.
    Profile,
    /// Those and the settings.
    PlayerProfile,
};

/// The red dots and numbers that say where something waits for the player. They are worked out from the
/// models several times a second, so nobody has to say that one may have changed. That takes nearly every
/// feature, so the home context binds this, and callers hold a `Ref` that may be empty.
class IBadges : public Trackable {
public:
    /// Worked out now.
    virtual InGameNotification Count(Badge badge) = 0;

    /// Has badges shown now, and again whenever one has changed.
    void Follow(Handler<> show) {
        show();
        _changed += std::move(show);
    }

    // For those who can't wait for the next count: each has its bar show what is so now.
    virtual void RefreshRosterNotificationBlips() = 0;
    virtual void RefreshShopNotification() = 0;
    virtual void RefreshGuildNotificationBlip(bool ignoreRaidNotifications) = 0;
    virtual void RefreshPvpNotificationBlip() = 0;
    virtual void RefreshGachaNotificationBlips() = 0;
    virtual void RefreshLivingworldNotificationBlip() = 0;
    virtual void RefreshMainHubNotificationBlip() = 0;
    virtual void RefreshPlayerProfileNotificationBlip() = 0;
    /// Whether a message shows as soon as it comes. Off while the player reads the chat.
    virtual void ListenToChatEvents(bool enabled) = 0;

protected:
    Event<> _changed;
};

}  // namespace Havrel
