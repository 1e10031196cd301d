/*
 * Brings a player who needs another name into the flow for it when he is at home.
 * `RegisterIfNeeded` asks `GamerIdManager` and registers the notice, `ExecutePopup` starts `Tell`,
 * and confirming its message starts `ChangeName`, which finally reports completion to the notice
 * manager.
 */
#include "game/ui/players/gamer-id/GamerIdModGameNotice.h"

#include "game/services/social/ISocialNavigation.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

Task<> ChangeName(Ref<SocialManager> social, Ref<GameNoticeManager> notices) {
    co_await social->GetManager<GamerIdManager>().ChangeGamerIdAsync(ChangeGamerIdContext::Bootstrap);
    // Reported once the name flow has ended, not when the message is confirmed. The manager may
    // have gone in the meantime, hence the test.
    if (notices) notices->PopupExecutionComplete(GameNoticeType::GamerIdModeration, true);
}

Task<> Tell(Ref<AHomeContext> home, Ref<GameNoticeManager> notices) {
    co_await Delay(1);
    // The home may have been left during the delay, and its services can't be asked for without
    // it.
    if (!home) co_return;
    const auto social = home->GetBinding<SocialManager>();
    social->Services.Navigation().ShowConfirmationPopup(
        {.TitleLocalizationKey = "IDS_SOCIAL_MOD_POP_NAME_PLAYER_TITLE",
         .MessageLocalizationKey = "IDS_SOCIAL_MOD_POP_NAME_PLAYER_DESC",
         .ConfirmCallback = [=] { Forget(ChangeName(social, notices)); }});
}

}  // namespace

void GamerIdModGameNotice::RegisterIfNeeded(AHomeContext& home) {
    if (home.GetBinding<SocialManager>()->GetManager<GamerIdManager>().ChangeGamerIdPopupNeeded(
            ChangeGamerIdContext::Bootstrap))
        home.GetBinding<GameNoticeManager>()->Register(std::make_shared<GamerIdModGameNotice>(), true);
}

void GamerIdModGameNotice::ExecutePopup(AHomeContext& home, GameNoticeManager& manager) {
    // Nobody awaits the task, so `Tell` takes references it can test after its delay.
    Forget(Tell(&home, &manager));
}

}  // namespace Havrel
