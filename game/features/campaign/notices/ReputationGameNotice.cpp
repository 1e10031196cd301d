/*
 * Shows the popup about a mission that reputation has opened and acts on the answer.
 * ExecutePopup() hands the popup's handler the reputation, the place and a callback. The handler
 * fills the view from the first two and turns the answer into a yes or no for the third.
 */
#include "game/features/campaign/notices/ReputationGameNotice.h"

#include "data/MilestoneResource.h"
#include "data/localization/LocalizationUtil.h"
#include "game/features/campaign/notices/ReputationMissionPopupView.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

class ReputationMissionPopupHandler final : public QuestionPopupHandler<ReputationMissionPopupView> {
public:
    // Fill() dereferences this, so it has to be set by then. ExecutePopup() sets it right after
    // ShowPopup() has returned.
    std::shared_ptr<const MilestoneResource> Reputation;
    std::string LocationKey;
    /// With whether the player wants to go there.
    Handler<bool> Answered;

    bool HideInStack() const override { return false; }

private:
    void Fill(ReputationMissionPopupView& view) override {
        // The text has two variables, and the name for each is localised on its own before it is
        // put in.
        std::string title = LocalizationUtil::Localize("IDS_REP_POP_MISSIONAVAIL_DESC");
        title = LocalizationUtil::SetLocalizationVariable(title, "Location",
                                                          LocalizationUtil::Localize(LocationKey));
        view.SetTitle(LocalizationUtil::SetLocalizationVariable(
            title, "ReputationType", LocalizationUtil::Localize(OrEmpty(Reputation->LocalizationKey))));
        view.SetFactionRelatedInfo(*Reputation);
    }

    // Everything but `Go` counts as a no, so the cross and the back key both lead to the back-out
    // action.
    void OnAnswered(int answer) override { Answered(answer == ReputationMissionPopupView::Go); }
};

}  // namespace

// `immediate` only widens where the notice may appear: LivingWorld is in the set either way, and
// Immediate is joined to it.
ReputationGameNotice::ReputationGameNotice(std::shared_ptr<const MilestoneResource> reputationType,
                                           Ref<LivingWorldLocationModel> location, Handler<> confirmCallback,
                                           Handler<> backoutCallback, bool immediate)
    : _noticeLocation(immediate ? GameNoticeLocation::Immediate | GameNoticeLocation::LivingWorld
                                : GameNoticeLocation::LivingWorld),
      _reputationType(std::move(reputationType)),
      _location(std::move(location)),
      _confirmCallback(std::move(confirmCallback)),
      _backoutCallback(std::move(backoutCallback)) {}

void ReputationGameNotice::ExecutePopup(AHomeContext& home, GameNoticeManager& manager) {
    const auto popup = home.GetBinding<NavigationManager>()->ShowPopup<ReputationMissionPopupHandler>(&home);
    popup->Reputation = _reputationType;
    popup->LocationKey = OrEmpty(_location->Data()->LocalizationKey);
    // The notice is gone once it is complete.
    popup->Answered = {&manager,
                       [&manager, confirm = _confirmCallback, backOut = _backoutCallback](bool goes) {
                           // From here on nothing may be reached through the notice itself, which
                           // is why the lambda holds copies of both actions. Completion is
                           // reported first, then exactly one action runs.
                           manager.PopupExecutionComplete(GameNoticeType::Reputation, true);
                           goes ? confirm() : backOut();
                       }};
}

}  // namespace Havrel
