#include "game/features/events/maps/MissionEventController.h"

#include <string>
#include <utility>

#include "core/events/Handler.h"
#include "data/MissionDifficulty.h"
#include "data/logging/HvLogger.h"
#include "game/features/events/EventHubBadge.h"
#include "game/features/events/missions/EventMissionPopupView.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/commands/ControllerCommand.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

MissionEventController::MissionEventController(Ref<Context> context, Ref<BaseEventView> view,
                                               HomeScreen screen)
    : Scope(std::move(context)),
      Events(Scope->GetBinding<HubEventStore>()),
      _view(std::move(view)),
      _screen(screen),
      _missions(Scope) {}

void MissionEventController::OpenList() {
    Scope->GetBinding<NavigationManager>()->PreloadView<EventMissionPopupView>();
    Events->Load();
    Events->EventExpired += {this, [this](const std::string& key) { _view->PoolEntry(key); }};
    _view->Open({.MapNodePressed = Bind<&MissionEventController::DisplayMissionPopup>(this),
                 .Leave = Bind<&MissionEventController::Leave>(this)});
}

void MissionEventController::DisplayMissionPopup(const std::shared_ptr<MissionHubEvent>& event,
                                                 int missionIndex) {
    if (!event->MissionAt(missionIndex).GetContentForDifficulty(MissionDifficulty::Normal) ||
        std::exchange(_hasPopup, true))
        return;
    RuntimeHook::StartCoroutine(ShowMissionPopup(event, missionIndex));
}

Routine MissionEventController::ShowMissionPopup(std::shared_ptr<MissionHubEvent> event, int missionIndex) {
    const auto opening = Scope->GetBinding<NavigationManager>()->GoToView<EventMissionPopupView>(Scope);
    while (!opening->IsDone())
        co_yield opening->Progress();
    const Ref<EventMissionPopupView> popup = opening.View();
    if (!popup) {
        _hasPopup = false;
        co_return HvLogger::LogError("Null Campaign Detailed Mission Node Popup View");
    }

    popup->MissionStartPressed += {this, [=, this] {
                                       OnMissionPopupClosed();
                                       _missions.StartMission(event, missionIndex, {});
                                   }};
    popup->AutoWinPressed +=
        {this, [=, this](const auto&, MissionDifficulty) {
             _missions.ShowAutoWin(&popup->AutoWin(), event, missionIndex,
                                   Bind<&EventMissionPopupView::OnAutoWinRefresh>(popup.Get()));
         }};
    popup->ClosePressed += Bind<&MissionEventController::OnMissionPopupClosed>(this);
    popup->RosterRedirection += Bind<&MissionEventController::RedirectToRoster>(this);
    popup->Initialize(event, missionIndex);
}

void MissionEventController::OnMissionPopupClosed() {
    if (std::exchange(_hasPopup, false))
        Scope->GetBinding<NavigationManager>()->RemoveView<EventMissionPopupView>();
}

void MissionEventController::RedirectToRoster() {
    OnMissionPopupClosed();
    Scope->GetBinding<ControllerCommandsModel>()->SetCommand({CommandTarget::HomeContext, "GoToRoster", ""});
    Scope->GetBinding<INavigationCommandController>()->ExecuteControllerCommands();
}

void MissionEventController::Leave() const { Scope->GetBinding<IHomeNavigationController>()->Leave(_screen); }

// The popup lies above the view, and goes with it.
void MissionEventController::Dispose() {
    if (const auto home = AHomeContext::Current()) ToggleEventHubAccessPoint(*home);
}

}  // namespace Havrel
