/*
 * Takes the player from the choice of a team into the battle. InitializePreBattle connects the
 * view and runs the subclass's steps in a fixed order. A tap on start passes the cost check and
 * the warnings about the team, then reaches the subclass's StartBattle; the reply comes back
 * through the dispatcher to OnBattleStarted, which books the resources and opens the battle once.
 * Saving is split likewise: SaveModifications posts the team, and OnTeamsSaved takes in the new
 * state and resets the screen to it.
 */
#include "game/features/pre-battle/preparation/AbstractPreBattleController.h"

#include <algorithm>

#include "data/BattleConfig.h"
#include "data/BattleDetailsBase.h"
#include "data/BattleEnemyData.h"
#include "data/BattleSessionState.h"
#include "data/BattleStartResponse.h"
#include "data/ColorConfig.h"
#include "data/GuildRaidBossBattleStartResponse.h"
#include "data/LivingWorldBattleStartResponse.h"
#include "data/PvpBattleStartResponse.h"
#include "data/ResourceState.h"
#include "data/SaveBattleTeamRequest.h"
#include "data/SaveBattleTeamResponse.h"
#include "data/TeamsState.h"
#include "data/battles/BattleDetails.h"
#include "data/battles/BattlePhases.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/localization/LocalizationUtil.h"
#include "game/features/battle/entry/PreBattleService.h"
#include "game/features/pre-battle/preparation/AbstractPreBattleView.h"
#include "game/features/pre-battle/selection/AvailableCharacters.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "game/ui/navigation/switches/IContextSwitches.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/battle-definitions/EnemyStrength.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/requirements/RequirementService.h"
#include "models/requirements/RequirementTexts.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/CharacterUtil.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/teams/AbstractPreBattleModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

namespace {

using Preparation = AbstractPreBattleController;

/// A warning that ends with the question whether to fight all the same.
ModalTwoChoicesTwoTextsPopupInfo Warning(std::string_view titleKey, std::string_view textKey,
                                         std::string_view declineKey, const Handler<>& decline,
                                         Handler<> fight) {
    // Backing out counts as declining, so the fight goes on only through the second button.
    return {{.Title = LocalizationUtil::Localize(titleKey),
             .Description = LocalizationUtil::Localize(textKey),
             .PrimaryButtonText = LocalizationUtil::Localize(declineKey),
             .SecondaryButtonText = LocalizationUtil::Localize("IDS_PRE_BATTLE_BTN"),
             .PrimaryCallback = decline,
             .SecondaryCallback = std::move(fight),
             .BackoutCallback = decline},
            LocalizationUtil::Localize("IDS_GLOBAL_POP_CONTINUE_DESC")};
}

}  // namespace

AbstractPreBattleController::AbstractPreBattleController(Context& context, AbstractPreBattleView& view,
                                                         AbstractPreBattleModel& model,
                                                         Handler<> battleStartAction)
    : AbstractTeamSelectionController(
          context, view, model, {&context, [this](const std::string& uid) { GoToCharacterManagement(uid); }}),
      _dispatcher(context.GetBinding<ServerDispatcher>()),
      _tutorial(context.GetBinding<TutorialModel>()),
      _view(&view),
      _model(&model),
      _battleStartAction(std::move(battleStartAction)) {
    const auto states = context.GetBinding<PlayerStateService>();
    states->RegisterUpdateListener<TeamsState>(Bind<&Preparation::OnTeamsSaved>(this));
    states->RegisterUpdateListener<ResourceState>({this, [this](const auto&) { UpdateEnergyResource(); }});
    // Subscribed for the base type, so the commands of the different subclasses share one handler.
    // SendSpendEnergyPlayLevelEvent tells the derived replies apart later.
    _dispatcher->OnResponse<BattleStartResponse>() += Bind<&Preparation::OnBattleStarted>(this);
    // The outcome counts as not started from the outset, so a player who simply leaves is tracked
    // correctly until another TrackOutcome replaces it. The model must already hold its battle
    // when the controller is constructed.
    TrackOutcome(GameModeOutcomeSubTrigger::BattleNotStarted);
}

// Kept apart from the constructor because the steps are virtual: during construction the calls
// would not reach the subclass, and ApplyTeamRequirements is pure here.
void AbstractPreBattleController::InitializePreBattle() {
    InitializeCharacterSelectionEvents();
    _view->StartBattleClickedEvent += Bind<&Preparation::OnStartBattleClicked>(this);
    _view->DisabledButtonPressed += Bind<&Preparation::TellWhatIsMissing>(this);
    _view->Initialize(_model);
    UpdateEnergyResource();

    // Each step builds on those before it. The team is prepared before requirements are applied,
    // these are applied before they are evaluated, and FillScreen may count on the evaluation and
    // the list of characters.
    PrepareTeam();
    ApplyTeamRequirements();
    UpdateRequirementsMet();
    UpdateAvailableCharacters();
    FillScreen();

    SetPlayerTeams();
    // Puts the view into its state without an editor before the selection is drawn and the intro
    // starts.
    _view->CloseEditTeam();
    UpdateCharacterSelection(false);
    _view->PlayIntro();
}

