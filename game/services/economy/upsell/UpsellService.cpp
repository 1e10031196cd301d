/*
 * Decides whether a player can pay and, if not, picks what to show: an upsell, the popup for
 * missing gems or a short notification. It also buys upsells with gems: the request goes through
 * Spending, and the reply updates the upsell's state and the player's amounts before any refill
 * message. The screens are looked up at each use and may be missing; the checks then give the same
 * answers, but nothing is shown.
 */
#include "game/services/economy/upsell/UpsellService.h"

#include "core/errors/EnumName.h"
#include "data/EnergyResource.h"
#include "data/UpsellConversion.h"
#include "data/UpsellResourceRequest.h"
#include "data/UpsellResourceResponse.h"
#include "data/UpsellsState.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/ui/input/Input.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/economy/IEconomyScreens.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "models/shop/ConfirmPurchasePopupInfo.h"
#include "models/shop/UpsellModel.h"
#include "models/shop/UpsellsModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

constexpr std::string_view NotEnoughResourceLoc = "IDS_SHOP_PURCHASE_POP_FAIL_RESOURCE_DESC";
constexpr std::string_view Gems = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::HC_Gems);
constexpr std::string_view CampaignEnergy = PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign);

}  // namespace

std::string TellShortage(const ResourceData* resource) {
    // Without a resource there is no name to put into the text, so a general sentence is used.
    if (!resource) return LocalizationUtil::Localize(NotEnoughResourceLoc);
    return ReplaceAll(LocalizationUtil::Localize("IDS_UPSELL_POP_RESOURCE_MISSING_TITLE"), "{0}",
                      LocalizationUtil::Localize(OrEmpty(resource->LocalizationKey)));
}

UpsellService::UpsellService(Ref<Context> root, Ref<UpsellsModel> upsells, Ref<ResourceModel> resources,
                             Ref<Spending> spending)
    : _root(std::move(root)),
      _upsells(std::move(upsells)),
      _resources(std::move(resources)),
      _spending(std::move(spending)) {}

Ref<IEconomyScreens> UpsellService::Screens() const { return _root->TryGetBinding<IEconomyScreens>(); }

// False only for a double click outside a tutorial.
bool UpsellService::IsPressMeant() const {
    // A tutorial's step ends with the press, and would wait in vain for what comes of it.
    return !Input::IsDoubleClick() || _root->GetBinding<TutorialModel>()->IsInTutorial();
}

bool UpsellService::CheckHasEnough(const AmountsByUid& costs, ClientContext context,
                                   std::string_view subContext) {
    // Stops at the first cost that isn't covered, so at most one popup or notification appears. An
    // empty list passes.
    for (const auto& [uid, cost] : costs) {
        if (!CheckHasEnough(uid, cost, context, subContext)) return false;
    }
    return true;
}

bool UpsellService::CheckHasEnough(std::string_view resourceUid, std::int64_t cost, ClientContext context,
                                   std::string_view subContext) {
    // Comes before everything else, so an unwanted second press ends silently, without a popup and
    // without looking at the amount.
    if (!IsPressMeant()) return false;
    // Having exactly the cost is enough: 100 covers 100.
    if (_resources->GetResourceAmount(resourceUid) >= cost) return true;
    // From here on the answer is false, and only the way of telling differs. An upsell goes first,
    // whatever the resource is.
    if (const auto upsell = _upsells->TryGetUpsellByResourceUid(resourceUid)) {
        if (const auto screens = Screens())
            screens->ShowUpsellPopup(upsell, false, context, std::string(subContext));
    } else if (resourceUid == Gems && CoppaGdprUtil::GetCoppaAndGdprDisabled()) {
        // Reached for gems that have no upsell while GetCoppaAndGdprDisabled is true. With that
        // flag false, gems get the plain notification like other resources.
        ShowInsufficientResourcesPopup(resourceUid, cost);
    } else {
        ShowFloatingNotification(
            TellShortage(_resources->GetResourceAmount<ResourceData>(resourceUid).first.get()));
    }
    return false;
}

