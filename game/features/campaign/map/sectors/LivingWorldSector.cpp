/*
 * Runs one sector of the map: its ground and state clips, its landmarks and its path of missions.
 * Initialize supplies the model and the pools and has to come first. InitializePath loads the path
 * over several frames, and until it is done the mission methods do nothing or return null.
 * _currentState holds the state last shown, so that UpdateState can skip what is already on
 * screen. Changes of look end in PlaySectorState, which sets clip, ground and edge together.
 */
#include "game/features/campaign/map/sectors/LivingWorldSector.h"

#include <algorithm>
#include <fmt/format.h>

#include "client-kit/sound/HvSoundController.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/sounds/Sound.h"
#include "engine/math/Scalar.h"
#include "engine/math/Vector3.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Instantiate.h"
#include "engine/rendering/Shader.h"
#include "game/features/campaign/map/LivingWorldMapContainer.h"
#include "game/features/campaign/map/missions/MissionNode.h"
#include "game/features/campaign/map/missions/MissionPathLayout.h"
#include "game/features/campaign/map/nodes/LandmarkView.h"
#include "game/ui/widgets/theme/Theme.h"
#include "models/campaign/CameraTransform.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void LivingWorldSector::Initialize(Ref<SectorModel> model, Ref<LivingWorldMapContainer> pools) {
    Model = std::move(model);
    _pools = std::move(pools);
    const auto landmarks = GetGameObject()->GetComponentsInChildren<LandmarkView>(true);
    Landmarks.assign(landmarks.begin(), landmarks.end());
    // Name and number are filled in only for a released sector; otherwise the lock sign is left as
    // it is.
    if (Model->IsReleased()) {
        _sectorLockInfo->SetSectorName(Model->SectorName());
        _sectorLockInfo->SetSectorNumber(Model->GlobalSectorNumber());
    }
    UpdateVisuals();
}

// Clips stop while the map is hidden.
void LivingWorldSector::OnEnabled() {
    if (Model) UpdateVisuals();
}

// The reference is taken by value because the coroutine lives on after the call that starts it. It
// waits frame by frame for the load. An empty payload ends it without a message, and the sector
// then stays without a path.
Routine LivingWorldSector::InitializePath(GameObjectBundledRef pathLayout) {
    const auto load = pathLayout.Load();
    while (!load->IsDone())
        co_yield NextFrame;
    const Ref<GameObject> layout = load->Payload();
    if (!layout) co_return;
    if (_missionPathRoot) {
        _missionPathLayout =
            Instantiate(layout.Get(), _missionPathRoot.Get())->GetComponent<MissionPathLayout>();
    } else {
        HvLogger::LogHvError(fmt::format("The sector template '{}' has no mission root.", Name()));
    }
}

bool LivingWorldSector::HasMissionPathDefined() const {
    // Logged at every call that finds no layout. A check that should stay silent has to test
    // _missionPathLayout itself, as UpdateMissionScaleAndRotation does.
    if (!_missionPathLayout)
        HvLogger::LogHvError(fmt::format("No mission layout defined for sector {} - {}", Model->Index() + 1,
                                         Model->SectorName()));
    return static_cast<bool>(_missionPathLayout);
}

void LivingWorldSector::UpdateMissionNodes(const LivingWorldNodeModel& chapter, bool isLoading) const {
    if (HasMissionPathDefined()) _missionPathLayout->UpdateMissionNodes(chapter, isLoading, *_pools);
}

void LivingWorldSector::ZoomOnMissionPath(const LivingWorldNodeModel& chapter) const {
    UpdateMissionNodes(chapter, false);
    // A missing layout was already reported by the call above, so the plain test avoids a second
    // message.
    if (_missionPathLayout) _missionPathLayout->PlayPathAnimation();
}

void LivingWorldSector::HideMissionPath() const {
    if (HasMissionPathDefined()) _missionPathLayout->Dispose();
}

MissionNode* LivingWorldSector::GetMissionNode(const LivingWorldMissionModel& mission) const {
    return HasMissionPathDefined() ? _missionPathLayout->FindNode(mission) : nullptr;
}

void LivingWorldSector::UpdateMissionScaleAndRotation(const CameraTransform& camera) const {
    if (_missionPathLayout) _missionPathLayout->UpdateMissionScaleAndRotation(camera);
}

