/*
 * Loads one location's map at a time, decides how the player enters it, and replaces it with
 * another on request. LoadCurrentLocation picks the location and records the entry point in the
 * shared world model; FocusLocation then shows the map and publishes the event that fits that
 * entry point. A switch runs the same load and focus within one coroutine, behind a cover or a
 * cinematic. Loading has to come before focusing, because the map object is created inactive and
 * focusing uses it directly. A failed load shows as an empty map reference, which HasMap reports.
 */
#include "game/features/campaign/LivingWorldController.h"

#include <fmt/format.h>
#include <utility>

#include "client-kit/assets/BundledReference.h"
#include "client-kit/sound/HvSoundController.h"
#include "core/errors/Errors.h"
#include "data/CinematicData.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/constants/StaticDataUids.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/application/PlayerSettings.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"
#include "game/features/campaign/LivingWorldFtueController.h"
#include "game/features/campaign/map/CampaignNodeController.h"
#include "game/features/campaign/map/CampaignNodePathController.h"
#include "game/features/campaign/map/LivingWorldMapContainer.h"
#include "game/features/campaign/map/sectors/SectorService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/cinematics/CinematicHandler.h"
#include "game/ui/navigation/AfterLoad.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/commands/ControllerCommand.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/LivingWorldControllerCommand.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/navigation/notices/IGameNotice.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldMapAsset.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldUtil.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/requirements/RequirementService.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

LivingWorldController::LivingWorldController(Ref<Context> context, Ref<LivingWorldMapContainer> mapContainer)
    : MapController(std::move(context)), _mapContainer(std::move(mapContainer)) {
    // The first two handlers take no argument, so their event type is named here; for the third it
    // follows from the handler's parameter.
    Hear<PostZoomOutCampaignNodeEvent>(&LivingWorldController::OnLeaveCampaignView);
    Hear<BackOutPreBattleViewEvent>(&LivingWorldController::OnBackoutOfPreBattleView);
    Hear(&LivingWorldController::OnLocationSelectorPressed);
    // A change in the player's public info may meet further node requirements, so they are worked
    // out again on each update.
    Get<PlayerInfoModel>()->PublicInfoUpdated +=
        Bind<&LivingWorldController::UpdateAllMapSectorLockStates>(this);
}

// A switch destroys just the map object and keeps the container, which is unloaded here.
void LivingWorldController::Dispose() {
    if (_mapContainer) _mapContainer->Unload();
}

// ---- Loading and entering

Routine LivingWorldController::LoadCurrentLocation() {
    // With nothing to load, _currentMap stays as it was, so HasMap remains false on a first load.
    LivingWorldLocationModel* const location = LocationToLoad();
    if (!location) co_return;
    PlayLocationMusic(*location);
    co_yield LoadSpecificLocation(location);
    // When this returns true it has set CurrentNode and EntryPoint itself, so the lines below must
    // not overwrite them.
    if (Get<LivingWorldFtueController>()->SetLivingWorldEntryType()) co_return;

    // Whoever is sent to a node would look for it in vain within a chapter.
    const bool isSent = !Get<ControllerCommandsModel>()
                             ->PeekNextCommandOfController(CommandTarget::LivingWorldController)
                             .IsEmpty();
    // The last played node counts only if it lies in the location just loaded. After a battle in
    // location A, loading B gives Launch, and loading A gives Battle unless a command is waiting.
    const bool hasPlayedHere =
        !isSent && _world->LastPlayedNode && _world->LastPlayedNode->Location().Get() == location;
    _world->EntryPoint = hasPlayedHere ? LivingWorldEntryPoint::Battle : LivingWorldEntryPoint::Launch;
    // A mission may also have been started from outside the map.
    if (hasPlayedHere) _world->CurrentNode = _world->LastPlayedNode;
}

// Keeps the last match in the order of the playable locations: if both the focused one and the
// tutorial's one are playable, the later in the list wins. Null when neither is.
LivingWorldLocationModel* LivingWorldController::LocationToLoad() const {
    using namespace StaticDataUids::Tutorial;
    const std::string focused = LivingWorldControllerCommand::GetNextLivingWorldFocusedLocation(*_context);
    const bool isLedToSecond =
        IsActive(*_context, PseudoEnums::Feature::FTUE) && Get<TutorialModel>()->IsInTutorial(FtueLocation);
    LivingWorldLocationModel* last = nullptr;
    for (auto* const location : _world->PlayableLocations()) {
        if (location->Uid() == focused || (isLedToSecond && location->Uid() == AldrevantUid)) last = location;
    }
    return last;
}

