/*
 * Draws a BattlePassStanding into the widgets of the screen. Initialize starts a season and Update
 * redraws the same one; both store the standing first, because the SetUp methods read it from
 * _standing. Presses are passed to the handlers in _actions. The premium section puts its own back
 * action on the bottom bar while it is open, which ClosePremiumSection and PlayCelebrationSequence
 * have to respect.
 */
#include "game/features/battle-pass/BattlePassView.h"

#include "data/BattlePassEventState.h"
#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "models/battle-pass/BattlePassUtil.h"
#include "support/collections/Empty.h"

namespace Havrel {

void BattlePassView::Initialize(const BattlePassStanding& standing) {
    _standing = standing;
    _seasonBackground->Load(standing.Season->BattlePassCdnImageLink, "Failed to load image with path: [{}");
    // Hidden directly, without telling the controller. The back action of the section may still be
    // on the bottom bar, a case that ClosePremiumSection handles.
    Activate(_premiumPurchaseSection, false);
    UpdateTopPart(false);
    // The panel is given the claim and inspect handlers here, so SetActions has to be called
    // earlier.
    _tiersPanel->Initialize(
        standing, {.Claim = _actions.ClaimButtonPressed, .Inspect = _actions.InspectTierButtonPressed});
}

void BattlePassView::Update(const BattlePassStanding& standing, bool premiumAnimate) {
    // Before the first Initialize the season is null, so an early Update ends up there too. On
    // this path premiumAnimate is dropped and nothing is celebrated.
    if (!_standing.Season || standing.Season->BattlePassId != _standing.Season->BattlePassId)
        return Initialize(standing);
    _standing = standing;
    UpdateTopPart(premiumAnimate);
    _tiersPanel->UpdateTierStates(standing);
}

void BattlePassView::UpdateTopPart(bool premiumAnimate) {
    SetUpHeader();
    SetUpSpotlight();
    SetUpPremiumPass();
    SetUpLayout(premiumAnimate);
}

void BattlePassView::SetUpHeader() const {
    const BattlePassEvent& season = *_standing.Season;
    _seasonNumberText->SetVariable("NumSeason", season.SeasonNumber);
    _seasonNumberText->SetLocalizationKey("IDS_BP_SEASON_TITLE");
    Activate(_seasonNumberText, !season.isTrial);
    _battlePassName->SetLocalizationKey(season.TitleLocKey);
    const auto time = BattlePassUtil::GetBattlePassTimeRemainingAndDuration(season);
    _timer->SetTimer(time.Remaining, time.Duration, "IDS_BP_TIMER_SEASON_END_TITLE");
    _questButton->SetActive(Havrel::IsActive(*AppContext::Binder(), PseudoEnums::Feature::BattlePass_Quest));
}

void BattlePassView::SetUpSpotlight() const {
    const auto character = _standing.Season->CharacterSpotlightReference.GetData(*_database);
    _spotlight->SetActive(character != nullptr);
    if (!character) return;
    _characterSpotlightNameText->SetLocalizationKey(character->NameKey);
    _spotlightStars->ShowCharacterStars(character->Rarity);

    const auto paysShards = [&](int tier) {
        const auto shards = RecordCast<CharacterShardResource>(
            OrEmpty(_standing.Tier(tier).Reward).Resource.GetData(*_database));
        return shards && shards->Character.Uid == character->Uid;
    };
    // Looks for the first tier that pays shards of the spotlighted character. Found at index 4, it
    // is shown as tier 5. If none of 30 tiers pays them, the search stops at 30 and the section is
    // hidden; the bounds check has to precede IsTierClaimed, which would get an index past the
    // end.
    int tier = 0;
    while (tier < _standing.TierCount() && !paysShards(tier))
        ++tier;
    _spotlightUnlockTierText->SetText(tier + 1);
    _spotlightUnlockSection->SetActive(tier < _standing.TierCount() && !_standing.IsTierClaimed(tier));
}

void BattlePassView::SetUpPremiumPass() const {
    const BattlePassEvent& season = *_standing.Season;
    // The offer and the badge follow different conditions: the offer stays until the premium pass
    // is bought, the badge appears as soon as a pass is activated.
    _premiumPassSection->SetActive(!_standing.State->IsPremiumBought);
    _premiumBadge->SetActive(_standing.IsPassActivated());
    _premiumPerkDescription->SetVariable("PassTiers", season.PremiumPassTierSkips);
    _premiumPerkDescription->SetLocalizationKey("IDS_BP_UNLOCK_PREMIUM_TITLE");
    Activate(_premiumPerkDescription, season.PremiumPassTierSkips >= 1);
    _footerPremiumValueMultiplier->SetVariable("multiplier", season.PremiumPassMultiplier);
    _footerPremiumValueMultiplier->SetLocalizationKey("IDS_BP_UP_TO_VALUE_TITLE");
}

void BattlePassView::SetUpLayout(bool premiumAnimate) {
    using enum BattlePassViewState;
    if (premiumAnimate) PlayCelebrationSequence();
    // The first match wins. A trial keeps its own layout whatever was bought, and with no
    // purchases premiumAnimate has no effect on the layout. With 1 purchase it gives PremiumAnim,
    // without it Premium.
    _layoutStateController.PlayAnimation(_standing.Season->isTrial                      ? Trial
                                         : _standing.State->NbPurchasedBattlePasses < 1 ? Normal
                                         : premiumAnimate                               ? PremiumAnim
                                                                                        : Premium);
}

void BattlePassView::OnAnimationEnd() {
    if (const auto next = _layoutStateController.GetNextState()) _layoutStateController.PlayAnimation(*next);
}

void BattlePassView::OnOpenPremiumButtonPressed() {
    if (!_standing.Season || _standing.Season->isTrial) return;
    _premiumPurchaseSection->Show(_standing, _actions.BuyBattlePassButtonPressed, _actions.RewardPressed);
    _bottomBar->SetBottomBarState({.Layout = ButtonLayout::CloseButton,
                                   .BackAction = Bind<&BattlePassView::ClosePremiumSection>(this)});
    _actions.PremiumBattlePassPressed();
}

void BattlePassView::ClosePremiumSection() {
    // A season that has begun meanwhile has closed it.
    if (!_premiumPurchaseSection->GetGameObject()->IsActiveSelf()) return _bottomBar->OnBackTapped();
    Activate(_premiumPurchaseSection, false);
    _actions.PremiumBattlePassClosed("Close");
}

void BattlePassView::PlayCelebrationSequence() {
    // With the section hidden, ClosePremiumSection would pass on a back tap and could leave the
    // screen.
    if (!_premiumPurchaseSection->GetGameObject()->IsActiveSelf()) return;
    ClosePremiumSection();
    // No back tap led here, so the state of the section has to be taken off the bar by hand.
    _bottomBar->PopBottomBarState(false);
}

Routine BattlePassView::OnGainFocus() {
    _actions.ViewGainedFocus();
    return TrackedView::OnGainFocus();
}

}  // namespace Havrel
