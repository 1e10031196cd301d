#include "game/features/guild/members/PlayerPublicProfileController.h"

#include "data/database/IDatabaseService.h"
#include "game/features/guild/members/GuildPlayerProfileView.h"
#include "game/features/guild/members/MemberActions.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

Task<> PlayerPublicProfileController::Open(Ref<PlayerInfo> player) {
    const auto view = co_await _navigation->OpenView<GuildPlayerProfileView>(GuildPanelType::PlayerProfile);
    if (!view) co_return;
    // The handlers go with the view, which may outlast this by a frame.
    const auto refresh = [self = Ref(this), view, player](auto&&...) {
        if (self) self->Refresh(*view, player);
    };
    player->OnChanged += {view.Get(), refresh};
    _model.OnChanged += {view.Get(), refresh};
    refresh();
}

void PlayerPublicProfileController::Refresh(const GuildPlayerProfileView& view,
                                            const Ref<PlayerInfo>& player) const {
    view.SetupInfo(*player, Get<IDatabaseService>());
    const auto& guild = _model.Guild();
    const bool canInvite = guild && guild->CanInvite() && !guild->GetMember(player->AccountId);
    view.ShowInvite(canInvite
                        ? Handler<>(this, [this, player] { Forget(Get<MemberActions>()->Invite(player)); })
                        : nullptr);
}

}  // namespace Havrel
