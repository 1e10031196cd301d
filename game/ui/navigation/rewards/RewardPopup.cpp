/*
 * Shows a title, a confirm button and, if there are any, a list of rewards. The handler keeps the
 * RewardPopupInfo for as long as it lives: Fill passes it to the view, and its two callbacks tell
 * the caller how the popup ended.
 */
#include "game/ui/navigation/rewards/RewardPopup.h"

#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {
namespace {

class RewardPopupHandler final : public QuestionPopupHandler<RewardPopupView> {
public:
    explicit RewardPopupHandler(RewardPopupInfo info) : _info(std::move(info)) {}

    bool CanBackOut() const override { return true; }
    bool HideInStack() const override { return false; }
    void OnClose() override {
        QuestionPopupHandler::OnClose();
        // A popup that was answered has its callback from OnAnswered, so this check keeps
        // BackOutCallback from running as well.
        if (!IsAnswered() && _info.BackOutCallback) _info.BackOutCallback();
    }

private:
    void Fill(RewardPopupView& view) override { view.Show(_info); }
    void OnAnswered(int) override {
        if (_info.CloseCallBack) _info.CloseCallBack();
    }

    const RewardPopupInfo _info;
};

}  // namespace

void RewardPopupView::Build(Builder<RewardPopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_titleText = dialog.Title().Named("Title");
    ui->_rewardsContent = dialog.Add<RewardsContentComponent>("Rewards").Hidden();
    const auto confirm =
        dialog.PrimaryButton("Confirm", ui->_confirmText).OnClick(&QuestionPopupView::Answer, 0);
    confirm.With<TutorialButton>()->TutorialButtonID = "RewardPopupConfirm";
    // The same answer as the confirm button, so the cross ends in CloseCallBack and not in
    // BackOutCallback.
    dialog.CloseCross().OnClick(&QuestionPopupView::Answer, 0);
}

void RewardPopupView::Show(const RewardPopupInfo& info) {
    _titleText->SetLocalizationKey(info.Title);
    _confirmText->SetLocalizationKey(info.Confirm);
    // The texts are set by now. Without rewards the list stays hidden, as Build made it.
    if (info.Rewards.empty()) return;
    Activate(_rewardsContent);
    _rewardsContent->Initialize("IDS_BATTLE_REWARDS_TITLE", info.Rewards);
}

// Show can only switch the list on. Unless it is hidden again here, the same view filled later
// without rewards would still show it.
Routine RewardPopupView::DoLeaveView() {
    _rewardsContent->ResetState();
    Activate(_rewardsContent, false);
    return PopupViewBase::DoLeaveView();
}

void ShowRewardPopup(NavigationManager& navigation, RewardPopupInfo info, Ref<IServiceProvider> injector) {
    navigation.ShowPopup<RewardPopupHandler>(std::move(injector), std::move(info));
}

}  // namespace Havrel
