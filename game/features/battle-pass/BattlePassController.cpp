/*
 * Runs the battle pass screen: it turns presses in the view into calls on the pass service, awaits
 * their receipts and shows what these have brought. Open sets up the listeners and hands over the
 * handlers before it fills the view. Claims and skips go through HandleRewardDisplay, a purchase
 * goes straight to ShowRewards, and both leave their next step in _afterRewards, which is run when
 * the rewards are closed. While _isBuying is set, Refresh does nothing, so the view changes only
 * after the gains of the purchase have been shown.
 */
#include "game/features/battle-pass/BattlePassController.h"

#include <algorithm>
#include <cstdint>
#include <fmt/format.h>

#include "client-kit/sound/HvSoundController.h"
#include "data/BattlePassSpotlightRedirectType.h"
#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/QuestType.h"
#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "data/live-events/shop/ShopPriceObject.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/sounds/Sound.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/features/battle-pass/popups/BattlePassInfoPopup.h"
#include "game/features/battle-pass/popups/BattlePassSeasonEndPopup.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/services/tracking/facades/GameProgressDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/rewards/ShowClaimedRewards.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "game/ui/widgets/tooltips/ItemTooltipBattlePassInfo.h"
#include "game/ui/widgets/tooltips/TooltipDirection.h"
#include "models/battle-pass/BattlePassUtil.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/collections/Empty.h"

namespace Havrel {

// The later initialisers read the member _context, since the parameter has been moved from by
// then. This needs _context to stay declared before _pass and _offer.
BattlePassController::BattlePassController(Ref<Context> context, Ref<BattlePassView> view)
    : _context(std::move(context)),
      _view(std::move(view)),
      _pass(_context->GetBinding<BattlePassService>()),
      _offer(_context) {}

void BattlePassController::Open(const ScreenRequest&) {
    _context->GetBinding<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = Bind<&BattlePassController::OnBackOut>(this)});
    _context->GetBinding<ITopBar>()->HideBar();
    _context->GetBinding<NavigationManager>()->PreloadView<BattlePassSeasonEndPopupView>();
    _context->GetBinding<ServerDispatcher>()->Events().RegisterEventListener<BattlePassUpdateEvent>(
        *this, [this](const BattlePassUpdateEvent& update) { HandleServerEvent(update); });
    // The service may report a change while a purchase is awaited. Refresh ignores it then, and
    // the end of the purchase catches up.
    _pass->StandingChanged += {this, [this] { Refresh(false); }};
    _view->SetActions(ViewActions());

    const auto standing = _pass->Standing();
    // Without a standing the view stays unfilled, but the close button and the handlers are
    // already in place.
    if (!standing) return;
    _view->Initialize(*standing);
    // The season is compared with the one shown at the opening. With no active season the screen
    // is left; with another one the view gets the new standing and builds itself anew.
    _context->GetBinding<FimbrelService>()->Follow({this, [this, shown = standing->Season] {
                                                        const auto season = _pass->GetActiveBattlePassEvent();
                                                        if (!season) return OnBackOut();
                                                        if (season != shown) Refresh(false);
                                                    }});
    _context->GetBinding<GameInteractionDi2Analytics>()->SendBattlePassOpenedEvent();
    // Asked on opening as well as after rewards, so a trial that was not ended on an earlier visit
    // gets another chance. A receipt that is not done changes nothing.
    CheckTrialCompletion();
}

BattlePassView::Actions BattlePassController::ViewActions() {
    return {
        .ClaimButtonPressed = {this, [this](int tier) { Forget(OnClaimButtonPressed(tier)); }},
        .InspectTierButtonPressed = Bind<&BattlePassController::OnInspectTierButtonPressed>(this),
        .BuyBattlePassButtonPressed = {this,
                                       [this](const std::string& id, bool isPremium) {
                                           Forget(OnBuyBattlePass(id, isPremium));
                                       }},
        .QuestPressed = Bind<&BattlePassController::OnQuestPressed>(this),
        .SpotlightRedirect = Bind<&BattlePassController::OnSpotlightRedirect>(this),
        .InfoPressed = Bind<&BattlePassController::ShowBattlePassInfoPopup>(this),
        .PremiumBattlePassPressed = {this, [this] { _offer.Start(); }},
        .PremiumBattlePassClosed = {this,
                                    [this](const std::string& id) {
                                        // The click goes in first, so that it is among the
                                        // interactions which the cancellation sends.
                                        _offer.AddClick(id);
                                        _offer.Cancel();
                                    }},
        .RewardPressed = {this, [this](const std::string& id) { _offer.AddClick(id); }},
        .ViewGainedFocus = Bind<&BattlePassController::OnViewGainedFocus>(this),
    };
}

