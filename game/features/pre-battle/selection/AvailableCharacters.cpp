/*
 * Turns the requirements of a battle into lists of roster characters. Candidates sorts the roster
 * and gathers those who fit, with a predicate from each caller that says which requirements may
 * narrow the choice. The two listing functions pass the result to Distribute, which refills the
 * model's lists, while RecommendTeam returns a ranking of its own and leaves those lists alone.
 */
#include "game/features/pre-battle/selection/AvailableCharacters.h"

#include <algorithm>
#include <functional>
#include <ranges>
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
CharacterList Candidates(const AbstractTeamSelectionModel& model, const auto& narrows) {
    // The model is const, but its roster is shared and gets sorted in place, so even a
    // recommendation reorders it.
    RosterModel& roster = *model.RosterModel();
    roster.SortCharacters();
    CharacterList everybody;
    for (const std::string& uid : roster.SortedCharacters())
        everybody.push_back(roster.GetCharacter(uid));

    CharacterList matches;
    std::unordered_set<const RosterCharacterModel*> seen;
    // Tells two cases apart that both end without matches: if no requirement narrows, everybody is
    // returned, but if one does and nobody meets it, the list stays empty.
    bool isNarrowed = false;
    for (const RequirementModel& each : model.RequirementModels) {
        const auto* const requirement = RecordCast<CharacterRequirement>(each.Requirement.get());
        if (!requirement || !narrows(each, *requirement)) continue;
        isNarrowed = true;
        for (auto& character : GetCharactersMeetingAllSubRequirements(*requirement, everybody).Meeting) {
            // Whoever meets several requirements is kept once: if the first lets in A and B and
            // the second B and C, the result is A, B, C.
            if (seen.insert(character.get()).second) matches.push_back(std::move(character));
        }
    }
    return isNarrowed ? matches : everybody;
}

void Distribute(AbstractTeamSelectionModel& model, const CharacterList& candidates) {
    model.RequirementsMetCharacters.clear();
    model.RequirementsNotMetCharacters.clear();
    // The order of the candidates carries over into both lists, so callers must have sorted them
    // before.
    for (const auto& character : candidates) {
        auto& list =
            character->IsRecruited() ? model.RequirementsMetCharacters : model.RequirementsNotMetCharacters;
        list.push_back({character});
    }
}

}  // namespace

void ListAvailableCharacters(AbstractTeamSelectionModel& model) {
    Distribute(model, Candidates(model, [](const auto&, const auto&) { return true; }));
}

void ListAvailableCharactersAgainst(AbstractTeamSelectionModel& model,
                                    std::span<const std::string> enemyUids) {
    CharacterList candidates = Candidates(model, [](const auto& each, const auto& requirement) {
        return !each.IsMet || requirement.IgnoreCount;
    });
    const auto& order = CharacterSort::GetCharacterSorting(model.RosterModel()->SortingStrategy);
    // Candidates come grouped by requirement, so the roster's order has to be restored across the
    // groups.
    std::ranges::stable_sort(candidates,
                             [&](const auto& left, const auto& right) { return order(*left, *right); });

    const std::vector<DataReference> enemies(enemyUids.begin(), enemyUids.end());
    // This must follow the sort: being stable, it moves the nemeses to the front and keeps the
    // sorted order within both groups.
    std::ranges::stable_partition(candidates, [&](const auto& character) {
        return std::ranges::any_of(enemies,
                                   [&](const auto& enemy) { return character->Data()->IsNemesisOf(enemy); });
    });
    Distribute(model, candidates);
}

CharacterList RecommendTeam(const AbstractTeamSelectionModel& model) {
    // Only requirements that ignore the count shut anybody out here. Those that count merely move
    // people forward below.
    CharacterList ranked =
        Candidates(model, [](const auto&, const auto& requirement) { return requirement.IgnoreCount; });
    std::erase_if(ranked, [&](const auto& character) {
        return !character->IsRecruited() || model.GetIndexForCharacter(character->Uid()).IsGuest;
    });
    std::ranges::stable_sort(ranked, std::greater(),
                             [](const auto& character) { return character->GetPowerRating(); });

    // They count, too.
    CharacterList guests;
    for (const auto& [character, isGuest] : model.CurrentTeamCharacters()) {
        if (isGuest) guests.push_back(character);
    }
    for (const RequirementModel& each : model.RequirementModels) {
        const auto* const requirement = RecordCast<CharacterRequirement>(each.Requirement.get());
        if (!requirement || requirement->IgnoreCount) continue;
        // Guests who meet the requirement lower what is still needed: a count of 3 with one such
        // guest leaves 2 to move forward. A count of 1 with two guests gives -1, which is raised
        // to 0 before the take.
        const auto missing = requirement->Count -
                             std::ssize(GetCharactersMeetingAllSubRequirements(*requirement, guests).Meeting);
        // A list of its own, because the partition below reorders ranked while its predicate is
        // still reading the wanted ones.
        const auto meeting = GetCharactersMeetingAllSubRequirements(*requirement, ranked).Meeting;
        const auto wanted = meeting | std::views::take(std::max<std::ptrdiff_t>(missing, 0));
        // Each later requirement goes ahead of the earlier ones. From A, B, C, D, a first that
        // wants C gives C, A, B, D, and a second that wants D gives D, C, A, B.
        std::ranges::stable_partition(
            ranked, [&](const auto& character) { return std::ranges::count(wanted, character) > 0; });
    }
    return ranked;
}

}  // namespace Havrel