void AbstractPreBattleController::OnTeamsSaved(const std::shared_ptr<TeamsState>& teams) {
    // The new state goes in first, so that the reset below starts from it. This listens to
    // TeamsState as such: an update with another cause than this screen's save discards unsaved
    // choices too.
    _model->ApplyStateData(teams);
    // What the player has changed while the save was under way is gone from the model, so from the screen
    // too.
    CancelModifications();
    _view->UpdateCharacterSelection();
}

void AbstractPreBattleController::OnIntroAnimationDone() {
    // The tutorial binding is optional; without it the end of the intro needs no further step
    // here.
    if (const auto tutorial = _context->TryGetBinding<ITutorial>())
        tutorial->OnEnterView(TutorialViewEnum::PrebattleView);
}

void AbstractPreBattleController::ShowRecommendedColors(ColorType bossColor, ColorType bestColor) const {
    const auto colors = _database->GetConfig<ColorConfig>();
    const auto infoOf = [&](ColorType color) {
        return color == ColorType::NoColor ? nullptr : colors->ColorInfos.FindObject(color);
    };
    _view->InitializeRecommendedSection(infoOf(bossColor), infoOf(bestColor));
}

// ---- Characters

void AbstractPreBattleController::ListCharacters() {
    std::vector<std::string> enemies;
    for (const auto& phase : _model->Battle().Data->PhasesData()) {
        // An enemy that appears in two phases is listed twice, as duplicates are kept.
        for (const auto& enemy : GetEnemies(*phase))
            enemies.push_back(UidOf(enemy->EnemyCharacterRef));
    }
    ListAvailableCharactersAgainst(*_model, enemies);
    // Comes after the listing, so that the tutorial's order is the last one applied.
    TryForceSortingForTutorial();
}

void AbstractPreBattleController::TryForceSortingForTutorial() const {
    using namespace StaticDataUids::Tutorial;
    if (!_tutorial->IsAtStep(FtueMain, FtueMainMission4Prebattle1)) return;
    static constexpr std::array First{WyssandraUid, KorvashUid, FeskelUid, SkarvelUid, GoonsHeavyUid};
    // The sort key is the position in First. Skarvel, for instance, has position 3, while a
    // character not in the array gets the end, position 5. Those others tie, and the stable sort
    // keeps them in their previous order behind the named ones.
    std::ranges::stable_sort(_model->RequirementsMetCharacters, {}, [](const TeamCharacter& each) {
        return std::ranges::find(First, each.Character->Uid());
    });
}

void AbstractPreBattleController::OnCharacterInspected(const Character& character) {
    // Enemies are recognised by uid among the previews and get a tooltip made from the preview. A
    // null character, or one without a preview, goes to the base class.
    const auto* const enemy = character ? _enemies.Find(character->Uid()) : nullptr;
    if (!enemy) return AbstractTeamSelectionController::OnCharacterInspected(character);
    RuntimeHook::StartCoroutine(_context->GetBinding<ITooltipService>()->ShowCharacterTooltip(enemy, {}));
}

void AbstractPreBattleController::GoToCharacterManagement(const std::string& characterUid) {
    // The handler for leaving is handed over with the request, because the player may change the
    // character there and this screen has to be redrawn afterwards.
    _context->GetBinding<IHomeNavigationController>()->GoTo(
        {.Screen = HomeScreen::CharacterManagement,
         .Characters = {characterUid},
         .OnLeave = Bind<&Preparation::LeaveCharacterManagement>(this)});
}

void AbstractPreBattleController::LeaveCharacterManagement() {
    if (const auto canvases = _context->TryGetBinding<CanvasManager>()) canvases->ResetToDefault();
    // They may have been trained.
    SetPlayerTeams();
    _view->GetEditTeamPanel().UpdateEditTeamPortraits();
}

// ---- Saving

void AbstractPreBattleController::SetRecommendedPlayerTeam() {
    // Copied before the base method changes the team. If the recommendation equals the present
    // team there is nothing to save, and no notice appears.
    const CharacterList before = TeamMembers();
    AbstractTeamSelectionController::SetRecommendedPlayerTeam();
    // The button that saves shows only while he edits.
    if (!_view->IsEditing() && !IsGuided() && TeamMembers() != before)
        Tell(LocalizationUtil::Localize("IDS_PRE_UNSAVED_DESC"));
}

