/*
 * Keeps the tutorial's pointer on the map object that the current step is about, and gives the
 * tutorial an action that publishes the event of a tap on it. Map events start short coroutines,
 * which wait for the end of the frame and check the step before they point. The target is stored
 * together with its step, so camera updates move the pointer only while that step lasts. The
 * tutorial binding is optional, and each use of it is guarded.
 */
#include "game/features/campaign/LivingWorldFtueController.h"

#include <fmt/format.h>

#include "data/TutorialViewEnum.h"
#include "data/constants/StaticDataUids.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/math/Vector2.h"
#include "game/features/campaign/locations/LocationSelectorViewController.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/features/campaign/map/missions/MissionNode.h"
#include "game/features/campaign/map/nodes/NodeService.h"
#include "game/features/campaign/map/sectors/LivingWorldSector.h"
#include "game/features/campaign/map/sectors/SectorService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

using namespace StaticDataUids::Tutorial;

// The context is copied to the base and not moved, because the last initializer still reads it.
LivingWorldFtueController::LivingWorldFtueController(Ref<Context> context, Ref<TutorialModel> tutorialModel)
    : MapController(context),
      _tutorialModel(std::move(tutorialModel)),
      _tutorial(context->TryGetBinding<ITutorial>()) {
    Hear(&LivingWorldFtueController::HandlePostZoomInCampaignNode);
    Hear<PostFocusNodeEvent>(&LivingWorldFtueController::HandlePostFocusNode);
    Hear<SectorUnlockedEvent>(&LivingWorldFtueController::HandleSectorUnlocked);
    Hear<ZoomedOutEntryEvent>(&LivingWorldFtueController::HandleEntryToZoomedOutView);
    Hear(&LivingWorldFtueController::HandleChoiceNodeDiscoveryEnd);
    Hear(&LivingWorldFtueController::OnCameraUpdated);
    Hear<EnterLocationSelectorEvent>(&LivingWorldFtueController::OnEnterLocationSelector);
}

// Changes the world only when both a mission step and a first chapter exist; on false, the caller
// chooses the entry.
bool LivingWorldFtueController::SetLivingWorldEntryType() const {
    if (!MissionIndexOfStep() || !ChapterOfSector(0)) return false;
    _world->CurrentNode = ChapterOfSector(0);
    _world->EntryPoint = LivingWorldEntryPoint::LaunchFtue;
    return true;
}

// The action holds its own copy of the event and of the bus reference and does not capture this,
// since the tap may come much later.
template <class TEvent>
void LivingWorldFtueController::PressByPublishing(TEvent event) {
    if (_tutorial) _tutorial->SetForcedFlowAction([bus = _eventBus, event] { bus->Publish(event); });
}

void LivingWorldFtueController::HandlePostZoomInCampaignNode(const PostZoomInCampaignNodeEvent& event) {
    // The routine yields before it does anything, so the tutorial learns of the entered view
    // before the pointer is placed.
    RuntimeHook::StartCoroutine(PrepareFtueCampaignMissionPress(event.Model));
    TriggerEntry();
    EnterTutorialView(TutorialViewEnum::LivingWorldCampaignView);
}

void LivingWorldFtueController::HandlePostFocusNode() {
    RuntimeHook::StartCoroutine(PrepareFtueCampaignSectorPress());
    TriggerEntry();
}

void LivingWorldFtueController::HandleSectorUnlocked() {
    if (_tutorial && _tutorialModel->IsAtStep(FtueMain, FtueMainChapter2)) {
        _tutorial->TriggerUniqueStep("chapterUnlocked");
        // Sectors count from zero, so this is the second one. It follows the trigger because
        // PointAt records the step that is current when it runs.
        PointAtChapter(1);
    }
    EnterTutorialView(TutorialViewEnum::LivingWorldViewZoomedOut);
}

void LivingWorldFtueController::HandleEntryToZoomedOutView() {
    // A map that opens where the player has left it focuses no chapter.
    if (_tutorialModel->IsInTutorial(FtueMain)) HandlePostFocusNode();
    // Set here as well, since TriggerEntry is reached from here only within the main tutorial.
    _tutorialModel->LivingWorldLoaded = true;
    EnterTutorialView(TutorialViewEnum::LivingWorldViewZoomedOut);
}

void LivingWorldFtueController::HandleChoiceNodeDiscoveryEnd(const ChoiceNodeDiscoveryEndedEvent& event) {
    RuntimeHook::StartCoroutine(PrepareChoiceNodePress(event.Model));
}

void LivingWorldFtueController::OnEnterLocationSelector() {
    EnterTutorialView(TutorialViewEnum::LocationSelectorView);
    const auto* const location = _world->GetLocation(AldrevantUid);
    // The location is chosen in the selector and not on the map, so only the action is set and no
    // map object is pointed at.
    if (location && _tutorialModel->IsAtStep(FtueAldrevant, FtueAldrevantLocationTap))
        PressByPublishing(ChoiceOfLocation(*location, true));
}

