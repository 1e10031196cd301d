/*
 * Runs the flow shared by the event screens: list, map node, mission popup, then battle, auto-win
 * or roster. OpenList opens the view and subscribes to updates; a pressed node leads to
 * DisplayMissionPopup, which opens the popup and has ShowMissionPopup wire and fill it. Starting
 * and auto-winning are handed on to EventMissions. Derived classes supply only the entries,
 * through AddEntries.
 */
#include "game/features/events/maps/MissionEventController.h"

#include <string>
#include <utility>

#include "core/events/Handler.h"
#include "data/MissionDifficulty.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/commands/ControllerCommand.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"

namespace Havrel {

// The context is moved into Scope, so the later initializers read Scope and not the parameter.
// This relies on Scope being declared before the members that use it.
MissionEventController::MissionEventController(Ref<Context> context, Ref<BaseEventView> view,
                                               HomeScreen screen)
    : Scope(std::move(context)),
      Events(Scope->GetBinding<HubEventStore>()),
      _view(std::move(view)),
      _screen(screen),
      _missions(Scope),
      _popup(Scope, "Null Campaign Detailed Mission Node Popup View") {}

void MissionEventController::OpenList() {
    Scope->GetBinding<NavigationManager>()->PreloadView<EventMissionPopupView>();
    Events->Load();
    _view->Open({.MapNodePressed = Bind<&MissionEventController::DisplayMissionPopup>(this),
                 .Leave = Bind<&MissionEventController::Leave>(this)});
    // Entries are added only from this handler, and the list is cleared first so that an update
    // doesn't double them. AddEntries is pure virtual, so OpenList must not be called from this
    // class's constructor.
    Scope->GetBinding<FimbrelService>()->Follow({this, [this] {
                                                     _view->ClearEntries();
                                                     AddEntries();
                                                 }});
}

void MissionEventController::DisplayMissionPopup(const std::shared_ptr<MissionHubEvent>& event,
                                                 int missionIndex) {
    // The popup's start label dereferences the mission's content, so a mission without any must
    // stop here.
    if (!event->MissionAt(missionIndex).GetContentForDifficulty(MissionDifficulty::Normal)) return;
    // The capture copies the shared pointer behind the reference, which keeps the event alive
    // until the popup is ready.
    _popup.Open({this, [=, this] { ShowMissionPopup(event, missionIndex); }});
}

void MissionEventController::ShowMissionPopup(const std::shared_ptr<MissionHubEvent>& event,
                                              int missionIndex) {
    const Ref<EventMissionPopupView> popup = _popup.View();
    popup->MissionStartPressed += {this, [=, this] {
                                       _popup.Close();
                                       _missions.StartMission(event, missionIndex, {});
                                   }};
    popup->AutoWinPressed +=
        {this, [=, this](const auto&, MissionDifficulty) {
             // The refresh goes to the popup, whose buttons and top bar are out of date once wins
             // have been spent.
             _missions.ShowAutoWin(&popup->AutoWin(), event, missionIndex,
                                   Bind<&EventMissionPopupView::OnAutoWinRefresh>(popup.Get()));
         }};
    popup->ClosePressed += {this, [this] { _popup.Close(); }};
    popup->RosterRedirection += Bind<&MissionEventController::RedirectToRoster>(this);
    popup->Initialize(event, missionIndex);
}

void MissionEventController::RedirectToRoster() {
    _popup.Close();
    // The command has to be set before the controller below is told to execute.
    Scope->GetBinding<ControllerCommandsModel>()->SetCommand({CommandTarget::HomeContext, "GoToRoster", ""});
    Scope->GetBinding<INavigationCommandController>()->ExecuteControllerCommands();
}

void MissionEventController::Leave() const { Scope->GetBinding<IHomeNavigationController>()->Leave(_screen); }

}  // namespace Havrel
