/*
 * Flattens the campaign into one list of missions in playing order. It walks the configured
 * locations and their nodes, and for each node adds the main missions, then the side missions,
 * then those of the choices in the same sector.
 */
#include "stand-in/balance/Campaign.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/CampaignNodeData.h"
#include "data/ChoiceNodeData.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldMission.h"
#include "data/MissionData.h"
#include "data/database/DataExtensionMethods.h"
#include "support/collections/Empty.h"

namespace StandIn {

std::vector<CampaignMission> CampaignMissions(const IDatabaseService& design) {
    std::vector<CampaignMission> missions;
    int chapter = 0;
    for (const DataReference& reference : design.GetConfig<LivingWorldConfig>()->OrderedCampaignLocations) {
        const auto location = GetNeededData<LivingWorldLocationData>(reference, design);
        for (const auto& node : OrEmpty(location->CampaignNodes)) {
            // Counts nodes, not locations: if the first location has three nodes, the second
            // starts with chapter 4.
            ++chapter;
            const auto add = [&](const LivingWorldMission& mission, const std::string& number,
                                 bool isOnTheRoad) {
                const auto data = GetNeededData<MissionData>(mission.Data, design);
                // A mission that turns up again keeps its first place and number.
                if (std::ranges::count(missions, mission.Data.Uid, &CampaignMission::MissionUid) > 0) return;
                missions.push_back({reference.Uid, *node->Uid, mission.Data.Uid, MissionDifficulty::Normal,
                                    data->ContentByDifficulty[MissionDifficulty::Normal], number,
                                    isOnTheRoad});
            };
            int number = 0;
            // The number goes up even when `add` drops a repeated mission, so a chapter can go
            // from "2-1" to "2-3".
            for (const auto& mission : node->Missions)
                add(*mission, fmt::format("{}-{}", chapter, ++number), true);
            for (const auto& mission : node->SideMissions)
                add(*mission, fmt::format("{}+", chapter), false);
            for (const auto& choice : OrEmpty(location->ChoiceNodes)) {
                // Choices belong to the location, and the sector index ties them to a node.
                if (choice->SectorIndex != node->SectorIndex) continue;
                // This `missions` hides the result list in the loops, but `add` has captured the
                // outer one and still appends there. The factions' missions share one number, such
                // as "2?".
                for (const auto& [faction, missions] : choice->MissionsByFaction)
                    for (const auto& mission : *missions)
                        add(*mission, fmt::format("{}?", chapter), false);
            }
        }
    }
    return missions;
}

}  // namespace StandIn
