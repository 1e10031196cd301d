/*
 * Shows the popup about the villains' campaign. Whatever the answer, the notice is reported as
 * complete and then the closed action runs.
 */
#include "game/features/campaign/notices/VillainCampaignGameNotice.h"

#include "engine/application/PlayerSettings.h"
#include "game/features/campaign/notices/VillainCampaignPopupView.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"

namespace Havrel {
namespace {

class VillainCampaignPopupHandler final : public QuestionPopupHandler<VillainCampaignPopupView> {
public:
    Handler<> OkButtonAction;

    bool HideInStack() const override { return false; }

private:
    // Nothing to fill, as the view's texts are fixed in its Build().
    void Fill(VillainCampaignPopupView&) override {}
    void OnAnswered(int) override { OkButtonAction(); }
};

}  // namespace

void VillainCampaignGameNotice::ExecutePopup(AHomeContext& home, GameNoticeManager& manager) {
    const auto popup = home.GetBinding<NavigationManager>()->ShowPopup<VillainCampaignPopupHandler>(&home);
    // The action is copied into the lambda, so it does not depend on the notice still being there
    // after completion.
    popup->OkButtonAction = {&manager, [&manager, closed = _closedAction] {
                                 manager.PopupExecutionComplete(GameNoticeType::VillainCampaign, true);
                                 closed();
                             }};
    // Noted on showing, not on answering, so the popup counts as seen even if the app ends while
    // it is open.
    PlayerSettings::SetInt("VillainCampaignPopupSeen", 1);
    PlayerSettings::Save();
}

}  // namespace Havrel