void AbstractPreBattleController::SaveModifications() {
    // A save may also come while nothing is being edited; the panel and the bar's states are then
    // left alone.
    if (_view->IsEditing()) {
        _view->CloseEditTeam();
        _bottomBar->PopBottomBarState(true);
    }
    // Describes the team as the model holds it at this moment. The call doesn't wait for the
    // reply, so later changes are not part of the request.
    SaveBattleTeamRequest request;
    request.FactionUid = _model->CurrentFaction();
    request.TeamIndex = _model->CurrentTeamIndex();
    request.TeamState = _model->CurrentTeamState();
    request.IsRestricted = _model->HasTeamRestrictions();
    request.BattleRestrictions = _model->Battle().Data->BattleRestrictions();
    // Guided players get retries, others a single try. The error handler is set in both cases.
    _dispatcher->Post(request,
                      {.RetryCount = IsGuided() ? RequestRetryCount : 0,
                       .OnError = Bind<&Spending::TellOfFailure>(_context->GetBinding<Spending>().Get())});
}

// ---- Starting

void AbstractPreBattleController::Tell(std::string text) const {
    _context->GetBinding<FloatingNotificationController>()->OnAddNotification({.Text = std::move(text)});
}

void AbstractPreBattleController::TellWhatIsMissing() const {
    if (IsGuided()) return;
    const CharacterList members = TeamMembers();
    if (members.empty()) return Tell(LocalizationUtil::Localize("IDS_PRE_EMPTY_DESC"));
    // Requirements are tested one at a time, each in a list of its own, so that the notice can
    // name the first one unmet. If the second and third of three fail, only the second is told. If
    // none fails, nothing is said.
    for (const RequirementModel& each : _model->RequirementModels) {
        const std::vector requirement{each.Requirement};
        if (!_context->GetBinding<RequirementService>()->AreRequirementsMet(requirement, &members, true))
            return Tell(GetRequirementsLocalization(requirement, *_database, false));
    }
}

void AbstractPreBattleController::OnStartBattleClicked() {
    const PreBattleSetup& battle = _model->Battle();
    const std::string& resource = UidOf(battle.BattleDetails->BattleCostResourceUid);
    // An empty uid means that the battle has no cost, and the upsell service isn't asked.
    // Otherwise it gets the resource, the amount and the stage, and its answer decides.
    const bool canPay = resource.empty() || _context->GetBinding<UpsellService>()->CheckHasEnough(
                                                resource, battle.BattleDetails->BattleCost,
                                                ClientContext::PreBattle, battle.Data->StageName());
    // The button has to be given back here, since no request goes out whose failure would do it.
    if (!canPay) return OnStartBattleFailed();

    const int members = _model->CurrentTeamCount();
    if (members == 0) return;
    if (IsGuided()) return StartBattleAndWait();
    // The team counts as complete when no slot is free, or when nobody is left to fill one. With
    // three members, two suitable characters and one guest, 3 >= 2 + 1 holds and no warning
    // appears despite a free slot. With four suitable characters, 3 >= 5 fails and the player is
    // asked.
    if (_model->FirstEmptySlot() < 0 ||
        members >= std::ssize(_model->RequirementsMetCharacters) + GetGuestCount())
        return CheckDifficultyBeforeStartingBattle();
    // Declining leads to the team editor. Fighting on leads to the difficulty check, so a team
    // that is both incomplete and weak meets two warnings in turn.
    ShowTwoChoicesTwoTextsModal(*_navigation,
                                Warning("IDS_PRE_POP_INCOMPLETE_TITLE", "IDS_PRE_POP_INCOMPLETE_DESC",
                                        "IDS_PRE_EDIT_BTN", Bind<&Preparation::OnEditTeamClicked>(this),
                                        Bind<&Preparation::CheckDifficultyBeforeStartingBattle>(this)));
}

// Both paths into the battle for players who aren't guided come through here. Declining runs
// OnStartBattleFailed, which unlocks the screen again.
void AbstractPreBattleController::CheckDifficultyBeforeStartingBattle() {
    if (!IsBattleTooDifficult()) return StartBattleAndWait();
    ShowTwoChoicesTwoTextsModal(
        *_navigation,
        Warning("IDS_PRE_POP_DIFFICULT_TITLE", "IDS_PRE_POP_DIFFICULT_DESC", "IDS_CANCEL_BTN",
                Bind<&Preparation::OnStartBattleFailed>(this), Bind<&Preparation::StartBattleAndWait>(this)));
}

