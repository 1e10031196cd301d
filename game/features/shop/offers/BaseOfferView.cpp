/*
 * Binds a tile to an offer, redraws it when the model reports a change, and unbinds it again.
 * `Initialize` subscribes, sets the discount once and then draws; `OnModelUpdate` redraws the rest
 * and ends in the derived tile's `ShowContent`. A free offer that is recharging also runs a
 * coroutine, which moves the timer each second and redraws what depends on it at the end.
 * `_binding` is the state they share, and work that can come late checks it before use. `Clear`
 * has to run before the tile is initialized again, or the former offer keeps its subscription.
 */
#include "game/features/shop/offers/BaseOfferView.h"

#include <fmt/format.h>

#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

Ref<IStorePrices> Prices() { return RootServices::TryGet<IStorePrices>(); }

}  // namespace

// The derived tile has to set `_offersLeftText` before this call, since the look of the last offer
// tints that text's object.
void BaseOfferView::BuildFrame(Builder<BaseOfferView> ui, const Node::Box& footer) {
    BaseOfferView& view = ui.Self();
    view._backgroundImage = ui;
    view._freeTimer = footer.Add<TimerComponent>("FreeTimer").Hidden();
    const auto sale = footer.Row("Sale").Gap(Space::Tiny).Centered().Hidden();
    const auto formerPrice = sale.Note().Named("FormerPrice");
    formerPrice.Backdrop("panel fill=#FFFFFF radius=0")
        .Named("Strike")
        .Tint(Theme::Bad)
        .Size(110, 4)
        .Pin(Align::Center, Align::Center);
    view._saleStrikeThroughText = formerPrice;
    view._saleTimer = sale.Add<TimerComponent>("SaleTimer");
    const auto buy = footer.PositiveButton("Buy", view._costText).Compact().OnClick(&BaseOfferView::OnSelect);
    view._notification = buy.Add<InGameNotificationBlip>();

    const auto tag = [&](const char* name) {
        return ui.Tag(name).Pin(Align::Start, Align::Start, {-8, 14}).Hidden();
    };
    const auto saleTag = tag("SaleTag");
    view._salePrimaryTagText = saleTag.Number("IDS_SHOP_TAG_SALE_TITLE").FontSize(28);
    const auto bestValueTag = tag("BestValueTag");
    bestValueTag.Number("IDS_SHOP_TAG_BESTVALUE_TITLE").FontSize(28);
    view._bestValueSecondaryTagText = bestValueTag.Number().FontSize(28).Tint(Theme::Accent);
    const auto newTag = tag("NewTag");
    newTag.Number("IDS_SHOP_TAG_NEW_TITLE").FontSize(28);
    const auto soldOut = ui.Overlay("SoldOut").On(Surface::Shade).Cover().Hidden();
    soldOut.Tag().Number("IDS_SHOP_SOLDOUT_TITLE");

    const auto controller = ui.With<SaleAnimatorController>();
    controller->PrimaryButton = buy;
    // The tags have a layer of their own, apart from the stock, so that a tile can be sold out and
    // wear its sale tag at the same time.
    controller->TileAnimator =
        ui.Animate(ControllerBuilder()
                       .On("Normal", "Normal")
                       .On("OneOfferLeft",
                           Look("OneOfferLeft").Tint(view._offersLeftText->GetGameObject(), {Theme::Warning}))
                       .On("SoldOut", Look("SoldOut").Active(soldOut, {true}))
                       .Layer("Tag")
                       .On("TagNormal", "TagNormal")
                       .On("TagSale", Look("TagSale").Active(saleTag, {true}).Active(sale, {true}))
                       .On("TagBestValue", Look("TagBestValue").Active(bestValueTag, {true}))
                       .On("TagNew", Look("TagNew").Active(newTag, {true})));
    // The tag's trigger is fired once, from `Initialize`, so nothing would set it again after the
    // tile has been hidden and shown.
    controller->TileAnimator->KeepsStateWhileInactive = true;
    view._animatorController = controller;
}

void BaseOfferView::Initialize(OfferBinding binding) {
    _binding = std::move(binding);
    GetGameObject()->SetName(Offer().Id());
    _binding.Offer->ModelUpdate += Bind<&BaseOfferView::OnOfferChanged>(this);
    SetDiscount();
    OnModelUpdate();
    LoadPicture();
}

void BaseOfferView::OnModelUpdate() {
    // A cleared tile has an empty binding, which the steps below would dereference.
    if (!_binding.Services) return;
    _titleText->SetText(GetOfferTitle(Offer()));
    UpdateNotification();
    SetCostTextAndState();
    ShowStock();
    ShowContent();
}

void BaseOfferView::ShowStock() const {
    // Only a `ShopSaleModel` with gems is exempt from looking sold out; another kind of offer that
    // contains gems still follows its stock.
    const bool isOfGems = dynamic_cast<const ShopSaleModel*>(&Offer()) && Offer().OfferContainsGems();
    _animatorController->UpdateAnimation(Offer().RemainingStock(), Offer().MaxStock(), isOfGems);
    // Has to follow `UpdateAnimation`, which sets the button by stock alone: a recharging free
    // offer with 1 left would otherwise stay open to taps.
    if (IsRecharging()) _animatorController->PrimaryButton->SetInteractable(false);
}

