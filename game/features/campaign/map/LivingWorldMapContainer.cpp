/*
 * Builds the scene objects of the map from a template, wires them into the container, and later
 * shows, hides or unloads them together. Make also creates the prefabs that the pools copy, so it
 * has to run before a node, line or path is taken. The sea is attached to the main camera and gets
 * its picture from a small table of locations.
 */
#include "game/features/campaign/map/LivingWorldMapContainer.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/math/Color.h"
#include "engine/objects/Object.h"
#include "game/features/campaign/map/MapScene.h"
#include "game/ui/widgets/builder/Prop.h"
#include "models/campaign/LivingWorldMissionModel.h"

namespace Havrel {
namespace {

// The first entry is also the picture that the sea starts with in Make. A location without an
// entry keeps the previous picture and logs a warning.
constexpr std::pair<PseudoEnums::Location, std::string_view> Seas[] = {
    {PseudoEnums::Location::Verrowick, "panel fill=#3A3F9E,#2467B8,#1B78BE,#14509A radius=0"},
    {PseudoEnums::Location::Aldrevant, "panel fill=#9E4A5E,#D9855A,#E3A565,#B8703F radius=0"}};

}  // namespace

GameObject* LivingWorldMapContainer::Make() {
    const Prop root = Prop::Template("MapContainer");
    auto& map = *root.Get<LivingWorldMapContainer>();
    // Must come first, as the sea below is hung on the main camera.
    map._cameraService = CameraService::Make(root.Child("Cameras"));
    map._locationRoot = root.Child("Location").Get<Transform>();
    map._nodePool = root.Child("Pools").Get<Transform>();

    // It has no marks of its own, so it can go with the camera and never end.
    const Prop sea = Prop(map._cameraService->MainCamera().GetGameObject())
                         .Picture("Sea", Seas[0].second, {400, 76}, Color::White(), MapScene::Sea);
    map._holoplane = sea.At({0, 0, 100}).Get<SpriteRenderer>();

    const Prop prefabs = root.Child("Templates").Hidden();
    map._campaignNodes.Prefab = CampaignNode::Make(prefabs.Child("Chapter"));
    map._choiceNodes.Prefab = ChoiceNode::Make(prefabs.Child("Choice"));
    // Fills the array in the order of the enum: pool 0 gets type 0, pool 4 gets type 4.
    // GetCorrectMissionPool relies on this when it uses the type as an index.
    for (int type = 0; auto& pool : map._missionNodes)
        pool.Prefab = MissionNode::Make(prefabs.Child("Mission"), static_cast<MissionNodeType>(type++));
    map._missionLines.Prefab = MissionLine::Make(prefabs.Child("MissionLine"));
    map._campaignNodePaths.Prefab = CampaignNodePath::Make(prefabs.Child("Path"));
    return root;
}

void LivingWorldMapContainer::SetShown(bool isShown) const {
    Activate(_locationRoot, isShown);
    Activate(_nodePool, isShown);
    // The sea belongs to the camera's object and not to the two roots above, so it has to be
    // switched by itself.
    _holoplane->SetEnabled(isShown);
}

void LivingWorldMapContainer::Unload() const {
    _cameraService->Dispose();
    // Switched off first, so the map is gone from view whenever the destruction takes effect.
    GetGameObject()->SetActive(false);
    Destroy(GetGameObject());
}

void LivingWorldMapContainer::SetHoloplane(PseudoEnums::Location location) const {
    const auto* const sea = std::ranges::find(Seas, location, [](const auto& entry) { return entry.first; });
    if (sea != std::end(Seas)) return _holoplane->SetSprite(SharedSprite(sea->second));
    HvLogger::LogHvWarning(
        fmt::format("LivingWorldMapContainer - Could not set the holoplane material for {}",
                    PseudoEnumConverter::GetName(location)));
}

void LivingWorldMapContainer::PoolMissionNode(MissionNode& node) {
    // The pool is found from the mission's type again, so that type must still be the one the node
    // was taken with, or the node lands among those of another look.
    GetCorrectMissionPool(node.MissionModel->Mission()->MissionType).Pool(node, *_nodePool);
}

NodePool<MissionNode>& LivingWorldMapContainer::GetCorrectMissionPool(std::optional<MissionNodeType> type) {
    // A type that this client doesn't know looks like any other mission.
    const auto index = static_cast<std::size_t>(type.value_or(MissionNodeType::Default));
    // With five pools, a type of 7 falls back to pool 0. A negative value becomes huge in the cast
    // above and ends there too.
    return _missionNodes[index < _missionNodes.size() ? index : 0];
}

}  // namespace Havrel
