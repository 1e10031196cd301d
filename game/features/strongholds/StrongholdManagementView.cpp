/*
 * Fills the stronghold screen from a model and plays the view's part of the upgrade effects.
 * SetRosterViewModel has to come first, since ApplyStateData reads the resources from it.
 * ApplyStateData then keeps the model and sets up each section from it; the smaller setup methods
 * read that kept model. Leaving starts a fade, and the exit event tells the controller which way
 * the player has gone.
 */
#include "game/features/strongholds/StrongholdManagementView.h"

#include "core/events/SetListener.h"
#include "data/CharacterFactionData.h"
#include "data/LivingWorldLocationData.h"
#include "data/SpriteDataRef.h"
#include "data/colors/ColorInfos.h"
#include "data/constants/GameConstants.h"
#include "game/services/economy/strongholds/StrongholdService.h"
#include "game/ui/upgrades/AmountTexts.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/campaign/LivingWorldLocationModel.h"

namespace Havrel {

void StrongholdManagementView::SetRosterViewModel(const StrongholdRosterViewModels& models) {
    _models = models;
    TechMenuPanel->SetModels(models);
}

// Can be repeated at will: each call sets the sections anew from the model. The model is kept
// first, because all the setup methods below read it.
void StrongholdManagementView::ApplyStateData(const StrongholdModel& stronghold, int maxLevelUpLevel) {
    _model = &stronghold;
    SetupMainView();
    SetMiddleButton();
    SetupShardButton();
    TrainMenuPanel->Initialize(maxLevelUpLevel, maxLevelUpLevel, stronghold, _models.ResourceModel);
    // A locked stronghold has no slots to fill, and neither has one at its last tier. The loop
    // tests this too, so hidden slots are not set up.
    const bool hasSlots = stronghold.Unlocked() && !stronghold.AtMaxTechTier();
    Activate(TechSlots, hasSlots);
    for (int index = 0; hasSlots && index < TechSlots->Count(); ++index)
        SetupTechSlot(index);
    // Previews the power at the highest level that can be afforded, until the player selects
    // another.
    UpdatePowerScore(maxLevelUpLevel);
}

void StrongholdManagementView::SetupMainView() const {
    const StrongholdModel& stronghold = *_model;
    _strongholdName->SetLocalizationKey(stronghold.NameKey());
    // Without a location the text is hidden, or the name from the former stronghold would stay.
    stronghold.Location
        ? _locationName->SetLocalizationKey(OrEmpty(stronghold.Location->Data()->LocalizationKey))
        : _locationName->Hide();
    if (const auto& faction = stronghold.FactionData()) {
        _factionIcon->ShowWithImage(SpriteBundledRef(faction->UiIconSprite));
        if (faction->UiColor) _factionColor->SetColor(GetOstrelColor(*faction->UiColor));
    }
    _techTierBadge->SetActive(stronghold.Unlocked());
    _techTierLabel->SetLocalizationKey(stronghold.AtMaxTechTier() ? "IDS_GUILD_SEARCH_ADV_MAX_TITLE"
                                                                  : "IDS_MGMT_TIER_TITLE");
    _techTier->SetText(stronghold.TechTier());
    _levelSection->SetActive(stronghold.Unlocked());
    _level->SetText(stronghold.Level());
    _levelUpButton->SetInteractable(!stronghold.AtMaxLevel());
}

std::string StrongholdManagementView::WithCost(std::string_view key, std::int64_t credits) const {
    return FontUtil::GetFormattedButtonCostString(key, credits, PseudoEnums::CurrencyType::SC_Credits,
                                                  *_models.ResourceModel->ResourceState());
}

// A tier that can be raised wins over equipping all, in the order OnMiddleButtonPressed follows.
// ReadyForEquipAll gets `cost` by reference for the price on the label; it is not asked while the
// stronghold is locked or at its last tier, and the button is then hidden.
void StrongholdManagementView::SetMiddleButton() const {
    std::int64_t cost = 0;
    const bool mayRise = _model->Unlocked() && !_model->AtMaxTechTier();
    const bool isReady = mayRise && _model->IsReadyForNextTechTier();
    const bool canEquipAll = mayRise && _model->ReadyForEquipAll(*_models.ResourceModel, cost);
    _tierUpButton->SetActive(isReady || canEquipAll);
    _tierUpText->SetLocalizedText(
        isReady ? "loc:IDS_MGMT_TIERUP_BTN"
                : AmountTexts::WithPrice("IDS_MGMT_EQUIPALL_BTN", cost, *_models.ResourceModel));
}

void StrongholdManagementView::SetupShardButton() const {
    const StrongholdModel& stronghold = *_model;
    _starTiers->StopShowingAsAvailable();
    _starTiers->ShowWithActiveTiers(stronghold.StarRating(), GameConstants::MaxStrongholdStarRanks);
    // Stars count from 0, so the present rating is also the index of the next star: with 3 stars,
    // index 3 marks the fourth.
    if (stronghold.CanStarRankUp()) _starTiers->ShowStarAvailable(stronghold.StarRating());
    // Three labels: unlock or rank up with their price if either can be done, and find if shards
    // are still missing. StarRankUpOrFind tests the same condition.
    _findEvolveButtonText->SetLocalizedText(
        stronghold.CanStarRankUp() || stronghold.IsUnlockable()
            ? WithCost(stronghold.Unlocked() ? "IDS_PVP_SH_RANKUP_BTN" : "IDS_GLOBAL_UNLOCK_BTN",
                       StrongholdService::GetStarRankUpCost(stronghold))
            : "<style=btn_title>loc:IDS_MGMT_FIND_BTN</style>");
    _shardImage->ShowWithImage(SpriteBundledRef(stronghold.ShardSprite()));
    const bool isComplete = StrongholdModel::HasReachedMaxStarRating(stronghold.StarRating());
    Activate(_findEvolveButton, !isComplete);
    // Undoes the lock that PlayStarRankUpMfx puts on the button.
    _findEvolveButton->SetInteractable(true);
    // At the last star there is no next rating to ask the model for, so -1 goes to the bar as the
    // goal.
    const int needed = isComplete ? -1 : stronghold.GetShardsForNextStarRating();
    _tierProgress->SetProgress(static_cast<float>(stronghold.NbStrongholdShards), static_cast<float>(needed));
}

void StrongholdManagementView::SetupTechSlot(int index) const {
    TechSlots->Setup(index, _model->AsEquipper(),
                     _models.ResourceModel->MainEquippableItemModels(EquipmentKind::Tech),
                     *_models.DbService);
}

// Shows the present rating together with the one the stronghold would have at `level`.
void StrongholdManagementView::UpdatePowerScore(int level) const {
    _powerRating->SetText(AmountTexts::WithPreview(_model->GetPowerRating(), _model->GetPowerRating(level)));
}

// Page and recruit button take turns: while the sequence runs, the button is what can be pressed,
// and the back key is off with the page.
void StrongholdManagementView::ShowRecruitAnimation(bool isShown) const {
    SetAnimatorActive(!isShown);
    _recruitSequenceButton->SetActive(isShown);
}

void StrongholdManagementView::PlayStarRankUpMfx(int newStarIndex, Handler<> endCallback) const {
    // Until the end it tells what the former star has cost.
    _findEvolveButton->SetInteractable(false);
    _starTiers->StopShowingAsAvailable();
    // The stars change in the middle of the animation. For `newStarIndex` 3 that makes 4 active
    // tiers, the last of them, at index 3, shown as evolved.
    SetListener(_evolveAnimation->MidAction,
                {this, [this, newStarIndex] {
                     _starTiers->ShowWithActiveTiers(newStarIndex + 1, GameConstants::MaxStrongholdStarRanks);
                     _starTiers->ShowStarEvolved(newStarIndex);
                 }});
    // The caller's callback has to refresh the view, since nothing here makes the button
    // interactable again.
    _evolveAnimation->SetEndAction(std::move(endCallback));
    _evolveAnimation->Play(newStarIndex);
}

// The button goes at once, so the same tier cannot be asked for twice during the effect; the
// refresh in the callback decides whether it returns. SetupTechSlot is handed over so that the
// slots can be filled for the new tier while it plays.
void StrongholdManagementView::PlayTechTierUpMfx(Handler<> endCallback) {
    _tierUpButton->SetActive(false);
    TechSlots->PlayTierUp(Bind<&StrongholdManagementView::SetupTechSlot>(this), {}, std::move(endCallback));
}

// Starts the fade and puts the menus away. The exit event is not raised here but in OnExit.
void StrongholdManagementView::LeaveView() const {
    FadeOut();
    TrainMenuPanel->SetActive(false);
    TechMenuPanel->Hide();
}

// The flag has to be set before the fade starts, because OnExit chooses its event by it.
void StrongholdManagementView::LeaveToLivingWorld() {
    _leavesForTheMap = true;
    LeaveView();
}

// Ignored while a sequence has switched the page off, and once the view is already leaving, so a
// second press cannot start another exit.
void StrongholdManagementView::OnBackOut() {
    if (_page->IsActiveSelf() && !IsLeaving()) BackPressed();
}

}  // namespace Havrel
