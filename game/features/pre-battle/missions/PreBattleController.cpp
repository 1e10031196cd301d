/*
 * Stands between the pre-battle view and its model: taps arrive as view events, change the team or
 * the battle items in the model, and are shown again through the view. The shared handling lies in
 * AbstractPreBattleController, and the overrides here add guests, requirements, battle items and
 * tutorial steps. How a battle starts depends on the type of its details: map and event battles
 * send a request, a raid first asks for the boss's health, and the rest open the battle directly.
 * The enemy popup has a flag of its own that spans its loading and its closing.
 */
#include "game/features/pre-battle/missions/PreBattleController.h"

#include "data/BattleConfig.h"
#include "data/BattleRestriction.h"
#include "data/BattleStartResponse.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/MissionEventBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "data/battles/StartRequests.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/battle/entry/PreBattleService.h"
#include "game/features/pre-battle/missions/EnemyTeamDetailsPopupView.h"
#include "game/features/pre-battle/missions/Guests.h"
#include "game/features/pre-battle/missions/PreBattleView.h"
#include "game/features/pre-battle/missions/RecommendedColors.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/social/raid/GuildService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/battle-definitions/MissionStrength.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/requirements/SetupRequirementModels.h"
#include "models/resources/ArmoryModel.h"
#include "models/teams/PreBattleModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

namespace {

using Self = PreBattleController;
using namespace StaticDataUids::Tutorial;

}  // namespace

// The base gets the same view and model. The pointers kept here have the narrower types, through
// which guests and battle items are reached.
PreBattleController::PreBattleController(Context& context, PreBattleView& view, PreBattleModel& model,
                                         Handler<> battleStartAction)
    : AbstractPreBattleController(context, view, model, std::move(battleStartAction)),
      _view(&view),
      _model(&model) {
    view.EditBattleItemClickedEvent += Bind<&Self::OnEditBattleItemClicked>(this);
    view.BattleItemSelectedEvent += Bind<&Self::ToggleBattleItem>(this);
    view.EnemyTeamPopupPressed += Bind<&Self::OnEnemyTeamDetailPressed>(this);
}

// The order counts: the guests are placed first, so that the cleanup sees the team with them in
// it, and the current team is updated from the result. Without team restrictions none of this
// happens.
void PreBattleController::PrepareTeam() {
    if (!_model->HasTeamRestrictions()) return;
    SetGuests(*_model, *_context->GetBinding<LivingWorldModel>(), _database);
    _model->CleanupRestrictedTeamState([this] { SaveModifications(); });
    _model->UpdateCurrentTeamModels();
}

// Uses the battle's own restrictions or, if it has none, the campaign restriction of the current
// faction. The main tutorial adds no requirements, nor does a neutral faction without
// restrictions.
void PreBattleController::ApplyTeamRequirements() {
    using PseudoEnums::Faction;
    if (_tutorial->IsInTutorial(FtueMain)) return;
    // A copy, because the campaign restriction may be added to it and the battle's own list must
    // stay as it is.
    auto restrictions = _model->Battle().BattleRestrictions;
    if (restrictions.empty()) {
        const auto faction = PseudoEnumConverter::Convert<Faction>(_model->CurrentFaction());
        if (faction == Faction::Neutral) return;
        const auto config = _database->GetConfig<BattleConfig>();
        // Neutral has already left, so whatever isn't Hero takes the villain restriction.
        restrictions.push_back(GetNeededData<BattleRestriction>(
            faction == Faction::Hero ? config->HeroCampaignRestriction : config->VillainCampaignRestriction,
            *_database));
    }
    // These join the requirements that the model was created with and don't replace them.
    for (const auto& restriction : restrictions)
        std::ranges::move(CharacterRequirementModels(*restriction),
                          std::back_inserter(_model->RequirementModels));
}

void PreBattleController::FillScreen() {
    const PreBattleSetup& battle = _model->Battle();
    const auto [bossColor, bestColor] = RecommendColors(*battle.Data, *_database);
    ShowRecommendedColors(bossColor, bestColor);
    _model->ClearMissionEventTeam();
    UpdateRequirementsMet();

    // True for a raid alone, so the items are toggled on there and off for other battles.
    _view->ToggleBattleItems(RecordCast<RaidBossBattleDetails>(battle.BattleDetails.get()) != nullptr);
    SetBattleItems();
    _view->ShowMission(_model, battle.Data->GetEnemyTeamPowerRatingText(EnemyStrength()));
}

// ---- The team

void PreBattleController::UpdateCharacterSelection(bool setActive) {
    _view->SetEditTeamPanel(setActive, Bind<&Self::OnEditPanelOpened>(this));
}

