/*
 * Shows a shop offer with its contents, price and stock. Initialize sets what stays the same for
 * the offer, then calls Refresh, which reads the rewards, cost and stock from the shared model.
 * The view can call Refresh again later, so the panel follows the model without being set up anew.
 */
#include "game/features/locator/panels/LocatorPanelShopOffer.h"

#include <fmt/format.h>

#include "data/ResourceData.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void LocatorPanelShopOffer::Build(Builder<LocatorPanelShopOffer>& ui) {
    ui.AsColumn().On(Surface::Card).Gap(Space::Small);
    ui->_offerImage = ui.Backdrop().Named("Picture").Cover(-8).Tint(Theme::FaintText);
    const auto head = ui.Row("Head").Gap(Space::Small);
    head.Icon("item chest", IconSize::Small);
    ui->_title = head.Heading().Named("Title").Grow();
    ui->_countdown = head.Add<LocatorCountdown>();

    const auto body = ui.Row("Body");
    ui->_rewards = body.Add<LocatorRewardPanel>().Grow();
    const auto deal = body.Column("Deal").Width(320).Gap(Space::Tiny);
    // The label is wired to _costText, which Refresh fills with the price.
    ui->_buyButton =
        deal.PositiveButton("Buy", ui->_costText).Compact().OnClick(&LocatorPanelShopOffer::_buy);
    ui->_remainingText = deal.Note().Named("Stock").Centered();
}

void LocatorPanelShopOffer::Initialize(std::shared_ptr<BaseSaleModel> offer, std::string itemUid,
                                       const std::optional<TimerData>& schedule, Handler<> buy) {
    // The offer must not be null: it is used right below and again in each Refresh.
    _offer = std::move(offer);
    _itemUid = std::move(itemUid);
    _buy = std::move(buy);
    GetGameObject()->SetName(_offer->Id());
    // The kind of sale decides the fallback title and whether a picture is loaded.
    const bool isBundle = dynamic_cast<const ShopBundleModel*>(_offer.get());
    const std::string& title = _offer->Data().TitleLocKey;
    // The offer's own title comes first. Without one, a bundle and any other sale each get a
    // general title.
    _title->SetLocalizationKey(!title.empty() ? title.c_str()
                               : isBundle     ? "IDS_MAIL_OFFER_TITLE"
                                              : "IDS_SHOP_SUPPLIES_TAB");
    _offerImage->Load(isBundle ? _offer->Data().CdnLink : "", "Failed to load image with path: {}");
    // An offer without a schedule gets no countdown.
    _countdown->Show(schedule);
    Refresh();
}

void LocatorPanelShopOffer::Refresh() const {
    std::vector<MultipliedReward> rewards;
    for (const ShopItemData& item : _offer->GetPotentialRewards())
        rewards.push_back({item.Resource, item.Amount});
    // Brings the wanted item to the front and keeps the order otherwise: A, X, B, X becomes X, X,
    // A, B when X is wanted. Rewards without a resource count as not wanted.
    std::ranges::stable_partition(rewards, [this](const MultipliedReward& reward) {
        return reward.Resource && reward.Resource->Uid == _itemUid;
    });
    _rewards->SetRewards(rewards);

    const ShopCostData* const cost = _offer->GetCost();
    // The free mark is tested before a price is formatted. An offer without a cost gets an empty
    // label.
    if (cost && cost->IsFree) {
        _costText->SetLocalizationKey("IDS_GLOBAL_FREE_TITLE");
    } else {
        _costText->SetText(cost ? FontUtil::GetCostString(*cost, RootServices::TryGet<IStorePrices>().Get())
                                : "");
    }
    _remainingText->SetLocalizedText(
        fmt::format("loc:IDS_SHOP_OFFERS_REMAIN_TITLE: {}", _offer->RemainingStock()));
    // A count of what remains would mean nothing for unlimited stock.
    Activate(_remainingText, !_offer->IsUnlimited());
    // A sold-out offer stays in the list with its button disabled.
    _buyButton->SetInteractable(!_offer->IsSoldOut());
}

}  // namespace Havrel