// CurrentLocation changes at once, while _currentMap is cleared and set again only when the asset
// has arrived. After a failure the world therefore names the new location although there is no
// map, and callers have to ask HasMap.
Routine LivingWorldController::LoadSpecificLocation(Ref<LivingWorldLocationModel> location) {
    _world->CurrentLocation = location;
    _currentMap = nullptr;
    const BundledReference<LivingWorldMapAsset> asset(location->Data()->MapDataRef);
    // Asks once per frame, so the game keeps running while the asset loads.
    const auto load = asset.Load();
    while (!load->IsDone())
        co_yield NextFrame;
    location->MapData = load->Payload();
    if (!location->MapData) {
        HvLogger::LogHvError("Couldn't load map: " + asset.AssetName());
        co_return;
    }

    _currentMap = GameObject::Create(LocationName() + "_map", &_mapContainer->LocationRoot());
    // Hidden until FocusLocation, since the sectors take several frames to load and, during a
    // switch, the previous map is still on the screen.
    _currentMap->SetActive(false);
    co_yield Get<SectorService>()->LoadAllSectors(location, _currentMap->GetTransform());
    Get<CampaignNodePathController>()->CreateNodePaths();
    HvLogger::LogHvDebug(fmt::format("Done loading map of location {}.", LocationName()));
    HvLogger::LogHvDebug(fmt::format("Done loading location {}.", LocationName()));
}

void LivingWorldController::PlayLocationMusic(const LivingWorldLocationModel& location) const {
    Get<HvSoundController>()->PlayMusic(location.Data()->LocationMusicLoop,
                                        location.Data()->LocationMusicIntro);
}

// During a switch the new location's music is already playing while CurrentLocation may still be
// the old one, so playing it here could bring the old track back.
void LivingWorldController::PlayMusic() const {
    if (HasMap() && !_isSwitching) PlayLocationMusic(CurrentLocation());
}

void LivingWorldController::ShowBars() const {
    ShowTopBar();
    Get<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::LivingWorldLayout, .ForcedTab = ContextId::LivingWorld});
}

// Needs a loaded map. It runs after a switch and again on return from the pre-battle screen; the
// caller sets EntryPoint beforehand, and that is what tells these cases apart.
void LivingWorldController::FocusLocation() {
    LivingWorldLocationModel& location = CurrentLocation();
    HvLogger::LogHvDebug(fmt::format("FocusLocation on {}.", LocationName()));
    // Where the player stands is no news to him.
    location.IsNewlyUnlockable = false;
    _currentMap->SetActive(true);
    Get<SectorService>()->UpdateSectors();
    _mapContainer->GetCameraService().Initialize(location);
    _mapContainer->SetHoloplane(
        PseudoEnumConverter::ToPseudoEnum<PseudoEnums::Location>(location.Data()->Location));
    _eventBus->Publish(UpdateLocationEvent{&location});
    // Written only once the map is shown, so a location whose map failed to load is not
    // remembered.
    PlayerSettings::SetString(LivingWorldModel::LastFocusedMapKey, location.Uid());
    // Comes after the camera's initialization, because it may move the camera to a node.
    HandleLocationEntry();
}

// The order is a precedence: first the way back to a node, then a sector waiting to be unlocked,
// then the zoomed-out view. The first two return early, so a player who comes back from a battle
// is taken to his node even if a sector could be unlocked.
void LivingWorldController::HandleLocationEntry() const {
    if (_world->IsComingBackFromBattleOrPreBattle() ||
        _world->EntryPoint == LivingWorldEntryPoint::LaunchFtue)
        return _eventBus->Publish(DuringLoadingTimeEvent{_world->CurrentNode});
    if (CurrentLocation().HasUnlockableSector()) return _eventBus->Publish(TryUnlockSectorEvent{});
    // A last position of exactly zero counts as none, and the camera is sent to a node; otherwise
    // it stays where the player left it.
    if (CurrentLocation().CameraModel.LastPostion == Vector3::Zero()) GoToLastActiveCampaignNode();
    _eventBus->Publish(ZoomedOutEntryEvent{});
}

// With chapters A, B and C, of which A and B are active, the camera goes to B; with none active it
// goes to A. Without chapters it does not move, but the event is published all the same.
void LivingWorldController::GoToLastActiveCampaignNode() const {
    const auto active = CurrentLocation().GetActiveCampaignNodes();
    const auto all = CurrentLocation().GetAllNodesOfType<CampaignNodeModel>();
    if (!all.empty())
        Get<CampaignNodeController>()->MoveInstantMapCameraTo(active.empty() ? all.front() : active.back());
    _eventBus->Publish(PostFocusNodeEvent{});
}

