/*
 * Builds one dialog with a card for the basic and a card for the premium pass, and fills both from
 * a season's standing. Build has to come first, because it wires the texts, tiles and buttons that
 * Show writes to. Show keeps the buy handler, loads the picture, lists the rewards and sets each
 * price, and may be called again to refresh everything. A press on either button reaches
 * OnBuyPressed with the flag that was bound in Build, and goes on to the handler of the latest
 * Show.
 */
#include "game/features/battle-pass/PremiumPurchaseSection.h"

#include <algorithm>
#include <fmt/format.h>
#include <span>

#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/RewardObject.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "data/live-events/shop/ShopPriceObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/SortingLayer.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/InnerPopup.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "game/ui/widgets/texts/IStorePrices.h"
#include "models/battle-pass/BattlePassUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

constexpr std::size_t MostPremiumRewards = 3;

void ShowRewards(RewardTiles& tiles, std::span<const RewardObject> rewards, std::size_t most,
                 const Handler<std::string>& pressed) {
    // Tiles of an earlier Show would otherwise pile up.
    tiles.Clear();
    // The limit is cut to the size of the list, as first() must not be asked for more than there
    // is: of five rewards with a limit of 3 the first three are taken, of two both. A reward whose
    // resource isn't found still uses up its place.
    for (const RewardObject& reward : rewards.first(std::min(rewards.size(), most))) {
        if (const auto resource = reward.Resource.GetData(*RootServices::Get<IDatabaseService>()))
            tiles.AddPotential(resource, reward.Amount).SetInspectableResource(resource, pressed);
    }
}

}  // namespace

void PremiumPurchaseSection::Build(Builder<PremiumPurchaseSection>& ui) {
    const auto dialog = InnerPopup(ui);
    // Below the navigation's popups, which show what has been bought or is missing.
    ui.Get<Canvas>()->Sorting = SortingLayer::Ui;
    ui.Get<Canvas>()->SortingOrder = 50;

    ui->_sectionTitleText = dialog.Title();
    const auto picture = dialog.Picture().Height(300);
    picture->SetKeepsAspect(false);
    picture->SetCrops(true);
    ui->_background = picture.With<CdnImage>();

    // Makes one card and wires its parts into the given offer. The flag picks the button's style,
    // adds the line about tier skips to the premium card alone, and is bound to the press.
    const auto add = [&](Offer& offer, Surface surface, const char* title, const char* buttonName,
                         bool isPremium) {
        const auto card = dialog.Column(fmt::format("{}Card", buttonName)).On(surface).Gap(Space::Small);
        const auto head = card.Row();
        head.Heading(title).Grow();
        offer.ValueMultiplier = head.Tag().Number().FontSize(30);
        card.Text("IDS_BP_UNLOCK_ALL_DESC").FontSize(30);
        if (isPremium) ui->_premiumUnlockTierText = card.Text().FontSize(30).Tint(Theme::Accent);

        const auto deal = card.Row();
        offer.Rewards = deal.Row("Rewards").Grow().Gap(Space::Small).With<RewardTiles>();
        const auto button = isPremium ? deal.PrimaryButton(buttonName, offer.PurchaseButtonText)
                                      : deal.PositiveButton(buttonName, offer.PurchaseButtonText);
        offer.BuyButton = button.Width(300).OnClick(&PremiumPurchaseSection::OnBuyPressed, isPremium);
    };
    add(ui->_basic, Surface::Card, "IDS_BP_BASIC_PASS_TITLE", "BuyBasic", false);
    add(ui->_premium, Surface::Highlight, "IDS_BP_PREMIUM_PASS_TITLE", "BuyPremium", true);
    dialog.CloseCross();
}

void PremiumPurchaseSection::Show(const BattlePassStanding& standing, Handler<std::string, bool> buy,
                                  const Handler<std::string>& rewardPressed) {
    // The season is dereferenced unchecked, so the standing must have one.
    const BattlePassEvent& season = *standing.Season;
    GetGameObject()->SetActive(true);
    _buy = std::move(buy);
    _background->Load(season.BattlePassUpSellCdnImageLink, "Failed to load image with path: [{}");
    _sectionTitleText->SetLocalizationKey(season.TitleLocKey);
    _premiumUnlockTierText->SetVariable("PassTiers", season.PremiumPassTierSkips);
    _premiumUnlockTierText->SetLocalizationKey("IDS_BP_UNLOCK_PREMIUM_TITLE");
    // The line about skipped tiers shows from one skip on; with 0 it is hidden.
    Activate(_premiumUnlockTierText, season.PremiumPassTierSkips >= 1);

    // The basic rewards and multiplier come from the player's track, the premium ones from the
    // season itself.
    ShowRewards(*_basic.Rewards, standing.Track().BasicPassRewards, 1, rewardPressed);
    ShowRewards(*_premium.Rewards, season.PremiumPassRewards, MostPremiumRewards, rewardPressed);
    for (const bool isPremium : {false, true}) {
        const Offer& offer = isPremium ? _premium : _basic;
        offer.ValueMultiplier->SetVariable(
            "multiplier", isPremium ? season.PremiumPassMultiplier : standing.Track().BasicPassMultiplier);
        offer.ValueMultiplier->SetLocalizationKey("IDS_BP_X_VALUE_TITLE");

        const ShopCostObject* const cost = BattlePassUtil::GetBattlePassCost(season, isPremium);
        // Without a cost, or when the standing doesn't allow buying, the button is disabled and
        // gets the fixed label. The cost is dereferenced below only if this is true, which keeps a
        // null out of GetCostString.
        const bool isOnSale = cost && standing.CanBuy(isPremium);
        offer.BuyButton->SetInteractable(isOnSale);
        offer.PurchaseButtonText->SetLocalizedText(
            isOnSale ? FontUtil::GetCostString(*cost, *RootServices::Get<IDatabaseService>(),
                                               RootServices::TryGet<IStorePrices>().Get())
                     : "loc:IDS_BP_OWNED_BTN");
    }
}

}  // namespace Havrel
