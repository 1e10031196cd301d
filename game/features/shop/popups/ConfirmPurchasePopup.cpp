/*
 * Asks the player to confirm a purchase, with a title, the rewards and the price on the button.
 * `ShowShopPurchasePopup` moves the info into a handler, which fills the view from it and, once
 * answered, gives the same info to the purchase callback. The caller therefore need not keep the
 * info itself.
 */
#include "game/features/shop/popups/ConfirmPurchasePopup.h"

#include "data/localization/LocalizationUtil.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardsContentComponent.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

class ConfirmPurchasePopupHandler final : public QuestionPopupHandler<ConfirmPurchasePopupView> {
public:
    explicit ConfirmPurchasePopupHandler(ConfirmPurchasePopupInfo info) : _popupInfo(std::move(info)) {}

    bool CanBackOut() const override { return true; }

private:
    void Fill(ConfirmPurchasePopupView& view) override { view.Show(_popupInfo); }
    // The index is not looked at, since the confirm button is the only one that answers; the cross
    // backs out instead.
    void OnAnswered(int) override {
        if (_popupInfo.PurchaseCallback) _popupInfo.PurchaseCallback(_popupInfo);
    }

    const ConfirmPurchasePopupInfo _popupInfo;
};

// Free comes first, then the store's price for a product key, then the cost in resources. The last
// also serves a product when no store prices are registered.
std::string CostOf(const ConfirmPurchasePopupInfo& info) {
    if (info.IsFree) return LocalizationUtil::Localize("IDS_GLOBAL_FREE_TITLE");
    const auto prices = RootServices::TryGet<IStorePrices>();
    return prices && !info.ProductKey.empty() ? FontUtil::GetProductCostString(info.ProductKey, *prices)
                                              : FontUtil::GetCostString(info.CostType.get(), info.CostAmount);
}

}  // namespace

void ConfirmPurchasePopupView::Build(Builder<ConfirmPurchasePopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_titleText = dialog.Title();
    ui->_rewardsContent = dialog.Add<RewardsContentComponent>().On(Surface::Well).Hidden();
    dialog.PositiveButton("Confirm", ui->_costText).OnClick(&ConfirmPurchasePopupView::Answer, 0);
    dialog.CloseCross().OnClick(&ConfirmPurchasePopupView::OnBackOut);
}

void ConfirmPurchasePopupView::Show(const ConfirmPurchasePopupInfo& info) const {
    _titleText->SetText(info.SaleModel ? GetOfferTitle(*info.SaleModel)
                                       : LocalizationUtil::Localize(info.TitleLocKey));
    _costText->SetText(CostOf(info));
    // Without rewards the section stays hidden, as `Build` and `DoLeaveView` leave it.
    if (info.RewardsList.empty()) return;
    std::vector<Reward> rewards;
    for (const ShopItemData& item : info.RewardsList)
        rewards.push_back({item.Resource, item.Amount, item.Frame});
    _rewardsContent->Show();
    _rewardsContent->Initialize("IDS_BATTLE_REWARDS_TITLE", std::move(rewards));
}

// Hides the rewards on the way out, because `Show` does not touch them for an empty list and a
// view used again would display the former ones.
Routine ConfirmPurchasePopupView::DoLeaveView() {
    _rewardsContent->HideAndReset();
    co_return;
}

void ShowShopPurchasePopup(NavigationManager& navigation, ConfirmPurchasePopupInfo info) {
    navigation.ShowPopup<ConfirmPurchasePopupHandler>(nullptr, std::move(info));
}

}  // namespace Havrel