// The flag is set before the view is announced, so whatever reacts to the view finds the map
// marked as loaded.
void LivingWorldFtueController::TriggerEntry() const {
    _tutorialModel->LivingWorldLoaded = true;
    EnterTutorialView(TutorialViewEnum::LivingWorldView);
}

Routine LivingWorldFtueController::PrepareFtueCampaignSectorPress() {
    co_yield WaitForEndOfFrame;
    if (IsFtueEnabled() && _tutorialModel->IsAtStep(FtueMain, FtueMainChapter1Tap)) PointAtChapter(0);
}

Routine LivingWorldFtueController::PrepareFtueCampaignMissionPress(Ref<CampaignNodeModel> chapter) {
    co_yield WaitForEndOfFrame;
    // Read after the wait, so a step that changed within the frame is taken into account.
    const std::optional<int> index = MissionIndexOfStep();
    if (!IsFtueEnabled() || !index) co_return;
    const LivingWorldSector* const sector =
        chapter ? Get<SectorService>()->GetSectorForNode(*chapter) : nullptr;
    // A null chapter leaves the sector null, so the first test also protects the second. At the
    // fourth mission's step the index is 3; a chapter with three missions fails here, and the log
    // names mission 4.
    if (!sector || *index >= std::ssize(chapter->Missions())) {
        HvLogger::LogHvError(
            fmt::format("The tutorial points at mission {}, which is not on the map.", *index + 1));
        co_return;
    }
    LivingWorldMissionModel& mission = *chapter->Missions()[*index];
    const MissionNode* const node = sector->GetMissionNode(mission);
    // Hides the node's own pointer, so that it does not compete with the tutorial's.
    if (node) node->HidePointer();
    PointAt(node);
    // The steps before it start their battles themselves.
    if (_tutorialModel->IsAtStep(FtueMain, FtueMainMission4Tap))
        PressByPublishing(MissionNodePressedEvent{&mission});
}

Routine LivingWorldFtueController::PrepareChoiceNodePress(Ref<ChoiceNodeModel> choice) {
    co_yield WaitForEndOfFrame;
    if (!IsFtueEnabled() || !Get<ScannerService>()->HasChoiceMissionActivated() ||
        !_tutorialModel->IsAtStep(FtueChoiceMissions, FtueChoiceMissionsLandmarkTap))
        co_return;
    PressByPublishing(ChoiceNodePressedEvent{choice});
    // The camera is still panning to it.
    do {
        // Runs at least once, even if the camera is at rest, and then each frame until the pan
        // ends. The node is looked up anew each time.
        PointAt(Get<NodeService>()->GetNode(choice.Get()));
        co_yield WaitForEndOfFrame;
    } while (Get<CameraService>()->IsPanning());
}

// The place in the list is the mission's index: FtueMainMission3Tap gives 2. Outside these four
// steps there is no value, which callers take to mean that no mission is to be pointed at.
std::optional<int> LivingWorldFtueController::MissionIndexOfStep() const {
    for (int index = 0; const auto step : {FtueMainMission1Tap, FtueMainMission2Tap, FtueMainMission3Tap,
                                           FtueMainMission4Tap}) {
        if (_tutorialModel->IsAtStep(FtueMain, step)) return index;
        ++index;
    }
    return std::nullopt;
}

bool LivingWorldFtueController::IsFtueEnabled() const {
    return IsActive(*_context, PseudoEnums::Feature::FTUE);
}

// Reads the current location, which therefore has to be set already. With two sectors, index 1
// gives the first chapter of the second sector, and index 2 gives null.
CampaignNodeModel* LivingWorldFtueController::ChapterOfSector(int index) const {
    const auto& sectors = CurrentLocation().Sectors();
    return index < std::ssize(sectors) ? sectors[index]->FirstCampaignNode() : nullptr;
}

void LivingWorldFtueController::PointAtChapter(int sectorIndex) {
    CampaignNodeModel* const chapter = ChapterOfSector(sectorIndex);
    PointAt(Get<NodeService>()->GetNode(chapter));
    // Needs only the model, so the press is set even when no map object was found to point at.
    if (chapter) PressByPublishing(CampaignNodePressedEvent{chapter});
}

// With null, the earlier target and step stay as they are.
void LivingWorldFtueController::PointAt(const Component* mapObject) {
    if (!mapObject) return HvLogger::LogHvError("The tutorial points at something that is not on the map.");
    _pointedAt = mapObject;
    _pointingStep = _tutorialModel->GetCurrentTutorialStep();
    PlacePointer();
}

void LivingWorldFtueController::OnCameraUpdated(const CameraUpdatedEvent&) {
    // Once the tutorial has moved on, the stored step no longer matches and the old target is
    // ignored, so nobody has to clear it.
    if (_pointedAt && _pointingStep == _tutorialModel->GetCurrentTutorialStep()) PlacePointer();
}

// Relies on _pointedAt being set, which both callers ensure.
void LivingWorldFtueController::PlacePointer() const {
    const Vector2 place = Get<CameraService>()->GetMapObjectScreenSpacePosition(*_pointedAt);
    if (_tutorial) _tutorial->ForceRepositionDynamicElement(place.X, place.Y);
}

}  // namespace Havrel
