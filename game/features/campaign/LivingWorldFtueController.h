#pragma once

#include <optional>

#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "engine/objects/Component.h"
#include "game/features/campaign/MapController.h"

namespace Havrel {

class CampaignNodeModel;
class ChoiceNodeModel;
class Context;
class ITutorial;
class TutorialModel;
struct CameraUpdatedEvent;
struct ChoiceNodeDiscoveryEndedEvent;
struct PostZoomInCampaignNodeEvent;
struct TutorialStepData;

/// Tells the tutorial which of the map's views the player enters, and where on the screen the thing lies that
/// a step points at. The step's tap then presses that thing as a touch would.
class LivingWorldFtueController final : public MapController {
public:
    LivingWorldFtueController(Ref<Context> context, Ref<TutorialModel> tutorialModel);

    /// During the first missions the map opens within the first chapter. Tells whether it does.
    bool SetLivingWorldEntryType() const;

private:
    void HandlePostZoomInCampaignNode(const PostZoomInCampaignNodeEvent& event);
    void HandlePostFocusNode();
    void HandleSectorUnlocked();
    void HandleEntryToZoomedOutView();
    void HandleChoiceNodeDiscoveryEnd(const ChoiceNodeDiscoveryEndedEvent& event);
    void OnEnterLocationSelector();
    void OnCameraUpdated(const CameraUpdatedEvent& event);
    void TriggerEntry() const;

    // They wait for the end of the frame, when the camera stands where it was sent.
    Routine PrepareFtueCampaignSectorPress();
    Routine PrepareFtueCampaignMissionPress(Ref<CampaignNodeModel> chapter);
    Routine PrepareChoiceNodePress(Ref<ChoiceNodeModel> choice);

    /// Of the mission that the step points at.
    std::optional<int> MissionIndexOfStep() const;
    bool IsFtueEnabled() const;
    CampaignNodeModel* ChapterOfSector(int index) const;
    void PointAtChapter(int sectorIndex);
    void PointAt(const Component* mapObject);
    void PlacePointer() const;
    template <class TEvent>
    void PressByPublishing(TEvent event);

    const Ref<TutorialModel> _tutorialModel;
    /// May be empty.
    const Ref<ITutorial> _tutorial;
    Ref<const Component> _pointedAt;
    std::shared_ptr<const TutorialStepData> _pointingStep;
};

}  // namespace Havrel
