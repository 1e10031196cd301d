/*
 * Gives a screen its icons and a handler for the pick. OnCreateUi has to run first, since it
 * stores the `_close` that a confirmed pick calls.
 */
#include "game/ui/players/gamer-id/ChangeGamerIconController.h"

#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/services/social/gamer-id/GamerIdModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

ChangeGamerIconParameters ChangeGamerIconController::OnCreateUi(Handler<> close) {
    _close = std::move(close);
    return {_icons->GetAvailableIcons(), _social->GetModel<GamerIdModel>().Own().IconId == 0,
            Bind<&ChangeGamerIconController::OnSubmit>(this)};
}

void ChangeGamerIconController::OnSubmit(int iconId) {
    // Runs only once the player agrees. It closes the screen without waiting for the change to
    // finish.
    const auto change = [this, iconId] {
        Forget(_social->GetManager<GamerIdManager>().ChangeGamerIcon(iconId));
        _close();
    };
    _icons->ShowChangeGamerIconConfirmationView(iconId, {this, change});
}

}  // namespace Havrel
