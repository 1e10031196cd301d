#pragma once

#include <cstdint>
#include <string>

#include "core/life/Ref.h"
#include "data/MissionDifficulty.h"
#include "engine/math/Vector3.h"
#include "models/campaign/CameraTransform.h"

namespace Havrel {

class CampaignNodeModel;
class ChoiceNodeModel;
class LivingWorldLocationModel;
class LivingWorldMissionModel;
class LivingWorldNodeModel;
class SectorModel;
struct LandmarkModel;

// What the screens of the map tell each other over the event bus.

// Taps, also those that the tutorial makes
struct CampaignNodePressedEvent {
    Ref<CampaignNodeModel> Model;
};
struct MissionNodePressedEvent {
    Ref<LivingWorldMissionModel> Model;
};
struct LandmarkPressedEvent {
    Ref<LandmarkModel> Model;
};
struct SectorPressedEvent {
    Ref<SectorModel> Model;
};
struct ChoiceNodePressedEvent {
    Ref<ChoiceNodeModel> Model;
};

// The scanner and what it finds
struct ScannerChargeReadyEvent {};
struct ChoiceNodeActivatedEvent {
    Ref<ChoiceNodeModel> Model;
};
struct ChoiceNodeDiscoveryEndedEvent {
    Ref<ChoiceNodeModel> Model;
};
struct EnterChoiceViewEvent {};
struct LeaveChoiceViewEvent {};
struct ChoiceMissionSideSelectedEvent {};

// The camera
struct PreZoomInCampaignNodeEvent {
    Ref<CampaignNodeModel> Model;
};
struct PostZoomInCampaignNodeEvent {
    Ref<CampaignNodeModel> Model;
};
struct BackOutCampaignViewEvent {
    Ref<CampaignNodeModel> Model;
};
struct PostZoomOutCampaignNodeEvent {};
struct PostFocusNodeEvent {};
struct ZoomedOutEntryEvent {};
struct CameraUpdatedEvent {
    CameraTransform Transform;
    Vector3 CenterPosition;  // of the location
};

// To a battle and back
struct BackOutPreBattleViewEvent {};
/// The map is entered behind the loading screen, at this node.
struct DuringLoadingTimeEvent {
    Ref<LivingWorldNodeModel> Model;
};
struct LoadingTransitionEndedEvent {};
struct OpenAutoWinViewEvent {
    Ref<LivingWorldMissionModel> Model;
    MissionDifficulty Difficulty{};
};
struct AutoWinCompletedEvent {
    std::int64_t RefreshCost = 0;  // of the next refresh of the wins
};

// Sectors
/// Another one is in focus.
struct UpdateSectorEvent {
    Ref<SectorModel> Model;
};
struct TryUnlockSectorEvent {};
struct SectorUnlockedEvent {};

// Locations
/// Another one is in focus.
struct UpdateLocationEvent {
    Ref<LivingWorldLocationModel> Model;
};
struct PreLocationChangedEvent {
    Ref<LivingWorldLocationModel> PreviousLocationModel;
    Ref<LivingWorldLocationModel> NewLocationModel;
};
struct PostLocationChangedEvent {
    Ref<LivingWorldLocationModel> PreviousLocationModel;
    Ref<LivingWorldLocationModel> NewLocationModel;
};
struct LocationSelectorPressedEvent {};
struct EnterLocationSelectorEvent {};
struct LocationSelectorLocationPressedEvent {
    std::string NewLocationUid;
    std::string NewLocationCinematicIntroUid;  // empty when it has none
};

}  // namespace Havrel
