/*
 * Builds map, mission path and container assets on request, from recipes registered by kind in the
 * catalog. A recipe's name leads through MapDesign to the location or chapter that refers to it,
 * and positions are then computed from the order of its sectors or missions. If nothing refers to
 * the name, the asset is still made, but without sectors or spawn points.
 */
#include "game/features/campaign/map/looks/MapAssets.h"

#include <ranges>
#include <span>

#include "data/CampaignNodeData.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldMission.h"
#include "data/LivingWorldSectorData.h"
#include "data/NodeRequirement.h"
#include "engine/bundles/Asset.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/bundles/AssetRecipe.h"
#include "engine/math/Vector3.h"
#include "game/features/campaign/map/LivingWorldMapContainer.h"
#include "game/features/campaign/map/MapScene.h"
#include "game/features/campaign/map/camera/CameraRig.h"
#include "game/features/campaign/map/looks/MapDesign.h"
#include "game/features/campaign/map/looks/SectorLook.h"
#include "game/features/campaign/map/missions/MissionPathLayout.h"
#include "game/features/campaign/map/nodes/SpawnPoints.h"
#include "game/ui/widgets/builder/Prop.h"
#include "models/campaign/LivingWorldMapAsset.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

/// Islands in a row that winds away from the camera.
Asset MakeMap(const AssetRecipe& recipe) {
    constexpr Vector3 Step{2.6f, 0, 16.5f};
    const auto map = std::make_shared<LivingWorldMapAsset>();
    if (const auto location = MapDesign::LocationOfMap(recipe.Name())) {
        const auto& sectors = OrEmpty(location->SectorDatas);
        // Ends at the first index without a sector. The islands come to lie at X -2.6, 2.6, -2.6
        // and Z 0, 16.5, 33.
        for (int index = 0; const auto* const sector = sectors.FindObject(index); ++index)
            map->Sectors.push_back(
                {sector->SectorPrefab,
                 {index % 2 == 0 ? -Step.X : Step.X, 0, Step.Z * static_cast<float>(index)}});
    }
    // Without sectors, the camera starts by looking at the origin.
    const Vector3 first = map->Sectors.empty() ? Vector3() : map->Sectors.front().Position;
    map->CameraStartPosition = CameraRig::GetPositionToLookAtPoint(first, MapScene::CameraHeight);
    return map;
}

/// Beside the main mission that opens it, on the other side of the island.
Vector3 PlaceOfSideMission(const LivingWorldMission& mission, std::span<const Vector3> mainPlaces) {
    for (const auto& requirement : OrEmpty(mission.Requirements)) {
        const auto* const after = RecordCast<NodeRequirement>(requirement.get());
        // A missing index becomes -1 and, being unsigned, a huge number, so the range check below
        // rejects it too.
        const auto index = static_cast<std::size_t>(after ? after->MissionIndex.value_or(-1) : -1);
        if (index < mainPlaces.size())
            return {mainPlaces[index].X < 0 ? 3.3f : -3.3f, 0, mainPlaces[index].Z + 0.1f};
    }
    // No requirement names a main mission on this path, so it gets a fixed place near the front.
    return {3.6f, 0, -3};
}

/// How far to the right each stop of a path is, as in "x=-1,0,1.5". Where that ends, the path goes on in a
/// zigzag.
std::vector<float> PlacesAcross(const AssetRecipe& recipe, std::size_t count) {
    std::vector<float> places;
    for (const auto place : recipe.Option("x").value_or("") | std::views::split(','))
        places.push_back(TryParse<float>(std::string_view(place.begin(), place.end())).value_or(0));
    // Each added stop lies on the other side of the one before, 1.9 out, or 1 at either end of the
    // path. With "x=-1,0,1.5" and five stops, -1.9 and 1 follow. A list longer than count is
    // returned whole.
    while (places.size() < count) {
        const bool isAtAnEnd = places.empty() || places.size() + 1 == count;
        places.push_back((places.empty() || places.back() > 0 ? -1 : 1) * (isAtAnEnd ? 1 : 1.9f));
    }
    return places;
}

/// From the near shore to the far one.
Asset MakeMissionPath(const AssetRecipe& recipe) {
    const Prop root = Prop::Template(std::string(recipe.Name()));
    auto* const layout = root.Get<MissionPathLayout>();
    const auto add = [&](const LivingWorldMission& mission, Vector3 place) {
        auto* const point = root.Child("SpawnPoint", place).Get<MissionSpawnPoint>();
        layout->MissionSpawnPoints.emplace_back(point);
        point->Uid = OrEmpty(mission.SpawnPointUid);
        // Counted after the point is added, so numbers start at 1. Side missions are added last
        // and continue after the main ones.
        point->MissionNumber = static_cast<int>(layout->MissionSpawnPoints.size());
    };
    const auto chapter = MapDesign::ChapterOfLayout(recipe.Name());
    if (!chapter) return layout;

    std::vector<Vector3> places;
    const std::vector<float> across = PlacesAcross(recipe, chapter->Missions.size());
    // Taken as at least 2 missions, so a single one doesn't divide by zero and stands at the near
    // shore. Three get Z -4.4, 0.2 and 4.8.
    const auto last = static_cast<float>(std::max<std::size_t>(chapter->Missions.size(), 2) - 1);
    for (const auto& mission : chapter->Missions) {
        const float share = static_cast<float>(places.size()) / last;
        add(*mission, places.emplace_back(Vector3{across[places.size()], 0, Lerp(-4.4f, 4.8f, share)}));
    }
    // Needs the finished list of main places, since a requirement may point to any of them.
    for (const auto& mission : chapter->SideMissions)
        add(*mission, PlaceOfSideMission(*mission, places));
    return layout;
}

}  // namespace

// Hands over functions only. MakeMap and MakeMissionPath query the database when they run, so it
// has to be available by then.
void RegisterMapAssets() {
    AssetCatalog::Add(LivingWorldBundleName, MapContainerPrefabName,
                      [](const AssetRecipe&) -> Asset { return LivingWorldMapContainer::Make(); });
    AssetCatalog::AddKind("Map", MakeMap);
    AssetCatalog::AddKind("Sector", SectorLook::Make);
    AssetCatalog::AddKind("MissionPath", MakeMissionPath);
}

}  // namespace Havrel
