/*
 * Shows how the redeeming of a gift link has ended. The handler holds the rewards and the server's
 * status, and hands both to InitializeView. CaseOf turns the status into one of five fixed cases,
 * which give the title and subtitle and decide which of two buttons is seen. The rewards are
 * filled in on entry and reset in DoLeaveView.
 */
#include "game/features/shop/popups/RedeemablePopup.h"

#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardsContentComponent.h"

namespace Havrel {
namespace {

struct RedeemCase {
    /// The server's statuses that mean it.
    std::string_view Letters;
    std::string_view TitleKey;
    std::string_view SubtitleKey;
};

// The view compares the address of a case with that of this one to tell success from the rest, so
// CaseOf must return references to these constants and never copies.
constexpr RedeemCase Redeemed{"S", "IDS_DEEPLINK_POP_REDEEM_TITLE", "IDS_DEEPLINK_POP_REDEEM_DESC"};
constexpr RedeemCase Collected{"R", "IDS_DEEPLINK_POP_COLLECTED_TITLE", "IDS_DEEPLINK_POP_COLLECTED_DESC"};
constexpr RedeemCase Early{"E", "IDS_DEEPLINK_POP_EARLY_TITLE", "IDS_DEEPLINK_POP_EARLY_DESC"};
// Each letter is a status of its own: N, D and L all lead here.
constexpr RedeemCase Expired{"NDL", "IDS_DEEPLINK_POP_EXPIRED_TITLE", "IDS_DEEPLINK_POP_EXPIRED_DESC"};
constexpr RedeemCase Expended{"BCA", "IDS_DEEPLINK_POP_EXPENDED_TITLE", "IDS_DEEPLINK_POP_EXPENDED_DESC"};

// A status counts only if it is exactly one letter. Without the size check an empty status would
// be found in the first case, and "ND" would match Expired as a substring. So "D" gives Expired,
// while "" or an unknown "X" gives Redeemed if there are rewards and Expired if not.
const RedeemCase& CaseOf(std::string_view status, bool hasRewards) {
    for (const RedeemCase* const known : {&Redeemed, &Collected, &Early, &Expired, &Expended}) {
        if (status.size() == 1 && known->Letters.find(status) != std::string_view::npos) return *known;
    }
    return hasRewards ? Redeemed : Expired;
}

class RedeemablePopupHandler final : public QuestionPopupHandler<RedeemablePopupView> {
public:
    RedeemablePopupHandler(std::vector<Reward> rewards, std::string status)
        : _rewards(std::move(rewards)), _status(std::move(status)) {}

    bool CanBackOut() const override { return true; }

private:
    void Fill(RedeemablePopupView& view) override { view.InitializeView(_status, _rewards); }

    const std::vector<Reward> _rewards;
    const std::string _status;
};

}  // namespace

void RedeemablePopupView::Build(Builder<RedeemablePopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_titleText = dialog.Title();
    ui->_subtitleText = dialog.Paragraph().Centered();
    ui->_rewards = dialog.Add<RewardsContentComponent>().On(Surface::Well);
    ui->_successState = dialog.PositiveButton("Collect", "IDS_DEEPLINK_POP_COLLECT_BTN")
                            .OnClick(&RedeemablePopupView::Answer, 0);
    ui->_failureState =
        dialog.SecondaryButton("Ok", "IDS_GLOBAL_OK_BTN").OnClick(&RedeemablePopupView::Answer, 0);
    // The cross gives the same answer as both buttons, so the three ways out are alike to the
    // handler.
    dialog.CloseCross().OnClick(&RedeemablePopupView::Answer, 0);
}

void RedeemablePopupView::InitializeView(std::string_view status, std::vector<Reward> rewards) const {
    // The case and the checks for emptiness must come before the rewards are moved away in the
    // last line.
    const RedeemCase& outcome = CaseOf(status, !rewards.empty());
    _titleText->SetLocalizationKey(outcome.TitleKey);
    _subtitleText->SetLocalizationKey(outcome.SubtitleKey);
    // One of the two buttons is active at a time: the first for Redeemed, the second for the other
    // four cases.
    _successState->SetActive(&outcome == &Redeemed);
    _failureState->SetActive(&outcome != &Redeemed);
    Activate(_rewards, !rewards.empty());
    _rewards->PopulateRewards(std::move(rewards));
}

Routine RedeemablePopupView::DoLeaveView() {
    _rewards->ResetState();
    co_return;
}

void ShowRedeemablePopup(NavigationManager& navigation, std::vector<Reward> rewards, std::string status) {
    navigation.ShowPopup<RedeemablePopupHandler>(nullptr, std::move(rewards), std::move(status));
}

}  // namespace Havrel