// The tutorial is told that the panel has finished moving before a forced action is set. That
// action is set at one step only, where it selects the character and refreshes the panel.
void PreBattleController::OnEditPanelOpened() {
    const auto tutorial = _context->TryGetBinding<ITutorial>();
    if (!tutorial) return;
    tutorial->OnAnimationDone();
    if (!IsAtAddWyssandraTutorialStep()) return;
    // The tutorial may hold the action longer than this controller lives, so it keeps a Ref and
    // checks it when it runs.
    tutorial->SetForcedFlowAction([self = Ref(this)] {
        if (!self) return;
        self->OnCharacterSelected(std::string(WyssandraUid));
        self->UpdateCharacterSelection(true);
    });
}

// The battle items shown are those of the current team, so they are set again after the base has
// switched it. The edit panel is refreshed only while it is open.
void PreBattleController::OnTeamIndexChanged(int teamIndex) {
    AbstractPreBattleController::OnTeamIndexChanged(teamIndex);
    SetBattleItems();
    if (_view->IsEditBattleItemPanelActive()) UpdateBattleItemSelection();
}

// The base has to undo the changes first, as the items are drawn from what the model then holds.
void PreBattleController::CancelModifications() {
    AbstractPreBattleController::CancelModifications();
    SetBattleItems();
}

// Ignored during the two tutorial steps checked below; otherwise the base places the character.
void PreBattleController::ForceSetCharacter(const std::string& uid, int slotIndex) {
    if (!IsAtModifyTeamTutorialStep()) AbstractPreBattleController::ForceSetCharacter(uid, slotIndex);
}

bool PreBattleController::IsAtModifyTeamTutorialStep() const {
    return IsAtAddWyssandraTutorialStep() || _tutorial->IsAtStep(FtueMain, FtueMainMission4Prebattle3);
}

bool PreBattleController::IsAtAddWyssandraTutorialStep() const {
    return _tutorial->IsAtStep(FtueMain, FtueMainMission4Prebattle2);
}

// ---- Starting

int PreBattleController::GetGuestCount() const { return _model->GetGuestCount(); }

bool PreBattleController::IsGuided() const { return _tutorial->IsInTutorial(); }

CharacterStrength PreBattleController::EnemyStrength() const {
    const PreBattleSetup& battle = _model->Battle();
    const auto* const onMap = RecordCast<LivingWorldBattleDetails>(battle.BattleDetails.get());
    // The enemies of a choice mission follow the player, whatever its record says.
    const bool isChoice = onMap && onMap->NodeType == LivingWorldNodeType::Choice;
    // The mission's own strength holds for map and event missions. Choice missions, and battles
    // without a mission such as raids, fall back to the base.
    return battle.Mission && !isChoice ? GetMissionEnemyStrength(*battle.Mission)
                                       : AbstractPreBattleController::EnemyStrength();
}

void PreBattleController::StartBattle() {
    TrackOutcome(GameModeOutcomeSubTrigger::BattleStarted);
    const BattleDetailsBase* const details = _model->Battle().BattleDetails.get();
    if (const auto* onMap = RecordCast<LivingWorldBattleDetails>(details)) {
        _context->GetBinding<PreBattleService>()->UpdateLastLivingworldNodePlayed(onMap->NodeUid);
        SendStart(StartRequestOf(*onMap));
    } else if (const auto* ofEvent = RecordCast<MissionEventBattleDetails>(details)) {
        SendStart(StartRequestOf(*ofEvent));
    } else if (const auto* ofRaid = RecordCast<RaidBossBattleDetails>(details)) {
        // Runs on as a task of its own, because the health has to be fetched before the request
        // can go out.
        Forget(StartRaid(*ofRaid));
    } else {
        GoToBattleContext();
    }
}

// Takes whichever request the kind of battle needs. The response becomes an empty receipt, and an
// error goes to OnStartBattleFailed.
void PreBattleController::SendStart(const auto& request) {
    std::ignore = _context->GetBinding<Spending>()->Send(
        request, [](const BattleStartResponse&) { return Receipt(); },
        {.OnError = {this, [this](const HvNetworkError&) { OnStartBattleFailed(); }}});
}