void BattlePassController::ShowBattlePassInfoPopup() const {
    _context->GetBinding<NavigationManager>()->ShowPopup<BattlePassInfoPopupHandler>(nullptr);
}

void BattlePassController::Refresh(bool premiumAnimate) {
    // A refresh that is held back is not queued. Whoever clears _isBuying after a purchase has to
    // refresh by itself.
    if (const auto standing = _pass->Standing(); standing && !_isBuying)
        _view->Update(*standing, premiumAnimate);
}

Task<> BattlePassController::OnClaimButtonPressed(int tierIndex) {
    HandleRewardDisplay(co_await _pass->ClaimTier(tierIndex, PseudoEnums::Faction::Hero));
}

void BattlePassController::OnInspectTierButtonPressed(int tierIndex, Ref<RectTransform> tile) {
    const auto standing = _pass->Standing();
    const ShopCostObject* const cost = standing ? BattlePassUtil::GetSkipCost(*standing->Season) : nullptr;
    // Indices count from 0: with 30 tiers, 29 is the last that opens a tooltip and 30 is ignored.
    // A season without a skip cost shows none either.
    if (!cost || tierIndex >= std::ssize(standing->Track().TierList)) return;

    const BattlePassTierObject& tier = standing->Tier(tierIndex);
    // The price covers all tiers up to the chosen one: at a cost of 50 with 3 tiers to skip,
    // CostValue is 150. The cost is widened to 64 bits before it is multiplied.
    const ItemTooltipBattlePassInfo info{
        .TierIndex = tierIndex,
        .CostValue = std::int64_t{cost->Cost} * standing->TiersToSkip(tierIndex),
        .CurrentCurrencyAmount = _context->GetBinding<ResourceModel>()->GetResourceAmount(
            cost->CurrencyRessource.Reference()->Uid),
        .ButtonText = "IDS_BP_UNLOCK_TITLE",
        .IsPremium = !tier.IsFree,
        .PremiumUnlocked = standing->IsPassActivated(),
        .ActionButtonPressed = {this, [this](int index) { Forget(SkipTierButtonPressed(index)); }}};
    RuntimeHook::StartCoroutine(_context->GetBinding<ITooltipService>()->ShowBattlePassReward(
        OrEmpty(tier.Reward), std::move(tile), info, TooltipDirection::PoitingDown));
    // Index 4 is recorded as "tier_reward_4". Inspecting the same tier again adds nothing, as
    // AddClick drops known ids.
    _offer.AddClick(fmt::format("tier_reward_{}", tierIndex));
}

Task<> BattlePassController::SkipTierButtonPressed(int tierIndex) {
    const Receipt receipt = co_await _pass->SkipTier(tierIndex);
    // The tooltip goes whether or not the skip succeeded, and before any rewards appear.
    _context->GetBinding<ITooltipService>()->CloseItemTooltips();
    HandleRewardDisplay(receipt);
}

Task<> BattlePassController::OnBuyBattlePass(std::string buttonId, bool isPremium) {
    _offer.AddClick(buttonId);
    // A second press during a purchase ends here, though its click has been recorded. The flag is
    // set before the await, so no change of standing reaches the view in between.
    if (std::exchange(_isBuying, true)) co_return;
    const Receipt receipt = co_await _pass->BuyBattlePass(isPremium);
    // A failed purchase frees the button at once. After a successful one the flag stays set until
    // the rewards have been closed.
    _isBuying = receipt.IsDone();
    if (!receipt.IsDone()) co_return;

    // From here on, leaving the screen or closing the offer reports no cancellation.
    _offer.Complete();
    // The popup of the rewards plays it too, but a pass may bring none.
    if (_context->GetBinding<Spending>()->ToRewards(receipt.Deltas).empty())
        _context->GetBinding<HvSoundController>()->Play(Sound::RewardClaim);
    // The flag has to be cleared before Refresh, which would otherwise return without drawing.
    // Where there are no rewards to show, this runs immediately.
    ShowRewards(receipt.Deltas, {this, [this] {
                                     _isBuying = false;
                                     Refresh(true);
                                 }});
}

void BattlePassController::HandleRewardDisplay(const Receipt& receipt) {
    if (!receipt.IsDone()) return;

    // The reveal stands for the shards of those whom they have brought.
    AmountsByUid listed;
    const auto database = _context->GetBinding<IDatabaseService>();
    // Say the receipt holds 100 coins, 10 shards of a character in Recruits and 5 shards of
    // another. The coins and the 5 shards are listed, the 10 are left to the reveal.
    for (const auto& [uid, amount] : receipt.Deltas) {
        const auto shards = RecordCast<CharacterShardResource>(database->Get<ResourceData>(uid));
        if (!shards || std::ranges::count(receipt.Recruits, shards->Character.Uid) == 0)
            listed.Add(uid, amount);
    }

    // The list is captured by value, because the handler is passed on to the reveal and may run
    // after this method has returned.
    const Handler<> show(this, [this, listed] {
        ShowRewards(listed, Bind<&BattlePassController::CheckTrialCompletion>(this));
    });
    if (receipt.Recruits.empty()) return show();
    _context->GetBinding<IHomeNavigationController>()->GoToCharacterReveal(receipt.Recruits, show);
}

