/*
 * Opens the pre-battle screen for one offer and gathers what it works on. LoadContext brings up
 * the view and the bars, has SetupOf turn the offer's details into a setup, and lays the content
 * of an event mission over it. Then it binds the model and, on top of that, the controller, which
 * takes over from there. The kinds of battle are told apart by the type of their details record.
 */
#include "game/features/pre-battle/missions/PreBattleContext.h"

#include "data/BattleRestriction.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/MissionData.h"
#include "data/MissionEventBattleDetails.h"
#include "data/PreBattleData.h"
#include "data/RaidBossBattleDetails.h"
#include "data/TeamsState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "game/features/battle/entry/BattleOffer.h"
#include "game/features/pre-battle/missions/EnemyTeamDetailsPopupView.h"
#include "game/features/pre-battle/missions/PreBattleController.h"
#include "game/features/pre-battle/missions/PreBattleView.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/navigation/modals/ModalPopupViews.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/events/ChallengeEventModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/events/EventsModel.h"
#include "models/requirements/SetupRequirementModels.h"
#include "models/resources/ArmoryModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/teams/PreBattleModel.h"

namespace Havrel {

namespace {

// A raid is wrapped from its details, which carry the health left in the current tier; other
// battles are looked up by their uid.
std::shared_ptr<const IBattleDataWrapper> WrapBattle(const BattleDetailsBase& details, BattleType type,
                                                     const IDatabaseService& database) {
    if (const auto* raid = RecordCast<RaidBossBattleDetails>(&details))
        return std::make_shared<GuildRaidBossDataWrapper>(raid->RaidBossProgressionData, raid->TierIndex,
                                                          raid->CurrentTierHealthLeft, database);
    const auto* const event = RecordCast<MissionEventBattleDetails>(&details);
    // The kind of event outranks the type that the offer gives, so a challenge counts as one
    // whatever type came with it.
    if (event && event->EventType == MissionEventType::ChallengeEvent) type = BattleType::Challenge;
    return std::make_shared<BattleDataWrapper>(GetNeededData<BattleData>(details.BattleUid, database),
                                               database, type);
}

PreBattleSetup SetupOf(std::shared_ptr<const BattleDetailsBase> details, BattleType type,
                       const IDatabaseService& database) {
    // The details are copied and not moved into the setup, as they are read again below for the
    // mission.
    PreBattleSetup battle{.Data = WrapBattle(*details, type, database), .BattleDetails = details};
    if (const auto faces = battle.Data->PreBattleData())
        battle.EnemiesData = CharacterDataWrapper::CreateCharacterDataWrappers(
            database, {UidOf(faces->LeftEnemy), UidOf(faces->MiddleEnemy), UidOf(faces->RightEnemy)});
    // References that lead to no restriction are dropped here. Later readers of the list use its
    // entries without a null check.
    for (const DataReference& reference : battle.Data->BattleRestrictions()) {
        if (auto restriction = GetData<BattleRestriction>(reference, database))
            battle.BattleRestrictions.push_back(std::move(restriction));
    }
    // Only a battle on the map finds its mission here. LoadContext adds that of an event, and a
    // raid goes without.
    if (const auto* onMap = RecordCast<LivingWorldBattleDetails>(details.get()))
        battle.Mission = GetNeededData<MissionData>(DataReference(onMap->MissionUid), database)
                             ->ContentByDifficulty[onMap->Difficulty];
    return battle;
}

// Null for other kinds of event; LoadContext then keeps the setup as it is and takes the
// requirements from the restrictions.
std::shared_ptr<const EventMissionModel> FindMission(const MissionEventBattleDetails& details,
                                                     const EventsModel& events) {
    if (details.EventType == MissionEventType::ChallengeEvent)
        return events.GetChallengeEventMission(details.EventUid, details.MissionIndex);
    if (details.EventType == MissionEventType::CharacterEvent)
        return events.GetCharacterEventMission(details.EventUid, details.MissionIndex);
    return nullptr;
}

}  // namespace

PreBattleContext::PreBattleContext(Context& home, const ScreenRequest& request)
    : Context(home), _offer(request.Battle) {
    // Checked at once, since LoadContext reads the offer without a check.
    ThrowIfNull(_offer, "request.Battle");
}

void PreBattleContext::Preload(NavigationManager& navigation) { navigation.PreloadView<PreBattleView>(); }

Routine PreBattleContext::LoadContext() {
    // The view comes first, because the controller is given it from the bindings further down.
    co_yield GoToAndRegisterView<PreBattleView>(this);
    SetUpBars();
    const auto navigation = GetBinding<NavigationManager>();
    // Asked for ahead of time, as the controller opens this popup on a tap.
    navigation->PreloadView<EnemyTeamDetailsPopupView>();
    navigation->PreloadView<ModalTwoChoicesTwoTextsPopupView>();

    PreBattleSetup battle = SetupOf(_offer->Details, _offer->Type, *GetBinding<IDatabaseService>());
    const auto* const event = RecordCast<MissionEventBattleDetails>(_offer->Details.get());
    const auto mission = event ? FindMission(*event, *GetBinding<EventsModel>()) : nullptr;
    if (mission) {
        battle.RewardBonusOverride = mission->RewardBonusObject();
        // An event that names no difficulty is played as Normal.
        battle.Mission =
            mission->GetContentForDifficulty(event->Difficulty.value_or(MissionDifficulty::Normal));
    }
    // A copy: the screen adds to them and ticks them off.
    auto requirements = mission ? mission->Requirements : SetupRequirementModels(battle.BattleRestrictions);

    // The setup is moved away here. The requirements may be made from its restrictions, so they
    // have to be ready before this line, and battle must not be read after it.
    const auto model = CreateAndBind<PreBattleModel>(std::move(battle), std::move(requirements),
                                                     GetBinding<RosterModel>(), GetBinding<ArmoryModel>());
    // The stored teams go into the model before the controller starts to work with it.
    model->ApplyStateData(GetBinding<PlayerStateService>()->Get<TeamsState>());
    CreateAndBind<PreBattleController>(*this, *GetBinding<PreBattleView>(), *model, _offer->Started)
        ->InitializePreBattle();
    co_yield Context::LoadContext();
}

void PreBattleContext::SetUpBars() {
    GetBinding<ITopBar>()->HideBar();
    // The close button leaves the whole screen. The controller puts another action in its place
    // while battle items are edited.
    const auto leave = [this] { GetBinding<IHomeNavigationController>()->Leave(HomeScreen::PreBattle); };
    const auto bar = GetBinding<IBottomBar>();
    bar->SetBottomBarState({.Layout = ButtonLayout::CloseButton, .BackAction = {this, leave}});
    // The screen below may have hidden it, and it holds the only way out.
    bar->ShowBar();
    // The canvases are reset only where a manager for them is bound; the screen opens without one
    // too.
    if (const auto canvases = TryGetBinding<CanvasManager>()) canvases->ResetToDefault();
}

}  // namespace Havrel
