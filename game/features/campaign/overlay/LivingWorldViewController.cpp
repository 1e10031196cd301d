/*
 * Connects the map's events to the view over it and carries an auto-win from the panel to the
 * service and back. `LoadAndDisplayView` opens the view and `Init` then subscribes to both sides:
 * the view's presses go out to the bus, and map events come in as texts, buttons and visibility.
 * Handlers for map events check `View()`, as they can be called without one. For an auto-win, the
 * opening event sets the mission and the listener, the press checks the cost and sends the
 * command, and the result updates the panel and is published.
 */
#include "game/features/campaign/overlay/LivingWorldViewController.h"

#include "core/events/SetListener.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldNodeType.h"
#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/analytics/ClientContext.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/features/campaign/LivingWorldController.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/features/campaign/overlay/ChapterTitle.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/SectorModel.h"
#include "models/notifications/InGameNotification.h"
#include "support/collections/Empty.h"

namespace Havrel {

LivingWorldViewController::LivingWorldViewController(Ref<Context> context)
    : MapController(context), _view(context, "Living World View is null") {}

Routine LivingWorldViewController::LoadAndDisplayView() {
    // A call while the view is open does nothing, which keeps `Init` from subscribing a second
    // time.
    if (!_view.IsOpen()) co_yield _view.Load(Bind<&LivingWorldViewController::Init>(this));
}

// Runs as the load's callback and uses `View()` unchecked, so it mustn't be called before there is
// one.
void LivingWorldViewController::Init() {
    View()->LocationSelectorPressed += {this, [this] { _eventBus->Publish(LocationSelectorPressedEvent{}); }};
    // The cameras follow the view: they are toggled with true when it is enabled and with false
    // when it is disabled.
    View()->ViewEnabled += Bind<&CameraService::ToggleCameras>(Get<CameraService>().Get());
    View()->ViewGainedFocus += Bind<&LivingWorldViewController::OnViewGainedFocus>(this);
    // Made anew with each load, so the choice of offer is made again and the badge goes to the new
    // view.
    _notificationController.emplace(_context, &View()->Notifications());

    Hear(&LivingWorldViewController::OnLocationUpdatedEvent);
    Hear(&LivingWorldViewController::OnSectorUpdatedEvent);
    // These handlers take no event, so its type has to be named; for the others it follows from
    // their parameter. Hiding before the zoom in and showing after the zoom out keeps the overlay
    // away for the whole of both moves.
    Hear<PostZoomOutCampaignNodeEvent>(&LivingWorldViewController::ShowView);
    Hear<PreZoomInCampaignNodeEvent>(&LivingWorldViewController::HideView);
    Hear<EnterChoiceViewEvent>(&LivingWorldViewController::HideView);
    Hear<LeaveChoiceViewEvent>(&LivingWorldViewController::ShowView);
    Hear(&LivingWorldViewController::OpenAutoWinPanel);
    TryToShowLocationSelectorButton();
}

// The badge counts newly unlocked locations: two of them give a `DefaultNotifications` of 2.
void LivingWorldViewController::TryToShowLocationSelectorButton() const {
    const InGameNotification badge{.DefaultNotifications =
                                       static_cast<int>(_world->GetNewlyUnlockedLocations().size())};
    if (View()) View()->ShowLocationSelectorButton(CurrentLocation(), badge);
}

void LivingWorldViewController::OnLocationUpdatedEvent(const UpdateLocationEvent& event) {
    if (!View()) return;
    View()->SetLocationText(*event.Model);
    // The camera tells only of a sector that comes into focus.
    View()->ToggleSectorText(false);
    // Has to come after the hiding above, as a released sector shows its text again. Without a
    // focused sector, or with an unreleased one, the text stays hidden.
    if (event.Model->FocusedSector) OnSectorUpdatedEvent({event.Model->FocusedSector});
    // On the way back from a battle the button is left alone here, and `ShowView` brings it up
    // later.
    if (!_world->IsComingBackFromBattleOrPreBattle()) TryToShowLocationSelectorButton();
}

void LivingWorldViewController::OnSectorUpdatedEvent(const UpdateSectorEvent& event) {
    // An unreleased sector changes nothing, so a name already on show stays.
    if (View() && event.Model->IsReleased())
        View()->ChangeSector(ChapterTitle(*event.Model) + " - " +
                             LocalizationUtil::Localize(event.Model->SectorName()));
}

void LivingWorldViewController::HideView() {
    if (View()) View()->HideView();
}

void LivingWorldViewController::ShowView() {
    if (View()) View()->ShowView();
    // Refreshed as well, since locations may have been unlocked while the overlay was hidden.
    TryToShowLocationSelectorButton();
}

void LivingWorldViewController::OnViewGainedFocus() {
    // It is gone when the view comes to light only while the map is being left.
    if (const auto map = _context->TryGetBinding<LivingWorldController>()) map->PlayMusic();
    if (_canUpdateTopBar) ShowTopBar();
    Get<GameNoticeManager>()->OnUncovered();
}

void LivingWorldViewController::OpenAutoWinPanel(const OpenAutoWinViewEvent& event) {
    if (!View()) return;
    _autoWinMission = event.Model;
    const int wins = event.Model->GetWinsRemainingForDifficulty(
        event.Difficulty, *Get<IDatabaseService>()->GetConfig<LivingWorldConfig>());
    View()->ShowAutoWinPanel(*event.Model->MissionData(), event.Difficulty, wins,
                             LivingWorldNodeType::Campaign);
    // One panel serves all missions, so its listener is set again at each opening. The event is
    // captured by value because the press comes long after this call has returned.
    SetListener(
        View()->GetAutoWinPanel().AutoWinPressed,
        {this, [this, event](int amount) { OnAutoWinPressed(*event.Model, event.Difficulty, amount); }});
}

void LivingWorldViewController::OnAutoWinPressed(const LivingWorldMissionModel& mission,
                                                 MissionDifficulty difficulty, int amount) {
    const auto content = mission.GetContentForDifficulty(difficulty);
    if (!content) return;
    const MissionData& data = *mission.MissionData();
    // The price is for all the wins together, so a cost of 6 and an amount of 10 ask for 60. It is
    // widened before the multiplication to keep the product in 64 bits. If there isn't enough, no
    // command is sent.
    if (!Get<UpsellService>()->CheckHasEnough(
            PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign),
            std::int64_t{content->BattleCost} * amount, ClientContext::AutoWin, OrEmpty(data.FriendlyName))) {
        return;
    }
    // Keeps the mission of this press, because `_autoWinMission` may be another by the time the
    // answer comes.
    const auto show = [this, won = _autoWinMission](int wins, const AmountsByUid& deltas,
                                                    std::int64_t price) {
        OnAutoWinCompleted(won, wins, deltas, price);
    };
    // The node is the world's current one and isn't derived from the mission, so there must be a
    // current node at the press.
    Get<LivingWorldService>()->AutoWin(
        CurrentLocation().Uid(), _world->CurrentNode->Uid(), data, difficulty, amount,
        std::string(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral)), {this, show},
        "living_world");
}

void LivingWorldViewController::OnAutoWinCompleted(const Ref<LivingWorldMissionModel>& mission,
                                                   int remainingWins, const AmountsByUid& resourceDeltas,
                                                   std::int64_t refreshCost) {
    // By now the panel may be that of another mission.
    if (View() && mission == _autoWinMission) View()->UpdateAutoWinPanelAmount(remainingWins, resourceDeltas);
    // Published even when the view is gone or shows another mission, since the bus's listeners
    // don't depend on the panel.
    _eventBus->Publish(AutoWinCompletedEvent{refreshCost});
}

}  // namespace Havrel
