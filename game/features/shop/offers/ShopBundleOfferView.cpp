/*
 * Lays out a tile with a row of rewards, a rarity frame, a subtitle, a timer and a stock line, and
 * fills it each time the base class calls `ShowContent`. The reward slots are made once in `Build`
 * and are then filled or hidden as the offer needs. The picture comes separately, through
 * `SetDownloadedImage`, and its image stays hidden until then.
 */
#include "game/features/shop/offers/ShopBundleOfferView.h"

#include <fmt/format.h>

#include "data/GearItemRarityData.h"
#include "data/database/IDatabaseService.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

constexpr int MostRewards = 5;

}  // namespace

void ShopBundleOfferView::Build(Builder<ShopBundleOfferView>& ui) {
    ui.AsColumn().On(Surface::Card).Pad(Space::Large).Gap(Space::Small).ContentY(Align::Center);
    ui->_bgImage = ui.Backdrop().Named("Picture").Cover(-6).Hidden();
    ui->_rarityFrame =
        ui.Backdrop("panel fill=#00000000 radius=27 border=#FFFFFF borderWidth=4").Named("Frame");
    ui->_titleText = ui.Title().Named("Title").Centered();
    ui->_offerSubtitle = ui.Text().Named("Subtitle").Tint(Theme::SoftText).Centered();
    const auto rewards = ui.Row("Rewards").Gap(Space::Small).Centered();
    for (int i = 0; i < MostRewards; ++i)
        ui->_rewardComponents.emplace_back() = rewards.Add<RewardComponent>().Size(150);
    const auto facts = ui.Row("Facts").Centered();
    ui->_timerComponent = facts.Add<TimerComponent>();
    ui->_offersLeftText = facts.Text().Named("Stock").FontSize(30);
    BuildFrame(Builder<BaseOfferView>(ui, ui.Self()),
               ui.Column("Footer").Width(420).AlignX(Align::Center).Gap(Space::Tiny));
    ui->_infoButton = ui.IconButton("Info", "information-variant")
                          .Pin(Align::End, Align::Start, {-Space::Small, -Space::Small})
                          .Hidden()
                          .OnClick(&ShopBundleOfferView::OnInfoPressed);
}

void ShopBundleOfferView::ShowContent() {
    // The cast gives null for an offer that is not a bundle, which then shows one reward and no
    // rarity frame.
    const auto* const bundle = dynamic_cast<const ShopBundleModel*>(&Offer());
    // Raised to at least 1 before the cast, so that 0 still shows a reward and a negative number
    // cannot turn into a huge unsigned one.
    ShowRewards(static_cast<std::size_t>(bundle ? std::max(bundle->Data().NumIcon, 1) : 1));
    const auto rarity = bundle ? bundle->Data().Rarity : nullptr;
    Activate(_rarityFrame, rarity != nullptr);
    if (rarity) _rarityFrame->SetColor(ColorSwatches::Gear::GetGearColor(OrEmpty(rarity->FriendlyName)));
    SetBackground("#4A3C9E,#232A66");

    const std::string& subtitle = Offer().Data().SubtitleLocKey;
    subtitle.empty() ? _offerSubtitle->Hide() : _offerSubtitle->SetLocalizationKey(subtitle);
    ShowTimeLeft(*_timerComponent);
    SetOfferRemainingText();
}

void ShopBundleOfferView::ShowRewards(std::size_t most) const {
    const auto items = Offer().GetPotentialRewards();
    const auto database = Services().GetBinding<IDatabaseService>();
    for (std::size_t i = 0; i < _rewardComponents.size(); ++i) {
        // The smallest of the wanted number, the items and the slots decides: 3 wanted with 2
        // items fills slots 0 and 1 and hides the other three, while 8 of each fills all five.
        const bool isUsed = i < std::min(most, items.size());
        Activate(_rewardComponents[i], isUsed);
        if (isUsed)
            RewardUtil::SetupRewardComponent(*_rewardComponents[i], items[i].Resource, items[i].Amount,
                                             *database);
    }
}

void ShopBundleOfferView::SetOfferRemainingText() const {
    if (Offer().IsUnlimited()) return _offersLeftText->Hide();
    // A free offer that is recharging reads as sold out too, even with stock left, because it
    // cannot be taken until its timer ends.
    if (Offer().IsSoldOut() || IsRecharging())
        return _offersLeftText->SetLocalizationKey("IDS_SHOP_SOLDOUT_TITLE");
    // The key and the number go in as one text, such as "loc:IDS_SHOP_STOCK_REMAINING_TITLE: 3".
    _offersLeftText->SetLocalizedText(fmt::format("{}: {}", OffersLeftLocKey, Offer().RemainingStock()));
}

void ShopBundleOfferView::SetDownloadedImage(CdnLoader::Image picture) {
    _bgImage->SetSprite(std::move(picture));
    Activate(_bgImage);
}

// The former picture must not stand behind the next offer while that one's own is loading, or for
// good if it has no link. The info button has to be asked for again.
void ShopBundleOfferView::ClearContent() {
    Activate(_bgImage, false);
    ShowInfoButton(false);
}

}  // namespace Havrel