void UpsellService::AskForGems(std::string_view titleKey, std::int64_t gems, ClientContext context,
                               Handler<> agreed) {
    // The question is asked only of a player who has the gems. One who is short gets the offer or
    // message of CheckHasEnough instead, and agreed doesn't run.
    if (!CheckHasEnough(Gems, gems, context)) return;
    // Without screens nobody can agree, so the handler is dropped and nothing is spent.
    if (const auto screens = Screens())
        screens->ShowPriceQuestion(
            {"", "", std::string(titleKey), _resources->GetResourceAmount<ResourceData>(Gems).first,
             static_cast<int>(gems), [agreed = std::move(agreed)](const auto&) { agreed(); }});
}

void UpsellService::ShowBuyMoreUpsellPopup(std::string_view resourceUid, ClientContext context,
                                           std::string_view subContext) {
    const auto upsell = _upsells->TryGetUpsellByResourceUid(resourceUid);
    if (const auto screens = Screens(); screens && upsell)
        screens->ShowUpsellPopup(upsell, true, context, std::string(subContext));
}

void UpsellService::ShowInsufficientResourcesPopup(std::string_view resourceUid, std::int64_t resourceCost) {
    const auto [resource, amount] = _resources->GetResourceAmount<ResourceData>(resourceUid);
    if (const auto screens = Screens())
        screens->ShowInsufficientResourcesPopup(resource, resourceCost - amount);
}

void UpsellService::ShowFloatingNotification(std::string text) {
    if (const auto screens = Screens()) screens->ShowFloatingNotification(std::move(text));
}

Task<Receipt> UpsellService::BuyUpsell(const UpsellModel& upsell, ClientContext context) {
    // Refused locally, with the missing gems shown, before any request is made.
    if (!upsell.CanPurchaseCurrentConversion(*_resources->ResourceState())) {
        ShowInsufficientResourcesPopup(Gems, upsell.GetCurrentConversion().HardCurrencyCost);
        return FromResult(Receipt{Receipt::Outcome::Refused});
    }
    UpsellResourceRequest request;
    // Only the upsell's id is sent, without the price that was checked here.
    request.UpsellId = upsell.UpsellDataUid();
    return _spending->Send(request, [self = Ref(this), context](const UpsellResourceResponse& reply) {
        return self->ApplyPurchase(reply, context);
    });
}

Receipt UpsellService::ApplyPurchase(const UpsellResourceResponse& reply, ClientContext context) {
    // A reply without an id or a state counts as a refusal. It has to be caught before the lines
    // below, which store the state under that id and book the amounts.
    if (reply.UpsellId.empty() || !reply.UpsellState) {
        ShowFloatingNotification(LocalizationUtil::Localize(NotEnoughResourceLoc));
        return {Receipt::Outcome::Refused};
    }
    const auto states = _root->GetBinding<PlayerStateService>();
    const auto state = states->Get<UpsellsState>();
    // The map is optional and may not exist before the first purchase, so it is created before the
    // entry is set.
    if (!state->UpsellsByUid) state->UpsellsByUid.emplace();
    state->UpsellsByUid->Set(reply.UpsellId, reply.UpsellState);
    states->Set(state);
    // Booked under Shop wherever the purchase was started; the caller's context is used only for
    // the analytics event below.
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::Shop);
    // Reported only when gems went down and campaign energy went up in the same receipt, such as
    // -50 and +60. A resource missing from the deltas counts as 0 and fails the test.
    if (GetValueOr(receipt.Deltas, Gems, 0) < 0 && GetValueOr(receipt.Deltas, CampaignEnergy, 0) > 0)
        _root->GetBinding<ItemActionDi2Analytics>()->SendSpendHcCampaignEnergyEvent(
            ToLower(EnumName(context)), receipt.Deltas);
    // Last, so the refill is announced only after the purchase has been booked.
    PostUpsellActions(reply.UpsellId);
    return receipt;
}

void UpsellService::PostUpsellActions(std::string_view upsellUid) {
    const auto upsell = _upsells->TryGetUpsellByUid(upsellUid);
    // Null for an unknown upsell and for one whose gain isn't energy; both end here without a
    // message.
    const auto energy = upsell ? RecordCast<EnergyResource>(upsell->ResourceGain()) : nullptr;
    if (!energy) return;
    ShowFloatingNotification(ReplaceAll(LocalizationUtil::Localize("IDS_UPSELL_POP_REFILLED_TITLE"), "{0}",
                                        LocalizationUtil::Localize(OrEmpty(energy->LocalizationKey))));
}

}  // namespace Havrel
