#include "stand-in/game/Requirements.h"

#include "data/CampaignNodeData.h"
#include "data/LevelRequirement.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldMission.h"
#include "data/LivingWorldNodeState.h"
#include "data/LivingWorldState.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionState.h"
#include "data/NodeRequirement.h"
#include "data/RequirementLink.h"
#include "data/TutorialRequirement.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/database/IDatabaseService.h"
#include "models/requirements/Compare.h"
#include "serialization/records/RecordCast.h"
#include "stand-in/game/Wallet.h"
#include "support/collections/Empty.h"

namespace StandIn {
namespace {

/// The uid of the design's mission, or empty.
std::string MissionAskedFor(const IDatabaseService& design, const NodeRequirement& requirement) {
    for (const auto& location : design.GetAll<LivingWorldLocationData>()) {
        for (const auto& node : OrEmpty(location->CampaignNodes)) {
            if (node->Uid != requirement.NodeUid) continue;
            const auto index = requirement.MissionIndex.value_or(static_cast<int>(node->Missions.size()) - 1);
            if (index >= 0 && index < std::ssize(node->Missions)) return node->Missions[index]->Data.Uid;
        }
    }
    return {};
}

bool IsNodeCompleted(Call& call, const NodeRequirement& requirement) {
    const std::string missionUid = MissionAskedFor(call.Design(), requirement);
    for (const auto& location : call.Own<LivingWorldState>().LocationStates) {
        for (const auto& node : location->CampaignNodesStates) {
            if (node->NodeUid != requirement.NodeUid) continue;
            for (const auto& mission : node->MissionStates) {
                const MissionState* const normal =
                    mission->StateByDifficulty.FindObject(MissionDifficulty::Normal);
                if (mission->MissionUid == missionUid) return normal && normal->IsCompleted;
            }
        }
    }
    return false;
}

bool IsTutorialCompleted(Call& call, const DataReference& tutorial) {
    return std::ranges::any_of(call.Own<TutorialState>().SectionStates, [&](const auto& section) {
        return section->TutorialUid == tutorial && (section->Status == TutorialActiveStatus::Done ||
                                                    section->Status == TutorialActiveStatus::Skipped);
    });
}

bool IsMet(Call& call, const Requirement* requirement) {
    if (const auto* level = RecordCast<LevelRequirement>(requirement))
        return Compare(PlayerLevel(call), level->Comparison, level->Level) != level->Inverse;
    if (const auto* node = RecordCast<NodeRequirement>(requirement))
        return IsNodeCompleted(call, *node) != node->Inverse;
    if (const auto* tutorial = RecordCast<TutorialRequirement>(requirement))
        return IsTutorialCompleted(call, tutorial->Tutorial) != tutorial->Inverse;
    return true;
}

}  // namespace

bool AreRequirementsMet(Call& call, std::span<const std::shared_ptr<const Requirement>> requirements) {
    bool areMet = true;
    for (const auto& requirement : requirements) {
        const bool isAlternative =
            requirement != requirements.front() && requirement->Link == RequirementLink::Or;
        areMet = isAlternative ? areMet || IsMet(call, requirement.get())
                               : areMet && IsMet(call, requirement.get());
    }
    return areMet;
}

}  // namespace StandIn
