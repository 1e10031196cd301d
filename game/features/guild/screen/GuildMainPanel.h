/*
 * Declares the panel that GuildController fills: handlers come in through Parameters, the raid
 * panel goes out through an accessor, and the badges have their own call.
 */
#pragma once

#include "game/features/guild/raid/GuildRaidBossPanel.h"
#include "game/features/guild/rows/GuildIcon.h"
#include "game/features/guild/rows/RoleBadges.h"
#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"

namespace Havrel {

class GuildInfo;

/// The player's guild with its raid, or the way to one.
class GuildMainPanel final : public Component {
public:
    // Where the buttons lead. Search is used with or without a guild; the other three only with
    // one.
    struct Parameters {
        Handler<> Search;
        Handler<> Info;
        Handler<> Chat;
        Handler<> Shop;
    };

    static void Build(Builder<GuildMainPanel>& ui);

    /// Null for a player without one.
    void Initialize(const GuildInfo* guild, bool mayChat, const Parameters& parameters) const;
    // May be called at any time after Build, also for the half that is hidden.
    void ShowBadges(const InGameNotification& info, const InGameNotification& chat,
                    const InGameNotification& invitations) const;
    // Lends the panel so that the raid's controller can fill it; it stays a part of this one.
    GuildRaidBossPanel& Raid() const { return *_raid; }

private:
    Wired<GameObject> _guilded;
    Wired<GameObject> _unguilded;
    Wired<GuildIcon> _icon;
    Wired<TextComponent> _name;
    Wired<RoleBadges> _role;
    Wired<GuildRaidBossPanel> _raid;
    // Find belongs to the unguilded half and search to the guilded one, and each has its own blip.
    Wired<ButtonComponent> _findButton;
    Wired<ButtonComponent> _searchButton;
    Wired<ButtonComponent> _infoButton;
    Wired<ButtonComponent> _chatButton;
    Wired<ButtonComponent> _shopButton;
    Wired<InGameNotificationBlip> _findBlip;
    Wired<InGameNotificationBlip> _searchBlip;
    Wired<InGameNotificationBlip> _infoBlip;
    Wired<InGameNotificationBlip> _chatBlip;
};

}  // namespace Havrel
