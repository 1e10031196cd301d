#pragma once

#include "game/features/guild/rows/EntryList.h"
#include "game/features/guild/rows/GuildIcon.h"
#include "game/features/guild/rows/PlayerEntry.h"

namespace Havrel {

class PublicGuildInfo;

/// One guild with its members: the player's own, or another.
class GuildProfilePanel final : public Component {
public:
    /// Only the buttons that have something to do are shown.
    struct Parameters {
        Handler<> Join{};
        Handler<> Edit{};
        Handler<> Invite{};
        Handler<> Quit{};
        Handler<> Report{};
        /// The player's in it, or null.
        const GuildRole* Role = nullptr;
    };

    static void Build(Builder<GuildProfilePanel>& ui);

    void Show(const PublicGuildInfo& guild, const Parameters& parameters) const;
    void ScrollToTop() const;

    EntryList<PlayerEntry> JoinRequests;
    EntryList<PlayerEntry> Members;
    EntryList<PlayerEntry> Invited;

private:
    Wired<GuildIcon> _icon;
    Wired<RoleBadges> _role;
    Wired<TextComponent> _name;
    Wired<TextComponent> _description;
    Wired<TextComponent> _type;
    Wired<TextComponent> _location;
    Wired<TextComponent> _memberCount;
    Wired<TextComponent> _score;
    Wired<ScrollView> _lists;
    Wired<ButtonComponent> _joinButton;
    Wired<ButtonComponent> _editButton;
    Wired<ButtonComponent> _inviteButton;
    Wired<ButtonComponent> _quitButton;
    Wired<ButtonComponent> _reportButton;
};

}  // namespace Havrel
