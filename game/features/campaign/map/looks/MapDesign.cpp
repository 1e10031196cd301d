/*
 * Finds the design data behind an asset by searching the database's locations for a reference with
 * the asset's name. Each lookup asks the database again and walks the locations in order, so
 * nothing is cached here. The results are shared pointers, which keep the data alive for the
 * caller.
 */
#include "game/features/campaign/map/looks/MapDesign.h"

#include "data/AssetDataReference.h"
#include "data/CampaignNodeData.h"
#include "data/ChoiceNodeData.h"
#include "data/GameObjectDataRef.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldSectorData.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/database/IDatabaseService.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

auto Locations() { return RootServices::Get<IDatabaseService>()->GetAll<LivingWorldLocationData>(); }

// A reference that isn't set matches no name.
bool Names(const std::shared_ptr<const AssetDataReference>& reference, std::string_view assetName) {
    return reference && reference->AssetName == assetName;
}

}  // namespace

std::shared_ptr<const LivingWorldLocationData> MapDesign::LocationOfMap(std::string_view assetName) {
    for (const auto& location : Locations()) {
        // The first location that matches wins, even if several share a map.
        if (Names(location->MapDataRef, assetName)) return location;
    }
    return nullptr;
}

std::shared_ptr<const CampaignNodeData> MapDesign::ChapterOfLayout(std::string_view assetName) {
    for (const auto& location : Locations()) {
        for (const auto& chapter : OrEmpty(location->CampaignNodes)) {
            if (Names(chapter->MissionNodeLayoutPrefab, assetName)) return chapter;
        }
    }
    return nullptr;
}

std::vector<std::shared_ptr<const ChoiceNodeData>> MapDesign::ChoiceNodesOfSector(
    std::string_view assetName) {
    std::vector<std::shared_ptr<const ChoiceNodeData>> found;
    for (const auto& location : Locations()) {
        for (const auto& node : OrEmpty(location->ChoiceNodes)) {
            // A node without a sector index belongs to the first sector. An index that finds no
            // sector leaves the node out.
            const auto* const sector =
                OrEmpty(location->SectorDatas).FindObject(node->SectorIndex.value_or(0));
            // Goes on after a match, since a sector may hold several choice nodes.
            if (sector && Names(sector->SectorPrefab, assetName)) found.push_back(node);
        }
    }
    return found;
}

}  // namespace Havrel
