/*
 * Decides whether the caller meets a list of requirements, by checking each against their own
 * state and joining the answers from left to right. An empty list is met.
 */
#include "stand-in/game/Requirements.h"

#include "data/LevelRequirement.h"
#include "data/NodeRequirement.h"
#include "data/RequirementLink.h"
#include "data/TutorialRequirement.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "models/requirements/Compare.h"
#include "serialization/records/RecordCast.h"
#include "stand-in/campaign/Progress.h"
#include "stand-in/game/Wallet.h"

namespace StandIn {
namespace {

bool IsTutorialCompleted(Call& call, const DataReference& tutorial) {
    return std::ranges::any_of(call.Own<TutorialState>().SectionStates, [&](const auto& section) {
        // A skipped tutorial counts like a finished one.
        return section->TutorialUid == tutorial && (section->Status == TutorialActiveStatus::Done ||
                                                    section->Status == TutorialActiveStatus::Skipped);
    });
}

bool IsMet(Call& call, const Requirement* requirement) {
    // Comparing with Inverse flips the answer when that is set: a level that fits gives true !=
    // true, so the requirement isn't met.
    if (const auto* level = RecordCast<LevelRequirement>(requirement))
        return Compare(PlayerLevel(call), level->Comparison, level->Level) != level->Inverse;
    if (const auto* node = RecordCast<NodeRequirement>(requirement))
        return HasCompleted(call, node->NodeUid, node->MissionIndex) != node->Inverse;
    if (const auto* tutorial = RecordCast<TutorialRequirement>(requirement))
        return IsTutorialCompleted(call, tutorial->Tutorial) != tutorial->Inverse;
    return true;
}

}  // namespace

bool AreRequirementsMet(Call& call, std::span<const std::shared_ptr<const Requirement>> requirements) {
    bool areMet = true;
    for (const auto& requirement : requirements) {
        // The first one's link is ignored. As areMet begins as true, an Or there would pass
        // without a check.
        const bool isAlternative =
            requirement != requirements.front() && requirement->Link == RequirementLink::Or;
        // And doesn't bind tighter than Or: A, or B, and C reads as (A or B) and C, so a C that
        // fails decides it.
        areMet = isAlternative ? areMet || IsMet(call, requirement.get())
                               : areMet && IsMet(call, requirement.get());
    }
    return areMet;
}

}  // namespace StandIn