/// Others may have fought while he picked his team: he must not pay for a boss that is down, and meets what
/// is left of one that isn't.
Task<> PreBattleController::StartRaid(RaidBossBattleDetails raid) {
    const auto raids = _context->GetBinding<GuildService>();
    // The raid record is a parameter by value so that it lasts through this wait; a reference
    // could outlive what it refers to.
    if (const auto health = co_await raids->GetHealthLeft(raid.EventTrackingId, raid.TierIndex)) {
        // Replaced before the request is sent, so that the model no longer holds the health from
        // when the screen was opened.
        _model->SetBattleData(std::make_shared<GuildRaidBossDataWrapper>(
            raid.RaidBossProgressionData, raid.TierIndex, *health, *_database));
        co_return SendStart(StartRequestOf(raid));
    }

    // No health came back. If a boss is still active, only this tier has fallen; if not, there is
    // no raid left to fight.
    const std::string text = LocalizationUtil::Localize(
        raids->RaidModel.ActiveRaidBoss() ? "IDS_RAID_BOSS_TIER_DEFEATED_DESC" : "IDS_RAID_NONE_DESC");
    // Tiers count from 0 in the data and from 1 in the text, so a TierIndex of 2 reads as 3.
    _context->GetBinding<FloatingNotificationController>()->OnAddNotification(
        {.Text = LocalizationUtil::SetLocalizationVariable(text, "RaidTier",
                                                           std::to_string(raid.TierIndex + 1))});
    OnStartBattleFailed();
    _context->GetBinding<IHomeNavigationController>()->Leave(HomeScreen::PreBattle);
}

// Makes one payload for each entry of the current battle items, in the same order and without
// leaving any out.
void PreBattleController::GoToBattleContext() const {
    std::vector<BattleItemBattleViewPayload> payloads;
    for (const TeamBattleItem& slot : _model->CurrentBattleItems())
        payloads.emplace_back(slot.Item);
    OpenBattle(std::move(payloads));
}

// ---- The enemies

void PreBattleController::OnEnemyTeamDetailPressed() {
    // The exchange sets the flag and returns its old value in one step, so a second tap while the
    // popup loads starts no second routine.
    if (!std::exchange(_showsEnemyTeam, true)) RuntimeHook::StartCoroutine(LoadEnemyTeamView());
}

Routine PreBattleController::LoadEnemyTeamView() {
    const auto opening = _navigation->GoToView<EnemyTeamDetailsPopupView>(_context);
    // Passes the progress on until the view is there; only then can it be asked for.
    while (!opening->IsDone())
        co_yield opening->Progress();
    const Ref<EnemyTeamDetailsPopupView> popup = opening.View();
    if (!popup) {
        // Without this reset every later tap would be taken for a popup that is already open.
        _showsEnemyTeam = false;
        HvLogger::LogError("The enemy team popup could not be opened.");
        co_return;
    }
    popup->Initialize(_model->Battle());
    popup->ClosePressed += Bind<&Self::OnEnemyTeamPopupClosed>(this);
}

void PreBattleController::OnEnemyTeamPopupClosed() {
    // Only the first close signal of an opening removes the view; a repeated one finds the flag
    // down and does nothing.
    if (std::exchange(_showsEnemyTeam, false)) _navigation->RemoveView<EnemyTeamDetailsPopupView>();
}

// ---- Battle items

void PreBattleController::SetBattleItems() const {
    // The place in the list is the slot number, so the order of the model's items is the order on
    // the screen.
    for (int slot = 0; const auto& [item, isGuest] : _model->CurrentBattleItems())
        _view->SetBattleItem(slot++, item, false, isGuest);
}

void PreBattleController::OnEditBattleItemClicked() {
    // From here on the close button ends the editing and no longer leaves the screen.
    _bottomBar->SetBottomBarState({.Layout = ButtonLayout::CloseButton,
                                   .BackAction = Bind<&PreBattleController::CancelEditTeam>(this)});
    UpdateBattleItemSelection();
}

// Takes the item out if it sits in a slot and otherwise puts it into the first empty one. With
// slot 0 taken and slot 1 empty, a tap on a new item fills slot 1 and a second tap clears it
// again. Unknown items and those lent by the battle are left alone, and when every slot is full
// the tap only refreshes the panel.
void PreBattleController::ToggleBattleItem(const std::string& itemUid) {
    const auto item = _model->ArmoryModel()->GetBattleItem(itemUid);
    const auto [slot, isGuest] = _model->GetIndexForBattleItem(itemUid);
    if (!item || isGuest) return;
    if (slot >= 0) {
        _view->SetBattleItem(slot, nullptr, false, false);
        _model->RemoveBattleItem(itemUid);
        Play(Sound::RemoveItemFromSlot);
    } else if (const int free = _model->FirstEmptyBattleItemSlot(); free >= 0) {
        _view->SetBattleItem(free, item, true, false);
        _model->AddBattleItem(free, itemUid);
        Play(Sound::AddItemToSlot);
    }
    UpdateBattleItemSelection();
}

void PreBattleController::UpdateBattleItemSelection() const {
    std::vector<std::shared_ptr<BattleItemModel>> owned;
    for (const auto& [uid, item] : _model->ArmoryModel()->OwnedBattleItems()) {
        // The armory's list can hold items of which none are left; those aren't offered.
        if (item->AmountOwned() > 0) owned.push_back(item);
    }
    // The slot is negative when none is free.
    _view->SetEditBattleItemPanel(std::move(owned), _model->FirstEmptyBattleItemSlot());
}

}  // namespace Havrel