void BattlePassController::ShowRewards(const AmountsByUid& changes, Handler<> then) {
    // Runs a step that is still waiting before it is overwritten. Were the one of a purchase lost,
    // _isBuying would stay set and the view would never refresh again.
    OnRewardsClosed();
    if (_context->GetBinding<Spending>()->ToRewards(changes).empty()) return then();
    // Stored before the popup is shown, so that OnRewardsClosed finds it however soon it is
    // called.
    _afterRewards = std::move(then);
    ShowClaimedRewards(*_context, changes, Bind<&BattlePassController::OnRewardsClosed>(this));
}

// A second way to the step after the rewards. OnRewardsClosed empties _afterRewards before it
// calls it, so a popup that did report its closing does not make the step run twice. While popup
// jobs remain, the step keeps waiting.
void BattlePassController::OnViewGainedFocus() {
    _context->GetBinding<ITopBar>()->HideBar();
    // The popup tells nobody when the back key closes it.
    if (_context->GetBinding<NavigationManager>()->Model().ShowPopupJobs.empty()) OnRewardsClosed();
}

Task<> BattlePassController::DoCompleteTrial() {
    // Read before the await, because the trial may no longer be the active event once it is
    // completed, and the popup still needs its image link.
    const auto trial = _pass->GetActiveBattlePassEvent();
    const Receipt receipt = co_await _pass->CompleteTrial();
    if (!receipt.IsDone()) co_return;

    _context->GetBinding<NavigationManager>()->ShowPopup<BattlePassSeasonEndPopupHandler>(
        nullptr, trial->BattlePassUpSellCdnImageLink);
    // Its end may have opened others.
    Forget(_context->GetBinding<FimbrelService>()->GetEventsAndCache());
    // Where the end of the trial leaves no standing, the screen has nothing more to show.
    if (!_pass->Standing()) OnBackOut();
}

void BattlePassController::OnQuestPressed() {
    // Fetched before OnBackOut, which disposes this controller. After that call only locals may be
    // used.
    const auto ways = _context->GetBinding<IHomeNavigationController>();
    OnBackOut();
    ways->GoToQuests(QuestType::BattlePass);
}

void BattlePassController::OnSpotlightRedirect() {
    const auto season = _pass->GetActiveBattlePassEvent();
    if (!season)
        return HvLogger::LogError("No BattlePass is currently active, cannot redirect from spotlight");
    const auto character =
        season->CharacterSpotlightReference.GetData(*_context->GetBinding<IDatabaseService>());
    if (!character) return;

    const bool isGacha = season->SpotlightRedirectionType == BattlePassSpotlightRedirectType::Gacha;
    _context->GetBinding<GameInteractionDi2Analytics>()->SendBattlePassSpotlightClickedEvent(
        OrEmpty(character->FriendlyName), isGacha ? "gacha" : "character_management");
    const auto ways = _context->GetBinding<IHomeNavigationController>();
    // The gacha replaces this screen, so it is left first; the season and the navigation are held
    // in locals for the call after it. Character management opens without leaving the pass.
    if (isGacha) {
        OnBackOut();
        return ways->GoToGacha(season->SpotlightGachaId);
    }
    ways->GoToCharacterManagement(*character->Uid);
}

void BattlePassController::OnBackOut() {
    // Has to come before Leave, as _offer belongs to the controller that Leave disposes of.
    _offer.Cancel();
    _context->GetBinding<IHomeNavigationController>()->Leave(HomeScreen::BattlePass);
}

// From "A" to "B" it sends the end of "BP_A" and the start of "BP_B". With no previous name only
// the start is sent, and with no next name, or the same one, nothing. A missing tier index is sent
// as 0.
void BattlePassController::HandleServerEvent(const BattlePassUpdateEvent& update) const {
    const std::string& previous = OrEmpty(update.PreviousPassName);
    const std::string& next = OrEmpty(update.NextPassName);
    if (next.empty() || next == previous) return;
    const auto progress = _context->GetBinding<GameProgressDi2Analytics>();
    if (!previous.empty())
        progress->SendBattlePassEndEvent("BP_" + previous, update.PreviousTierIndexReached.value_or(0));
    progress->SendBattlePassStartEvent("BP_" + next);
}

}  // namespace Havrel
