/*
 * Fills a tile with a single item: its icon, the amount owned, the stock left and a badge for gear
 * that is needed. The base class calls `ShowContent` on each change, which uses the first
 * potential reward and leaves the choice of background to `ShowBackground`. A downloaded picture
 * is kept in `_cdnImage`, because each redraw sets the reward up anew and has to put the picture
 * back.
 */
#include "game/features/shop/offers/ShopOfferView.h"

#include <fmt/format.h>

#include "data/GearItemResource.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterNotificationHelper.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

constexpr std::string_view GemsFill = "#2F7FC4,#1B3A86";
constexpr std::string_view BestValueFill = "#B9822A,#6E3D1C";
// Each fill is in the form that `SetBackground` takes. A rarity added to the enum needs a row
// here, or its gear falls back to the plain card and logs an error.
constexpr std::pair<PseudoEnums::GearItemRarity, std::string_view> RarityFills[] = {
    {PseudoEnums::GearItemRarity::Common, "#4B5578,#2C3354"},
    {PseudoEnums::GearItemRarity::Uncommon, "#2F7A54,#1D4540"},
    {PseudoEnums::GearItemRarity::Rare, "#2F62B8,#1F3576"},
    {PseudoEnums::GearItemRarity::Epic, "#7443B8,#3E2776"},
    {PseudoEnums::GearItemRarity::Legendary, "#C07A22,#74391C"}};

}  // namespace

void ShopOfferView::Build(Builder<ShopOfferView>& ui) {
    ui.AsColumn().On(Surface::Card).Pad(Space::Small, Space::Medium).Gap(Space::Tiny);
    ui->_titleText = ui.Text().Named("Title").FontSize(32).Centered();
    const auto item = ui.Add<RewardComponent>("Item").AlignX(Align::Center);
    ui->_resourceRewardIcon = item;
    ui->_notificationGearNeeded = item.Add<InGameNotificationBlip>("Needed");
    ui->_inInventoryText = ui.Note().Named("Owned").Centered();
    ui->_offersLeftText = ui.Note().Named("Stock").Centered();
    BuildFrame(Builder<BaseOfferView>(ui, ui.Self()),
               ui.Column("Footer").Grow().Gap(Space::Tiny).ContentY(Align::End));
}

void ShopOfferView::ShowContent() {
    const ShopItemData& item = Offer().GetPotentialRewards().front();
    // Everything below reads the resource, so an item without one is logged and not drawn.
    if (!item.Resource) return HvLogger::LogHvError("No resource offers found in: " + Offer().Id());
    RewardUtil::SetupRewardComponent(*_resourceRewardIcon, item.Resource, item.Amount,
                                     *Services().GetBinding<IDatabaseService>());
    // Has to come after the setup above, which works from the item's own resource and knows
    // nothing of the picture.
    if (_cdnImage) _resourceRewardIcon->SetRewardIcon(_cdnImage);
    ShowBackground(*item.Resource);

    const auto resources = Services().GetBinding<ResourceModel>();
    const std::string uid = OrEmpty(item.Resource->Uid);
    // Gear that the roster needs gets its badge only while it can be bought: with 0 left there is
    // none.
    const bool isNeeded =
        RosterNotificationHelper::IsGearNeeded(*resources, *item.Resource) && Offer().RemainingStock() > 0;
    _notificationGearNeeded->SetUpNotification({.DefaultNotifications = isNeeded});

    _offersLeftText->SetLocalizedText(fmt::format("{}: {}", OffersLeftLocKey, Offer().RemainingStock()));
    Activate(_offersLeftText, !Offer().IsUnlimited());
    _inInventoryText->SetLocalizedText(
        fmt::format("loc:IDS_GLOBAL_OWNED_TITLE {}", resources->GetResourceAmount(uid)));
    // Offers with gems show no owned amount; for others an amount of 12 is written as
    // "loc:IDS_GLOBAL_OWNED_TITLE 12".
    Activate(_inInventoryText, !Offer().OfferContainsGems());
}

void ShopOfferView::ShowBackground(const ResourceData& item) const {
    const auto* const gear = RecordCast<GearItemResource>(&item);
    // Whatever is not gear has no rarity to go by, so the offer decides its colour. The best value
    // tag comes before gems: a gem offer that wears it gets `BestValueFill`, and one without
    // either gets the plain card.
    if (!gear) {
        const auto& discount = Offer().Data().Discount;
        const bool isBestValue = discount && discount->DiscountTag == DiscountTagType::BestValue;
        return SetBackground(isBestValue ? BestValueFill : Offer().OfferContainsGems() ? GemsFill : "");
    }
    const auto rarity = PseudoEnumConverter::ToPseudoEnum<PseudoEnums::GearItemRarity>(gear->Rarity);
    for (const auto& [known, fill] : RarityFills) {
        if (known == rarity) return SetBackground(fill);
    }
    // Reached only when no row matched. The card is set all the same, so that a reused tile does
    // not keep the colour of its former item.
    SetBackground("");
    HvLogger::LogError(fmt::format("Gear Item Resource '{}' has an unhandled rarity: '{}'",
                                   OrEmpty(gear->FriendlyName), PseudoEnumConverter::GetName(rarity)));
}

void ShopOfferView::SetDownloadedImage(CdnLoader::Image picture) {
    // Kept as well as shown, for the redraws that follow.
    _cdnImage = std::move(picture);
    _resourceRewardIcon->SetRewardIcon(_cdnImage);
}

void ShopOfferView::ClearContent() {
    // The next offer is drawn before its own picture is asked for, and `ShowContent` prefers
    // `_cdnImage`, so a picture left here would appear on the wrong offer.
    _cdnImage = nullptr;
    _resourceRewardIcon->ResetState();
}

}  // namespace Havrel