CharacterStrength AbstractPreBattleController::EnemyStrength() const {
    return GetDefaultEnemyStrength(*_model->Battle().BattleDetails);
}

bool AbstractPreBattleController::IsBattleTooDifficult() const {
    // With a ratio of 0.25, for example, and a team of 1000, the enemies may be ahead by 250. At
    // 1200 the lead of 200 gives no warning; at 1300 the lead of 300 does.
    return IsTooDifficult(GetPlayerTeamPowerRating(),
                          _model->Battle().Data->GetEnemyTeamPowerRating(EnemyStrength()),
                          _database->GetConfig<BattleConfig>()->DifficultyWarningPowerDifferenceRatio);
}

// The server takes the cost at once. A player who left meanwhile would have paid for nothing, and one who
// changed the team would get the button back and pay twice.
void AbstractPreBattleController::StartBattleAndWait() {
    // Locks before starting. StartBattle may fail at once and call OnStartBattleFailed, and in the
    // other order the lock would be set after that release and stay.
    SetWaiting(true);
    StartBattle();
}

void AbstractPreBattleController::SetWaiting(bool isWaiting) const {
    _view->SetWaiting(isWaiting);
    // The tutorial keeps the bar as it needs it.
    if (!IsGuided()) _bottomBar->SetBottomBarInteractable(!isWaiting);
}

void AbstractPreBattleController::OnStartBattleFailed() const {
    // A failure can be reported late, when the screen is gone and there is nothing left to unlock.
    if (!_view) return;
    SetWaiting(false);
    _view->SetBottomButtonEnabled(true);
}

void AbstractPreBattleController::OnBattleStarted(const BattleStartResponse& response) {
    // Applied for each reply, ahead of the check below, because the amounts come from the server
    // and hold whether or not this reply opens the battle.
    _context->GetBinding<ResourceModel>()->ApplyResourceChanges(
        response.NewResourceAmounts, ClientContext::PreBattle, _model->ArmoryModel().Get(), _roster.Get(),
        response.DeltaResources, false);
    SendSpendEnergyPlayLevelEvent(response);
    // The first reply finds the flag false, sets it and goes on. A further one still books its
    // resources and is tracked, but doesn't open a second battle.
    if (std::exchange(_hasOpenedBattle, true)) return;

    if (_battleStartAction) _battleStartAction();
    // The session is stored before the context changes, so it is in place when the battle opens.
    _context->GetBinding<PlayerStateService>()->Set(response.BattleSession);
    GoToBattleContext();
}

void AbstractPreBattleController::SendSpendEnergyPlayLevelEvent(const BattleStartResponse& response) const {
    const auto& deltas = OrEmpty(response.DeltaResources);
    // Missing deltas are treated as an empty list, for which all_of is true. So a start that
    // changed no resource sends no event, and neither does one whose deltas are all 0.
    if (std::ranges::all_of(deltas, [](const auto& delta) { return delta.second == 0; })) return;
    // The mode follows from the dynamic type of the reply. A type not named here yields an empty
    // mode, and the event is skipped.
    const std::string_view mode = RecordCast<LivingWorldBattleStartResponse>(&response)     ? "campaign"
                                  : RecordCast<PvpBattleStartResponse>(&response)           ? "casual_pvp"
                                  : RecordCast<GuildRaidBossBattleStartResponse>(&response) ? "raids"
                                                                                            : "";
    if (mode.empty()) return;
    _context->GetBinding<ItemActionDi2Analytics>()->SendSpendEnergyPlayLevelEvent(
        mode, OrEmpty(_context->GetBinding<PreBattleService>()->CurrentBattleId), deltas);
}

void AbstractPreBattleController::OpenBattle(std::vector<BattleItemBattleViewPayload> battleItems) const {
    const PreBattleSetup& battle = _model->Battle();
    // The builds are made from the team as it stands when the battle opens, not from the reply.
    // That is why the team must not change between the request and this call.
    _context->GetBinding<IContextSwitches>()->GoToBattleContext(
        {battle.BattleDetails, battle.Data, GetPlayerBattleCharacterBuilds(TeamMembers()),
         std::move(battleItems)});
}

void AbstractPreBattleController::TrackOutcome(GameModeOutcomeSubTrigger outcome) const {
    _context->GetBinding<NavigationTrackingService>()->UpdateOrAddTrigger(BaseNavigationTrigger::ForGameMode(
        GetGameModeNavigationTrigger(*_model->Battle().BattleDetails), outcome));
}

}  // namespace Havrel
