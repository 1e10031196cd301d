/*
 * Fills the part of an interstitial that tells what is on offer: texts, discount, stock, rewards
 * and button. Init does it all for one content and one offer, or for null when there is nothing to
 * sell, and runs again on the same widgets for another tab or after a purchase. Each step
 * therefore has to hide what doesn't apply as well as show what does. The button "Action" is wired
 * by the popup view, while the locked one is handled here.
 */
#include "game/shell/home/interstitials/InterstitialProductView.h"

#include <fmt/format.h>

#include "data/CharacterShardResource.h"
#include "data/GameObjectDataRef.h"
#include "data/ResourceState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/screens/InterstitialEvent.h"
#include "game/shell/home/interstitials/PriceText.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/roster/RosterModel.h"
#include "models/shop/ShopModels.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

// An empty key hides the label, so the text of an earlier offer can't remain in view.
void ShowKey(TextComponent& label, const std::string& key) {
    if (!key.empty()) label.SetLocalizationKey(key);
    label.GetGameObject()->SetActive(!key.empty());
}

/// Shards of somebody whom the player doesn't have yet show as that character.
void Dress(RewardComponent& tile, const ShopItemData& item) {
    // Null for a resource that isn't shards, which then takes the ordinary path at the end, as do
    // the shards of a recruited character.
    const auto* const shard = dynamic_cast<const CharacterShardResource*>(item.Resource.get());
    const auto character =
        shard ? RootServices::Get<RosterModel>()->GetCharacter(shard->Character.Uid) : nullptr;
    if (character && !character->IsRecruited()) {
        tile.SetCharacter(GameObjectBundledRef(character->Data()->TightPortrait()), item.Amount,
                          character->Data()->Rarity());
        // The character path sets the frame by itself and skips the common setup.
        return tile.SetFrame(item.Frame);
    }
    // The state is held by a temporary that lives until the call returns, so the raw pointer is
    // good for the call only.
    RewardUtil::SetupRewardComponent(tile, item.Resource, item.Amount, *RootServices::Get<IDatabaseService>(),
                                     {}, RootServices::Get<PlayerStateService>()->Get<ResourceState>().get());
}

}  // namespace

void InterstitialProductView::Build(Builder<InterstitialProductView>& ui) {
    ui->_subTitle = ui.AsColumn().Gap(Space::Medium).Heading().Centered().Tint(Theme::Accent);
    ui->_description = ui.Paragraph().Named("Description").Centered();
    ui->_tiles.Parent = ui.Flow("Rewards");
    ui->_offersLeftText = ui.Note().Named("OffersLeft").Centered();
    ui->_unlockText = ui.Paragraph().Named("Unlock").Centered().Tint(Theme::Warning);

    const auto buttons = ui.Column("Buttons");
    // InterstitialPopupView finds this button by its name to attach the click.
    const auto action = buttons.PositiveButton("Action", ui->_actionText);
    ui->_actionButton = action;
    ui->_calm = action.With<CalmOffer>();
    const auto locked = buttons.SecondaryButton("Locked", ui->_lockedText)
                            .OnClick(&InterstitialProductView::OnLockedButtonPressed);
    locked.Icon("lock", IconSize::Small);
    ui->_lockedButton = locked;
    ui->_discount = buttons.Add<DiscountComponent>("Discount").Pin(Align::End, Align::Start, {10, 24});
}

void InterstitialProductView::Init(const InterstitialContentObject& content, const BaseSaleModel* offer) {
    ShowKey(*_subTitle, content.SubTitleLoc);
    // The offer's own subtitle takes the place of the content's description. Without an offer, or
    // with an empty subtitle, the description of the content stays.
    const bool hasOwnText = offer && !offer->Data().SubtitleLocKey.empty();
    ShowKey(*_description, hasOwnText ? offer->Data().SubtitleLocKey : content.DescriptionLoc);

    std::optional<DiscountData> discount = offer ? offer->Data().Discount : std::nullopt;
    // The content's discount wins over the offer's: with 20 on the offer and 50 on the content, 50
    // is shown.
    if (content.Discount) discount.emplace(*content.Discount);
    Activate(_discount, discount.has_value());
    if (discount) _discount->Show(*discount);

    // Stock is shown only for a limited offer. With 3 left the text is
    // "loc:IDS_SHOP_STOCK_REMAINING_TITLE 3".
    Activate(_offersLeftText, offer && !offer->IsUnlimited());
    if (offer && !offer->IsUnlimited())
        _offersLeftText->SetLocalizedText(
            fmt::format("loc:IDS_SHOP_STOCK_REMAINING_TITLE {}", offer->RemainingStock()));
    SetActionButton(content, offer);
    // Only a purchase can be locked. For other actions null is passed, which leaves the normal
    // button on.
    SetLock(content.ActionType == InterstitialActionType::Purchase ? offer : nullptr);
    SetRewards(offer);
}

void InterstitialProductView::SetActionButton(const InterstitialContentObject& content,
                                              const BaseSaleModel* offer) const {
    // The caption for a plain message, kept unless the action is a redirect or a purchase.
    std::string caption = "loc:IDS_GLOBAL_OK_BTN";
    if (content.ActionType == InterstitialActionType::Redirect) caption = "loc:IDS_EVENT_STATUS_GO_BTN";
    if (content.ActionType == InterstitialActionType::Purchase)
        caption = PriceText(offer ? offer->GetCost() : nullptr);
    _calm->SetEnabled(content.ActionType == InterstitialActionType::Purchase);
    _actionText->SetLocalizedText(caption);
    // Both buttons get the same caption, since SetLock decides later which of them is seen.
    _lockedText->SetLocalizedText(caption);
}

// An offer is locked while GetDependantSales names others for it. Exactly one of the two buttons
// is active afterwards.
void InterstitialProductView::SetLock(const BaseSaleModel* offer) const {
    std::vector<std::string> first;
    if (offer) {
        for (const auto& other : RootServices::Get<ShopModels>()->OfferShopModel->GetDependantSales(*offer))
            first.push_back("loc:" + other->Data().TitleLocKey);
    }
    _actionButton->SetActive(first.empty());
    _lockedButton->SetActive(!first.empty());
    if (!first.empty()) {
        // Titles are joined as keys to be localized: "A" and "B" give "loc:A, loc:B".
        _unlockText->SetVariable("Variable", fmt::format("{}", fmt::join(first, ", ")));
        _unlockText->SetLocalizationKey("IDS_IAP_PREREQUISITE_A_DESC");
    }
    // The explanation is prepared but stays hidden until the locked button is pressed. Each Init
    // hides it again.
    Activate(_unlockText, false);
}

void InterstitialProductView::SetRewards(const BaseSaleModel* offer) {
    // Gives null both for no offer and for one that isn't a bundle. Either way there are no items,
    // and the row of rewards is hidden.
    const auto* const bundle = dynamic_cast<const ShopBundleModel*>(offer);
    const auto items = bundle ? bundle->GetPotentialRewards() : std::span<const ShopItemData>();
    Activate(_tiles.Parent, !items.empty());
    _tiles.Clear();
    for (const ShopItemData& item : items) {
        RewardComponent& tile = _tiles.Get();
        // The tile may have shown something else before, and Dress sets different parts for a
        // character and for a resource.
        tile.ResetState();
        Dress(tile, item);
        tile.SetInspectableResource(item.Resource,
                                    {this, [this](const std::string& id) { ResourcePressed(id); }});
    }
}

}  // namespace Havrel