void BaseOfferView::Clear() {
    // The countdown and the subscription go first, while `_binding` still names the offer; after
    // the reset there would be no model left to unsubscribe from.
    RuntimeHook::StopCoroutine(_timerRoutine);
    if (_binding.Offer) _binding.Offer->ModelUpdate -= Bind<&BaseOfferView::OnOfferChanged>(this);
    _binding = {};
    _animatorController->Clear();
    // Runs with the binding already empty, so an override must not call `Offer()` or `Services()`.
    ClearContent();
}

// Asked of the service on each call, not kept. Callers pass on the raw pointer within one
// expression, for which the temporary keeps the state alive.
std::shared_ptr<const ShopOfferState> BaseOfferView::State() const {
    return Services().GetBinding<ShopService>()->GetShopOfferState(Offer().DirectoryInfo(), Offer().Id());
}

// An offer without a cost, or with one that is not free, never counts as recharging, whatever its
// state.
bool BaseOfferView::IsRecharging() const {
    const ShopCostData* const cost = Offer().GetCost();
    return cost && cost->IsFree && !cost->IsAvailable(State().get());
}

void BaseOfferView::SetCostTextAndState() {
    const ShopCostData* const cost = Offer().GetCost();
    if (cost && cost->IsFree) {
        _costText->SetLocalizationKey("IDS_GLOBAL_FREE_TITLE");
    } else {
        _costText->SetText(cost ? FontUtil::GetCostString(*cost, Prices().Get()) : "");
    }
    // Each redraw ends the former countdown before it may start another, so that two never drive
    // the same timer.
    RuntimeHook::StopCoroutine(_timerRoutine);
    Activate(_freeTimer, IsRecharging());
    if (IsRecharging()) _timerRoutine = RuntimeHook::StartCoroutine(CountRecharge());
}

Routine BaseOfferView::CountRecharge() {
    while (_binding.Services && IsRecharging()) {
        // Fetched anew in each round, so that no reference to the cost is held across the wait.
        const ShopCostData& cost = *Offer().GetCost();
        _freeTimer->SetTimer(cost.CalculateTimerForFreeCostInMs(State().get()),
                             cost.RechargeInMinutes * TimeUtil::MinutesToMsLong);
        co_yield WaitForRealSeconds(1);
    }
    _freeTimer->Hide();
    // The loop ends either because the tile was cleared, with nothing left to draw, or because the
    // offer can be taken again. In the second case the badge, button and content are brought up to
    // date; the price already reads as free.
    if (!_binding.Services) co_return;
    UpdateNotification();
    ShowStock();
    ShowContent();
}

void BaseOfferView::UpdateNotification() const {
    InGameNotification badge;
    Offer().UpdateNotificationCount(badge, State().get());
    _notification->SetUpNotification(badge);
}

void BaseOfferView::SetDiscount() const {
    const auto& discount = Offer().Data().Discount;
    // An offer without a discount still sends `None`, which puts the tag layer into its normal
    // state.
    _animatorController->UpdateTag(discount ? discount->DiscountTag : DiscountTagType::None);
    if (!discount) return;
    _bestValueSecondaryTagText->SetText(fmt::format("+{}%", discount->DiscountPercentage));
    // The former price and the sale timer belong to the sale tag alone. A best value discount of
    // 20 sets "+20%" above and stops here.
    if (discount->DiscountTag != DiscountTagType::Sale) return;

    _salePrimaryTagText->SetVariable("percentage", discount->DiscountPercentage);
    _salePrimaryTagText->UpdateLocalizedText();
    const ShopCostData* const cost = Offer().GetCost();
    _saleStrikeThroughText->SetText(
        cost ? FontUtil::GetCostBeforeDiscountString(*cost, *discount, Prices().Get()) : "");
    Activate(_saleTimer, Offer().Data().IsOverride);
    ShowTimeLeft(*_saleTimer);
}

// Passes the time left and the whole length, both in milliseconds: a sale from 1000 to 61000, seen
// at 41000, gives 20000 of 60000.
void BaseOfferView::ShowTimeLeft(TimerComponent& timer) const {
    const BaseSaleData& data = Offer().Data();
    timer.SetTimer(data.EndTimestamp - TimeUtil::GetUtcUnixTimestampMs(),
                   data.EndTimestamp - data.StartTimestamp);
}

// An empty fill stands for the plain card; anything else is put into the panel description as it
// is, so it may be one colour or two parted by a comma.
void BaseOfferView::SetBackground(std::string_view fill) const {
    _backgroundImage->SetSprite(
        fill.empty()
            ? Theme::SpriteOf(Surface::Card)
            : Theme::IconSprite(fmt::format(
                  "panel fill={} radius=28 border=#FFFFFF50,#FFFFFF18 borderWidth=2 shadow=14", fill)));
}

void BaseOfferView::LoadPicture() {
    const std::string& link = Offer().Data().CdnLink;
    if (link.empty()) return;
    // The lambda holds its own copy of the link, so that the link asked for can be compared with
    // that of the offer shown when the picture arrives.
    Services().GetBinding<CdnLoader>()->LoadImage(
        link, {this, [this, link](const CdnLoader::Image& picture) {
                   // The tile may show another offer by now.
                   if (picture && _binding.Offer && Offer().Data().CdnLink == link)
                       SetDownloadedImage(picture);
               }});
}

}  // namespace Havrel