void LivingWorldSector::UpdateLandmarksScale(float scaleRatio) const {
    for (const auto& landmark : Landmarks)
        landmark->SetScale(scaleRatio);
    // The town centre makes room only in a sector that has a camera and a path and isn't locked;
    // elsewhere it keeps its full size.
    const bool isEntered = SectorCamera && _missionPathLayout && _currentState != SectorState::Locked;
    // It shrinks faster than the landmarks as the camera comes closer: full size at ratio 1, half
    // at 0.65 and 0 at 0.3.
    for (const auto& piece : _townCenter)
        piece->SetLocalScale(Vector3::One() * (isEntered ? InverseLerp(0.3f, 1.f, scaleRatio) : 1));
}

void LivingWorldSector::UpdateActiveEdgeColor(float ratio) const {
    // The edge is stronger up close: its alpha is 0.55 at ratio 0, 0.45 at 0.5 and 0.35 at 1. In
    // other states its tint isn't touched.
    if (Model->State() == SectorState::Active)
        _edge->Overrides.SetColor(ShaderProperty::Tint, Theme::Accent.WithAlpha(Lerp(0.55f, 0.35f, ratio)));
}

void LivingWorldSector::DisableLandmarks() const {
    for (const auto& landmark : Landmarks)
        landmark->DisableCollider();
}

void LivingWorldSector::EnableLandmarks() const {
    for (const auto& landmark : Landmarks)
        landmark->EnableCollider();
}

LandmarkView* LivingWorldSector::GetLandmarkBySpawnPointUid(std::string_view spawnPointUid) const {
    const auto found =
        std::ranges::find(Landmarks, spawnPointUid, [](const auto& landmark) { return landmark->Uid(); });
    // The first match wins, and an unknown uid gives null.
    return found == Landmarks.end() ? nullptr : found->Get();
}

void LivingWorldSector::UpdateState() {
    // Leaving an unchanged sector alone keeps its running clip from being started again.
    if (!Model || Model->State() == _currentState) return;
    // Both look locked.
    if (_currentState == SectorState::Locked && Model->IsUnlockable()) {
        // Noting the state is enough, since UpdateVisuals would only restart the "Locked" clip.
        _currentState = SectorState::Unlockable;
    } else {
        UpdateVisuals();
    }
}

void LivingWorldSector::UpdateVisuals() {
    _currentState = Model->State();
    if (_currentState == SectorState::Active) return PlaySectorState(_activeGroundMaterial, "Active");
    if (_currentState == SectorState::Inactive) return PlaySectorState(_inactiveGroundMaterial, "Inactive");
    // Takes in each remaining state, Unlockable among them.
    PlaySectorState(_lockedGroundMaterial, "Locked");
}

void LivingWorldSector::PlayUnlockTransition(Handler<> animationEnd) {
    // Set before the clip starts, so that UpdateState finds nothing to do once the model is active
    // too, and doesn't cut the transition off with the plain "Active" clip.
    _currentState = SectorState::Active;
    RootServices::Get<HvSoundController>()->Play(Sound::SectorUnlocked);
    PlaySectorState(_activeGroundMaterial, "ToActive", std::move(animationEnd));
    // Has to follow the Play call inside PlaySectorState, so that "Active" takes over when
    // "ToActive" has ended.
    _animationComponent->PlayQueued(_animationComponent->Find("Active"));
}

void LivingWorldSector::PlayInactiveTransition() {
    // As with the unlocking, this keeps UpdateState from replacing the transition once the model
    // says the same.
    _currentState = SectorState::Inactive;
    PlaySectorState(_inactiveGroundMaterial, "ToInactive");
}

void LivingWorldSector::PlaySectorState(const std::shared_ptr<Material>& material, std::string_view clip,
                                        Handler<> onEnded) const {
    _animationComponent->Play(clip, std::move(onEnded));
    // All pieces of land share the one material, so a change to it would show on each of them.
    for (const auto& renderer : _land)
        renderer->SetSharedMaterial(material);
    // Sets the edge as for ratio 1; a later call with the camera's ratio adjusts it.
    UpdateActiveEdgeColor(1);
}

}  // namespace Havrel
