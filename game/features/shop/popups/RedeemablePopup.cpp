#include "game/features/shop/popups/RedeemablePopup.h"

#include <fmt/format.h>

#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardsContentComponent.h"

namespace Havrel {
namespace {

constexpr std::string_view Redeemed = "REDEEM";

/// The middle of the keys of title and subtitle.
std::string_view CaseOf(std::string_view status, bool hasRewards) {
    constexpr std::pair<std::string_view, std::string_view> cases[] = {
        {"S", Redeemed}, {"R", "COLLECTED"}, {"E", "EARLY"}, {"NDL", "EXPIRED"}, {"BCA", "EXPENDED"}};
    for (const auto& [letters, name] : cases) {
        if (status.size() == 1 && letters.find(status) != letters.npos) return name;
    }
    return hasRewards ? Redeemed : "EXPIRED";
}

class RedeemablePopupHandler final : public QuestionPopupHandler<RedeemablePopupView> {
public:
    RedeemablePopupHandler(std::vector<Reward> rewards, std::string status)
        : _rewards(std::move(rewards)), _status(std::move(status)) {}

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
    dialog.CloseCross().OnClick(&RedeemablePopupView::Answer, 0);
}

void RedeemablePopupView::InitializeView(std::string_view status, std::vector<Reward> rewards) const {
    const std::string_view name = CaseOf(status, !rewards.empty());
    _titleText->SetLocalizationKey(fmt::format("IDS_DEEPLINK_POP_{}_TITLE", name));
    _subtitleText->SetLocalizationKey(fmt::format("IDS_DEEPLINK_POP_{}_DESC", name));
    _successState->SetActive(name == Redeemed);
    _failureState->SetActive(name != Redeemed);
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
