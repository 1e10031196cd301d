/*
 * Fills the mission popup from the mission's content at one difficulty, and empties it again as it
 * leaves. InternalInitialize does the common parts itself and calls the variant's SetStars,
 * SetRewards and SetButtons in between. A variant's SetButtons can then pick one of the Show
 * methods, which all go through ShowSection to switch the bottom of the popup. OnLeaveView gives
 * back the top bar's layer and calls Reset, which drops the handlers and stops the showcase.
 */
#include "game/ui/missions/popup/BaseDetailedMissionNodePopupView.h"

#include "client-kit/assets/BundledReference.h"
#include "data/BattleData.h"
#include "data/BattleEnemyData.h"
#include "data/CharacterRequirement.h"
#include "data/Mission.h"
#include "data/PhaseData.h"
#include "data/RewardBonusData.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/SpriteDataRef.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "data/requirements/Requirements.h"
#include "engine/ui/Canvas.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle-definitions/MissionStrength.h"
#include "models/requirements/RequirementTexts.h"
#include "models/roster/RosterCharacterUtil.h"

namespace Havrel {

void BaseDetailedMissionNodePopupView::InternalInitialize(
    std::shared_ptr<const Havrel::MissionData> missionData, Havrel::MissionDifficulty difficulty,
    BattleType battleType) {
    // Both are stored before anything else, so that the variant's hooks can read them.
    MissionData = std::move(missionData);
    MissionDifficulty = difficulty;
    // The content for this difficulty must exist, as it is dereferenced without a check.
    const Mission& content = *MissionData->ContentByDifficulty[difficulty];
    const BattleDataWrapper battle(GetNeededData<BattleData>(content.BattleId, *DBService), *DBService,
                                   battleType);

    _titleComponent->SetLocalizedText(TitleString);
    SetBackground(battle);
    _enemies->Show(battle, battle.GetEnemyTeamPowerRatingText(GetMissionEnemyStrength(content)),
                   [&](const BattleEnemyData& enemy) {
                       return RosterCharacterUtil::CreateRosterCharacter(enemy, *DBService, content);
                   });
    SetStars();
    SetBonus(content);
    // Emptying comes first because SetRewards only adds. The showcase follows once the tiles are
    // there, with the row back at its start.
    Rewards->Clear();
    SetRewards();
    _rewardsScrollRect->SetHorizontalPosition(0);
    ShowRewards();
    SetButtons();

    // The top bar is lifted one step above this popup, to 111 if the canvas stands at 110, and
    // stays there until OnLeaveView resets it.
    TopBar->OverrideCanvasLayer(GetCanvas()->Sorting, GetCanvas()->SortingOrder + 1);
    TopBar->TogglePortrait(false);
}

void BaseDetailedMissionNodePopupView::ShowRewards() {
    constexpr float DelayBetweenRewards = 0.05f;
    // A showcase that is still running is stopped, so that two never work on the same tiles.
    StopCoroutine(_showcase);
    _showcase = StartCoroutine(Rewards->Showcase(DelayBetweenRewards));
}

void BaseDetailedMissionNodePopupView::SetBackground(const IBattleDataWrapper& battle) const {
    // The battle's own background comes first, and then that of the first phase that has one. If
    // the battle names none and its phases give none, B and C, B is shown.
    SpriteBundledRef background(battle.Background());
    for (const auto& phase : battle.PhasesData()) {
        if (background.AssetName().empty()) background = phase->Background;
    }
    if (!background.AssetName().empty()) return _background->ShowWithImage(background);
    HvLogger::LogWarning("[MISSION] Battle Data doesn't contain any background, hiding background");
    _background->Hide();
}

void BaseDetailedMissionNodePopupView::SetBonus(const Mission& content) const {
    const auto bonus = GetData<RewardBonusData>(content.RewardBonusData, *DBService);
    // A mission without bonus data has no button, and the text is then left alone.
    Activate(_bonusButton, bonus != nullptr);
    if (bonus) _bonusTextComponent->SetLocalizedText(GetLocalizedRewardBonus(*bonus, *DBService));
}

bool BaseDetailedMissionNodePopupView::AreRequirementMet(
    RequirementService::Requirements requirements) const {
    return _requirementService->AreRequirementsMet(requirements);
}

void BaseDetailedMissionNodePopupView::ShowUnlocked() const { ShowSection(false, false); }

void BaseDetailedMissionNodePopupView::ShowLocked(int missionIndex) const {
    ShowSection(true, false);
    _lockedNodeMissionText->SetLocalizationKey(missionIndex == 0 ? "IDS_HOME_LOCK_NODE_DESC"
                                                                 : "IDS_HOME_LOCK_MISSION_DESC");
}

void BaseDetailedMissionNodePopupView::ShowWon() const {
    ShowSection(true, false);
    // This must follow ShowSection, which sets the warning colour.
    _lockedNodeMissionText->SetColor(Theme::Good);
    _lockedNodeMissionText->SetLocalizationKey("IDS_EVENT_MISSION_WON_DESC");
}

void BaseDetailedMissionNodePopupView::ShowUnmet(RequirementService::Requirements requirements) const {
    // The roster button appears only if the list holds a requirement of one of these two types, as
    // those concern characters.
    ShowSection(true, RequirementListContainsAnyType(
                          requirements,
                          {&CharacterRequirement::WireType, &SpecificCharacterRequirement::WireType}, false));
    _lockedNodeMissionText->SetLocalizedText(GetRequirementsLocalization(requirements, *DBService, true));
}

// The locked and unlocked sections exclude each other. The colour is set on each call, so the
// green of ShowWon doesn't carry over to the next text.
void BaseDetailedMissionNodePopupView::ShowSection(bool isLocked, bool offersRoster) const {
    Activate(_lockedButtonSection, isLocked);
    Activate(_unlockedButtonSection, !isLocked);
    Activate(_requirementButton, offersRoster);
    _lockedNodeMissionText->SetColor(Theme::Warning);
}

void BaseDetailedMissionNodePopupView::OnRosterRedirection() {
    // The redirection is raised before the request to close, since leaving the view clears its
    // handlers.
    RosterRedirection();
    ClosePressed();
}

Routine BaseDetailedMissionNodePopupView::OnLeaveView() {
    // The top bar may be unset here.
    if (TopBar) TopBar->ResetCanvasLayer();
    Reset();
    return TrackedView::OnLeaveView();
}

void BaseDetailedMissionNodePopupView::Reset() {
    AutoWinPressed.Clear();
    ClosePressed.Clear();
    RosterRedirection.Clear();
    // The showcase works on the reward tiles, so it is stopped before they are cleared.
    StopCoroutine(_showcase);
    Rewards->Clear();
    _enemies->Reset();
    Stars->ResetView();
    // The bonus panel starts folded the next time.
    Activate(_bonusContent, false);
}

}  // namespace Havrel
