/*
 * Sells a resource for gems and, if the resource is energy, counts down to its next refill while
 * the popup is open. Fill draws the resource, the price and the amount, and for energy starts the
 * CountRefills coroutine, which keeps updating the view. A press on the button runs Buy, which
 * notes the result in _upsellSuccess. OnClose stops the countdown and sends that result to the
 * analytics.
 */
#include "game/features/shop/popups/UpsellPopup.h"

#include <fmt/format.h>

#include "data/CurrencyRessource.h"
#include "data/EnergyResource.h"
#include "data/ResourceState.h"
#include "data/SpriteDataRef.h"
#include "data/UpsellConversion.h"
#include "data/colors/ColorInfos.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/upkeep/EnergyController.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/facades/AppPopupDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/shop/UpsellModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/collections/Empty.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

class UpsellPopupHandler final : public QuestionPopupHandler<UpsellPopupView> {
public:
    UpsellPopupHandler(Ref<Context> root, UpsellPopupInfo info)
        : _root(std::move(root)), _info(std::move(info)) {}

    bool CanBackOut() const override { return true; }
    bool HideInStack() const override { return false; }
    void OnClose() override;

private:
    // Takes for granted that the upsell is set and that it gives a resource; neither pointer is
    // checked.
    const ResourceData& Resource() const { return *_info.Upsell->ResourceGain(); }
    void Fill(UpsellPopupView& view) override;
    void OnButton(int) override { Forget(Buy()); }
    Routine CountRefills(std::int64_t amount, std::int64_t maximum, std::int64_t periodMs);
    Task<> Buy();

    const Ref<Context> _root;
    const UpsellPopupInfo _info;
    // Stays empty unless the resource is energy.
    std::shared_ptr<Coroutine> _timerRoutine;
    // Set by the first press and not cleared again, so one popup starts at most one purchase.
    bool _isBuying = false;
    bool _upsellSuccess = false;
};

void UpsellPopupHandler::Fill(UpsellPopupView& view) {
    const auto database = _root->GetBinding<IDatabaseService>();
    const auto gems = PseudoEnumConverter::GetData(PseudoEnums::CurrencyType::HC_Gems, *database);
    view.ShowResource(Resource(), _info.IsForcedUpsell);
    view.ShowConversion(Resource(), _info.Upsell->GetCurrentConversion(), gems.get());
    // The refill row starts out hidden. CountRefills shows it once there is time left to count.
    view.HideRefill();

    const std::int64_t amount =
        _root->GetBinding<ResourceModel>()->GetResourceAmount(OrEmpty(Resource().Uid));
    const auto* const energy = RecordCast<EnergyResource>(&Resource());
    // Other resources have no maximum and no refill, so they get the bare amount and no coroutine.
    if (!energy) return view.ShowAmount(amount, std::nullopt);
    const std::int64_t maximum = _root->GetBinding<EnergyController>()->MaximumOf(OrEmpty(energy->Uid));
    view.ShowAmount(amount, maximum);
    // The refill time is kept in seconds, while the countdown works in milliseconds.
    _timerRoutine = RuntimeHook::StartCoroutine(
        CountRefills(amount, maximum, energy->RefillTimeInSeconds * TimeUtil::SecondsToMsLong));
}

// Counts on a local copy of the amount, and leaves the model as it is. Say the amount is 3 of 5,
// the last refill was at 1,000,000 and the period is 300,000. The next is due at 1,300,000, so at
// 1,200,000 the row shows 100,000 ms left. Once that time comes, the amount shown becomes 4 and
// the next refill is due at 1,600,000. At 5 the loop ends with the row hidden.
Routine UpsellPopupHandler::CountRefills(std::int64_t amount, std::int64_t maximum, std::int64_t periodMs) {
    const auto lastRefill =
        _root->GetBinding<ResourceModel>()->ResourceState()->EnergyRefillTimestamps.TryGet(
            OrEmpty(Resource().Uid));
    // Without a timestamp there is nothing to count from, and a period of zero or less would never
    // move the next refill forward.
    if (!lastRefill || periodMs <= 0) co_return;
    std::int64_t next = *lastRefill + periodMs;
    // If the refill is already due when the popup opens, no countdown is started and the amount
    // stays as Fill drew it.
    if (next <= TimeUtil::GetUtcUnixTimestampMs()) co_return;

    // The view is asked for anew on each turn, as it may have gone during the wait.
    while (amount < maximum && PopupView()) {
        const std::int64_t remaining = next - TimeUtil::GetUtcUnixTimestampMs();
        if (remaining > 0) {
            PopupView()->ShowRefill(remaining, periodMs);
            co_yield WaitForRealSeconds(1);
        } else {
            // Moves on from the due time and not from the present, so a late tick does not shift
            // later refills. This branch does not yield: if several periods have passed, the loop
            // catches up at once.
            next += periodMs;
            PopupView()->ShowAmount(++amount, maximum);
            PopupView()->HideRefill();
        }
    }
}

