#include "game/features/pre-battle/selection/AvailableCharacters.h"

#include <algorithm>
#include <unordered_set>

#include "data/CharacterRequirement.h"
#include "models/requirements/CharacterMatching.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/teams/AbstractTeamSelectionModel.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

namespace {

/// Those who meet any of the requirements that narrow the choice, each at the place of its first match.
CharacterList Candidates(const AbstractTeamSelectionModel& model, bool skipsSatisfied) {
    RosterModel& roster = *model.RosterModel();
    roster.SortCharacters();
    CharacterList everybody;
    for (const std::string& uid : roster.SortedCharacters())
        everybody.push_back(roster.GetCharacter(uid));

    CharacterList matches;
    std::unordered_set<const RosterCharacterModel*> seen;
    bool isNarrowed = false;
    for (const RequirementModel& each : model.RequirementModels) {
        const auto* const requirement = RecordCast<CharacterRequirement>(each.Requirement.get());
        if (!requirement || (skipsSatisfied && each.IsMet && !requirement->IgnoreCount)) continue;
        isNarrowed = true;
        for (auto& character : GetCharactersMeetingAllSubRequirements(*requirement, everybody).Meeting) {
            if (seen.insert(character.get()).second) matches.push_back(std::move(character));
        }
    }
    return isNarrowed ? matches : everybody;
}

void Distribute(AbstractTeamSelectionModel& model, const CharacterList& candidates) {
    model.RequirementsMetCharacters.clear();
    model.RequirementsNotMetCharacters.clear();
    for (const auto& character : candidates) {
        auto& list =
            character->IsRecruited() ? model.RequirementsMetCharacters : model.RequirementsNotMetCharacters;
        list.push_back({character});
    }
}

}  // namespace

void ListAvailableCharacters(AbstractTeamSelectionModel& model) {
    Distribute(model, Candidates(model, false));
}

void ListAvailableCharactersAgainst(AbstractTeamSelectionModel& model,
                                    std::span<const std::string> enemyUids) {
    CharacterList candidates = Candidates(model, true);
    const auto& order = CharacterSort::GetCharacterSorting(model.RosterModel()->SortingStrategy);
    std::ranges::stable_sort(candidates,
                             [&](const auto& left, const auto& right) { return order(*left, *right); });

    const std::vector<DataReference> enemies(enemyUids.begin(), enemyUids.end());
    std::ranges::stable_partition(candidates, [&](const auto& character) {
        return std::ranges::any_of(enemies,
                                   [&](const auto& enemy) { return character->Data()->IsNemesisOf(enemy); });
    });
    Distribute(model, candidates);
}

}  // namespace Havrel
