/*
 * Opens the profile of a player and keeps it up to date. Open draws once with whatever is known,
 * after tying Refresh to changes of both the player and the guild model. AwaitProfile then fetches
 * the gamer record, with the view waiting on it only if there was none before.
 */
#include "game/features/guild/members/PlayerPublicProfileController.h"

#include "data/database/IDatabaseService.h"
#include "game/features/guild/members/GuildPlayerProfileView.h"
#include "game/features/guild/members/MemberActions.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

Task<> PlayerPublicProfileController::Open(Ref<PlayerInfo> player) {
    const auto view = co_await _navigation->OpenView<GuildPlayerProfileView>(GuildPanelType::PlayerProfile);
    if (!view) co_return;
    // The handlers go with the view, which may outlast this by a frame.
    const auto refresh = [self = Ref(this), view, player](auto&&...) {
        if (self) self->Refresh(*view, player);
    };
    // Both sources matter: the player for what the profile shows, the guild model for whether he
    // can be invited.
    player->OnChanged += {view.Get(), refresh};
    _model.OnChanged += {view.Get(), refresh};
    refresh();
    AwaitProfile(view, player);
}

void PlayerPublicProfileController::AwaitProfile(const Ref<GuildPlayerProfileView>& view,
                                                 const Ref<PlayerInfo>& player) const {
    Task<bool> fetch = Fetch(player);
    // A record that is already there stays on show while it is fetched again. Otherwise the view
    // waits, and is given a handler that starts over from here.
    if (player->Gamer()) return Forget(fetch);
    view->Waiting().Await(std::move(fetch), {this, [=, this] { AwaitProfile(view, player); }});
}

Task<bool> PlayerPublicProfileController::Fetch(Ref<PlayerInfo> player) const {
    co_await _social.GetManager<GamerIdManager>().GetGamerIds({player->AccountId});
    co_return player->Gamer() != nullptr;
}

void PlayerPublicProfileController::Refresh(const GuildPlayerProfileView& view,
                                            const Ref<PlayerInfo>& player) const {
    view.SetupInfo(*player, Get<IDatabaseService>());
    const auto& guild = _model.Guild();
    // An invite needs a guild, the right to invite, and a player who is not yet a member of it.
    const bool canInvite = guild && guild->CanInvite() && !guild->GetMember(player->AccountId);
    view.ShowInvite(
        canInvite ? Handler<>(this, [this, player] { KeepPressed(Get<MemberActions>()->Invite(player)); })
                  : nullptr);
}

}  // namespace Havrel