Task<> UpsellPopupHandler::Buy() {
    // A second press while the first purchase is under way ends here.
    if (std::exchange(_isBuying, true)) co_return;
    // The popup may let go of its handler as it closes.
    const auto self = PopupView()->CurrentHandler();
    // Without the gems, the popup that says so takes this one's place.
    const bool canPay =
        _info.Upsell->CanPurchaseCurrentConversion(*_root->GetBinding<ResourceModel>()->ResourceState());
    // Whether the player can pay was settled before the purchase, since the purchase may change
    // the balance: with 60 gems and a price of 50, the 10 left over would no longer pay. This way
    // Close is called once, before the purchase or after it.
    if (!canPay) Close();
    _upsellSuccess =
        (co_await _root->GetBinding<UpsellService>()->BuyUpsell(*_info.Upsell, _info.ClientContext)).IsDone();
    if (canPay) Close();
}

// The countdown is stopped first, as it draws on the view. Closing without a purchase reports
// _upsellSuccess as false.
void UpsellPopupHandler::OnClose() {
    RuntimeHook::StopCoroutine(_timerRoutine);
    if (!_root) return;
    _root->GetBinding<AppPopupDi2Analytics>()->SendUpsellPopupEvent(
        _upsellSuccess, _info.ClientContext, _info.SubContext, OrEmpty(Resource().FriendlyName));
}

}  // namespace

void UpsellPopupView::Build(Builder<UpsellPopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_title = dialog.Title();
    const auto stage = dialog.Overlay("Resource").Height(260);
    ui->_gradient = stage.Icon("light glow", 420);
    ui->_icon = stage.Icon({}, 220);
    ui->_count = dialog.Number().Named("Count").FontSize(56).Centered();
    const auto refill = dialog.Row("Refill").Centered();
    ui->_timerSection = refill;
    ui->_timerPrefix = refill.Text().Tint(Theme::SoftText);
    ui->_timer = refill.Add<TimerComponent>();
    ui->_buyAmount = dialog.Well().Heading().Named("Amount").Centered();
    // The label of the button is wired to _price, so that ShowConversion can write the cost on it.
    dialog.PositiveButton("Buy", ui->_price).OnClick(&UpsellPopupView::Answer, 0);
    // The cross backs out instead of answering, because an answer would start the purchase.
    dialog.CloseCross().OnClick(&UpsellPopupView::OnBackOut);
}

void UpsellPopupView::ShowResource(const ResourceData& resource, bool isForcedUpsell) const {
    const std::string title = LocalizationUtil::Localize(
        isForcedUpsell ? "IDS_UPSELL_POP_RESOURCE_MORE_TITLE" : "IDS_UPSELL_POP_RESOURCE_MISSING_TITLE");
    _title->SetText(ReplaceAll(title, "{0}", LocalizationUtil::Localize(OrEmpty(resource.LocalizationKey))));
    _icon->ShowWithImage(SpriteBundledRef(resource.IconSprite));
    // A resource without a colour gets a white glow; either way it is drawn at 0.6 opacity.
    _gradient->SetColor((resource.Color ? GetOstrelColor(*resource.Color) : Color::White()).WithAlpha(0.6f));
    if (!RecordCast<EnergyResource>(&resource)) return;
    // The prefix speaks of 1 unit, which fits CountRefills adding one per period. For other
    // resources the row is never shown, so its text is left alone.
    _timerPrefix->SetVariable("ResourceType", "1 " + FontUtil::GetStyleStringForResource(&resource));
    _timerPrefix->SetLocalizationKey("IDS_UPSELL_POP_TIMER_TITLE");
}

// An amount of 3 with a maximum of 5 gives a styled 3 followed by " / 5". Without a maximum the
// second part is empty.
void UpsellPopupView::ShowAmount(std::int64_t amount, std::optional<std::int64_t> maximum) const {
    _count->SetText(fmt::format("<style=textPenalty>{}</style>{}", amount,
                                maximum ? fmt::format(" / {}", *maximum) : ""));
}

void UpsellPopupView::ShowConversion(const ResourceData& resource, const UpsellConversion& conversion,
                                     const ResourceData* gems) const {
    _buyAmount->SetVariable("ResourceType",
                            FontUtil::GetCostString(&resource, conversion.ResourceAmountGiven));
    _buyAmount->SetLocalizationKey("IDS_UPSELL_POP_RESOURCE_BUY_TITLE");
    _price->SetText(FontUtil::GetCostString(gems, conversion.HardCurrencyCost));
}

// Called about once a second with the time left by the clock, so the timer is corrected on each
// call.
void UpsellPopupView::ShowRefill(std::int64_t msRemaining, std::int64_t periodMs) const {
    _timerSection->SetActive(true);
    _timer->SetTimer(msRemaining, periodMs);
}

void ShowUpsellPopup(Context& root, UpsellPopupInfo info) {
    root.GetBinding<NavigationManager>()->ShowPopup<UpsellPopupHandler>(nullptr, Ref(&root), std::move(info));
}

}  // namespace Havrel
