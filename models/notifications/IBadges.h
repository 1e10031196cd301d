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

protected:
    Event<> _changed;
};

}  // namespace Havrel