// Peeks before it pops. If the command names another location that can be focused, it stays in the
// queue while the switch runs; LoadAndSwitchLocation then calls this again, the location matches,
// and the command is popped.
void LivingWorldController::ExecuteControllerCommands() {
    const std::string wanted = LivingWorldControllerCommand::GetLocationUid(
        Get<ControllerCommandsModel>()->PeekNextCommandOfController(CommandTarget::LivingWorldController));
    if (wanted != CurrentLocation().Uid() &&
        LivingWorldControllerCommand::CanFocusToLocation(*_context, wanted))
        return OnLocationSelectorPressed({wanted, {}});
    // Popped before its target is known to exist, so a command that leads nowhere is not tried
    // again.
    const ControllerCommand command = Get<ControllerCommandsModel>()->PopControllerCommandIfControllerMatches(
        CommandTarget::LivingWorldController);
    const auto focus =
        command.IsEmpty() ? std::nullopt
                          : LivingWorldControllerCommand::GetFocusInfo(command, *_context, CurrentLocation());
    if (!focus) return;
    if (const auto* const node = CurrentLocation().AllNodeByUid().FindObject(focus->NodeUid))
        return Get<CampaignNodeController>()->MoveInstantMapCameraTo(node);
    // Logged and not thrown, so the player simply stays where he is on the map.
    HvLogger::LogException(KeyNotFoundException(
        fmt::format("Could not focus location '{}' and node '{}'.", LocationName(), focus->NodeUid)));
}

void LivingWorldController::FocusCurrentMapNode(std::string_view nodeUid) const {
    _eventBus->Publish(CampaignNodePressedEvent{dynamic_cast<CampaignNodeModel*>(_world->GetNode(nodeUid))});
}

// ---- To another location

void LivingWorldController::OnLocationSelectorPressed(const LocationSelectorLocationPressedEvent& event) {
    const Ref<LivingWorldLocationModel> location = _world->GetLocation(event.NewLocationUid);
    // The exchange tests and sets the flag in one go: the first press claims the switch, and later
    // ones are ignored until the coroutine clears it. The location is checked first, or an unknown
    // uid would leave the flag set.
    if (!location || std::exchange(_isSwitching, true)) return;
    location->IsNewlyUnlockable = false;
    PlayLocationMusic(*location);

    const bool hasIntro = !event.NewLocationCinematicIntroUid.empty();
    // Started before the cinematic, so the map loads while it plays. The cinematic hides the
    // change by itself, hence a cover only without one.
    RuntimeHook::StartCoroutine(LoadAndSwitchLocation(location, !hasIntro));
    if (hasIntro) {
        // It stops the music.
        ShowCinematicPopup(*_context, location->Data()->IntroCinematicData,
                           {this, [this] { PlayLocationMusic(CurrentLocation()); }});
    }
    Get<GameInteractionDi2Analytics>()->SendSwitchLocationEvent(*location);
}

Routine LivingWorldController::LoadAndSwitchLocation(Ref<LivingWorldLocationModel> location, bool isCovered) {
    const auto navigation = Get<NavigationManager>();
    // The back key works under the cover, too, and may take the map away.
    const AfterLoad after{{navigation.Get(), [navigation, isCovered] {
                               // With a cinematic no cover was raised, so there is none to take
                               // down.
                               if (isCovered) navigation->GetTransitionView().StopTransition();
                           }}};
    if (isCovered) co_yield navigation->CoverScreen();

    // Both are kept here because LoadSpecificLocation replaces the members. The old map has to
    // stay until the new one is loaded.
    const Ref<LivingWorldLocationModel> previous = _world->CurrentLocation;
    const Ref<GameObject> previousMap = _currentMap;
    _eventBus->Publish(PreLocationChangedEvent{previous, location});
    co_yield LoadSpecificLocation(location);
    previousMap->SetActive(false);
    Destroy(previousMap.Get());

    if (HasMap()) {
        // A Battle or PreBattle entry left over from the previous location would otherwise lead to
        // a node that is not on this map.
        _world->EntryPoint = LivingWorldEntryPoint::Launch;
        FocusLocation();
        _eventBus->Publish(PostLocationChangedEvent{previous, location});
        // Carries out the command that may have caused this switch and is still in the queue.
        ExecuteControllerCommands();
    }
    // Cleared only after the commands have run, so that a command for yet another location cannot
    // start a second switch inside this one.
    _isSwitching = false;
    if (!HasMap()) Get<IHomeNavigationController>()->SwitchContext(ContextId::MainHub);
}

// ---- The screen before a battle, and the player's progress

void LivingWorldController::OnBackoutOfPreBattleView() {
    // Set before FocusLocation, which chooses the way of entry by it.
    _world->EntryPoint = LivingWorldEntryPoint::PreBattle;
    FocusLocation();
    Get<NavigationTrackingService>()->ClearTriggers();
    PlayLocationMusic(CurrentLocation());
}

void LivingWorldController::OnLeaveCampaignView() {
    Get<GameNoticeManager>()->RaisePopupAtLocation(GameNoticeLocation::LivingWorldZoomedOut);
}

// Covers all locations, not just the open one. The requirements come first, so that the sectors
// are updated from fresh values.
void LivingWorldController::UpdateAllMapSectorLockStates() const {
    for (const auto& location : _world->Locations())
        LivingWorldUtil::UpdateNodeRequirementsMet(*location, *Get<RequirementService>());
    Get<SectorService>()->UpdateSectors();
}

}  // namespace Havrel
