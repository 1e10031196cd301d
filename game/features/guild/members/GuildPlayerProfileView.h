/*
 * Lays out another player's profile inside the guild screen. It decides nothing itself: its
 * controller hands in the player, the wait for data that is still being fetched, and the invite
 * action, and does so again whenever something changes.
 */
#pragma once

#include "game/features/guild/screen/GuildBaseView.h"
#include "game/ui/players/profile/ProfileView.h"
#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/lists/AwaitedContent.h"

namespace Havrel {

class IDatabaseService;
class PlayerInfo;

/// The profile of another player.
class GuildPlayerProfileView final : public GuildBaseView {
public:
    static void Build(Builder<GuildPlayerProfileView>& ui);

    void SetupInfo(const PlayerInfo& player, const Ref<IDatabaseService>& database) const;
    /// Without an action there is no button.
    void ShowInvite(const Handler<>& invite) const;
    AwaitedContent& Waiting() const { return *_waiting; }

private:
    Wired<ProfileView> _profileView;
    Wired<AwaitedContent> _waiting;
    Wired<ButtonComponent> _inviteButton;
};

}  // namespace Havrel
