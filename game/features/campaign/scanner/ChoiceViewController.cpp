/*
 * Leads the player from a pressed choice node or landmark to the start of a mission. A press
 * stores the node in the shared world model and opens the view, which is filled and wired up once
 * it is there. The side that is picked is then matched with the stored node to find the mission,
 * which goes to LivingWorldService together with a way back. The view stays open meanwhile, and
 * the back button is what closes it, apart from disposal.
 */
#include "game/features/campaign/scanner/ChoiceViewController.h"

#include <fmt/format.h>

#include "data/LivingWorldMission.h"
#include "data/MissionDifficulty.h"
#include "data/TutorialViewEnum.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LandmarkModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldModel.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

/// Null, and reported, when that side has none at the node's index.
std::shared_ptr<const LivingWorldMission> MissionOf(const ChoiceNodeModel& node,
                                                    const std::string& factionUid) {
    // Used in log messages only, so a node without a friendly name is still handled.
    const std::string& name = OrEmpty(node.Data()->FriendlyName);
    const auto* const missions = node.Data()->MissionsByFaction.FindObject(factionUid);
    const int index = node.CurrentMissionIndex();
    // The order matters: the index is tested only when the faction has a list, and the mission is
    // read only when the index lies within it. With two missions, index 1 is read, while 2 or -1
    // is reported and gives null.
    if (!missions) {
        HvLogger::LogHvError(fmt::format("{} does not contain faction {}.", name, factionUid));
    } else if (index < 0 || index >= std::ssize(*missions)) {
        HvLogger::LogHvError(fmt::format("{} has fewer missions than requested mission index ({} <{}).", name,
                                         missions->size(), index));
    } else if ((*missions)[index]->Data.Uid.empty()) {
        HvLogger::LogHvError(name + " has no mission battle data defined");
    } else {
        return (*missions)[index];
    }
    return nullptr;
}

}  // namespace

ChoiceViewController::ChoiceViewController(Ref<Context> context)
    : MapController(context), _view(context, "Choice Mission View is null") {
    // Asked once, at construction. Without the feature no handler is registered, so this
    // controller never opens its view.
    if (!Get<ScannerService>()->HasChoiceMissionActivated()) return;
    Hear(&ChoiceViewController::OnChoiceNodePressed);
    Hear(&ChoiceViewController::OnLandmarkPressed);
    Hear(&ChoiceViewController::OnLoadingTime);
}

void ChoiceViewController::OnChoiceNodePressed(const ChoiceNodePressedEvent& event) {
    // A press while the view is open is ignored, which keeps CurrentNode in step with the node on
    // the screen.
    if (_view.IsOpen()) return;
    DisplayChoiceMissionView(event.Model);
    Get<GameInteractionDi2Analytics>()->SendChoiceMissionClickedEvent();
}

void ChoiceViewController::OnLandmarkPressed(const LandmarkPressedEvent& event) {
    // A landmark without an active node opens nothing here.
    if (!_view.IsOpen() && event.Model->ActiveNodeModel)
        DisplayChoiceMissionView(event.Model->ActiveNodeModel);
}

void ChoiceViewController::OnLoadingTime(const DuringLoadingTimeEvent&) {
    // On coming back from the pre-battle entry point with the view still open,
    // ShowChoiceMissionView doesn't run again, so the event it would send is published here.
    if (_view.IsOpen() && _world->EntryPoint == LivingWorldEntryPoint::PreBattle)
        _eventBus->Publish(EnterChoiceViewEvent{});
}

void ChoiceViewController::DisplayChoiceMissionView(const Ref<ChoiceNodeModel>& model) {
    // Set before the view opens, because OnFactionSelected takes the node from here and not from
    // the view.
    _world->CurrentNode = model;
    // The callback holds its own copy of the Ref, as the parameter is only a reference and may be
    // gone by the time the view is ready.
    _view.Open({this, [this, model] { ShowChoiceMissionView(*model); }});
}

void ChoiceViewController::ShowChoiceMissionView(const ChoiceNodeModel& model) {
    // Each opening makes a new view, so this subscription is needed every time and is not doubled.
    _view.View()->FactionSelected += Bind<&ChoiceViewController::OnFactionSelected>(this);
    _view.View()->Initialize(model, MissionDifficulty::Normal);
    _eventBus->Publish(EnterChoiceViewEvent{});
    Get<ITopBar>()->HideBar();
    Get<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton,
         .BackAction = Bind<&ChoiceViewController::OnBackButtonPressed>(this)});
    EnterTutorialView(TutorialViewEnum::ChoiceNodeView);
}

void ChoiceViewController::OnFactionSelected(PseudoEnums::Faction faction) {
    // Published before the checks below, so listeners hear of the pick even when no mission can be
    // started.
    _eventBus->Publish(ChoiceMissionSideSelectedEvent{});
    const auto node = _world->CurrentNode.As<ChoiceNodeModel>();
    if (!node) return HvLogger::LogHvError("No choice node has been selected");
    const std::string factionUid(PseudoEnumConverter::GetUid(faction));
    // MissionOf has already logged the reason when it returns null, and the view simply stays open
    // for another pick.
    if (auto mission = MissionOf(*node, factionUid)) {
        Get<LivingWorldService>()->StartMission(
            {.Node = node,
             .Mission = std::move(mission),
             .FactionUid = factionUid,
             .Type = BattleType::ChoiceMission,
             .BackoutOfPrebattleAction = Bind<&ChoiceViewController::OnBackOutPreBattleView>(this)});
    }
}

void ChoiceViewController::OnBackOutPreBattleView() const {
    _eventBus->Publish(BackOutPreBattleViewEvent{});
    // The choice view is still open underneath and goes without the top bar, so the bar is hidden
    // again.
    Get<ITopBar>()->HideBar();
}

void ChoiceViewController::OnBackButtonPressed() {
    _eventBus->Publish(LeaveChoiceViewEvent{});
    Get<ITopBar>()->ShowBar();
    _view.Close();
}

}  // namespace Havrel
