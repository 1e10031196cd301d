/*
 * Decides whether the player meets requirements, by sending each kind to the model that knows the
 * answer, and recommends characters for them. Lists are folded into one result by
 * AreRequirementsMet, which applies links and inverses; IsRequirementMet looks at one requirement
 * and applies neither. Requirements from live content are converted to records first and then take
 * the same path. Characters are matched either against a list that the caller passes or, without
 * one, against the recruited part of the roster.
 */
#include "models/requirements/RequirementService.h"

#include <algorithm>
#include <fmt/format.h>
#include <string>
#include <tuple>
#include <utility>

#include "core/errors/TypeName.h"
#include "data/CharacterEventRequirement.h"
#include "data/CharacterRequirement.h"
#include "data/CharacterSubRequirement.h"
#include "data/EventData.h"
#include "data/EventsState.h"
#include "data/LevelRequirement.h"
#include "data/LocationRequirement.h"
#include "data/MilestoneRequirement.h"
#include "data/MissionDifficulty.h"
#include "data/NodeRequirement.h"
#include "data/RecruitBattlePassRequirement.h"
#include "data/Requirement.h"
#include "data/RequirementLink.h"
#include "data/SpecificBattleItemRequirement.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/TutorialRequirement.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/events/EventsModel.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/requirements/Compare.h"
#include "models/requirements/LiveRequirements.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/BattleItemModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/TutorialModel.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"
#include "support/collections/OrderedDictionary.h"
#include "support/text/LetterCase.h"

namespace Havrel {

RequirementService::RequirementService(Ref<const EventsModel> events, Ref<const ResourceModel> resources,
                                       Ref<const RosterModel> roster, Ref<const TutorialModel> tutorial,
                                       Ref<const ArmoryModel> armory, Ref<const LivingWorldModel> world,
                                       Ref<const PlayerStateService> playerState,
                                       Ref<const PlayerInfoModel> player,
                                       Ref<const IDatabaseService> database)
    : _events(std::move(events)),
      _resources(std::move(resources)),
      _roster(std::move(roster)),
      _tutorial(std::move(tutorial)),
      _armory(std::move(armory)),
      _world(std::move(world)),
      _playerState(std::move(playerState)),
      _player(std::move(player)),
      _database(std::move(database)) {}

bool RequirementService::AreRequirementsMet(Requirements requirements, const CharacterList* charactersToCheck,
                                            bool isCheckingTeam) const {
    bool areMet = true;
    // There is no early exit, because a later alternative can still turn the result: true, "and"
    // false, "or" true comes out as true.
    for (bool isFirst = true; const auto& requirement : requirements) {
        if (!requirement)
            HvLogger::LogError("A list of requirements holds one of a kind that can't be checked.");
        // A null entry counts as unmet here, although IsRequirementMet answers true for null. The
        // comparison with Inverse flips the answer when that is set.
        const bool isMet = requirement && IsRequirementMet(requirement.get(), charactersToCheck,
                                                           isCheckingTeam) != requirement->Inverse;
        // The first entry is never an alternative, since areMet starts as true and an "or" would
        // then always succeed. The exchange comes first so that the flag is cleared for a null
        // entry too.
        const bool isAlternative =
            !std::exchange(isFirst, false) && requirement && requirement->Link == RequirementLink::Or;
        areMet = isAlternative ? areMet || isMet : areMet && isMet;
    }
    return areMet;
}

bool RequirementService::AreRequirementsMet(std::span<const RequirementObject> requirements,
                                            const CharacterList* charactersToCheck,
                                            bool isCheckingTeam) const {
    // The converted records are a temporary that lives until the check has returned.
    return AreRequirementsMet(ToRequirements(requirements), charactersToCheck, isCheckingTeam);
}

bool RequirementService::IsRequirementMet(const RequirementObject& requirement) const {
    return IsRequirementMet(ToCheckedRequirement(requirement).get());
}

// Nothing to require counts as met. The characters to check matter just for the two kinds about
// characters; the other kinds look at the player's overall state.
bool RequirementService::IsRequirementMet(const Requirement* requirement,
                                          const CharacterList* charactersToCheck, bool isCheckingTeam) const {
    if (!requirement) return true;
    if (const auto* level = RecordCast<LevelRequirement>(requirement))
        return Compare(_player->CachedPlayerLevel(), level->Comparison, level->Level);
    if (const auto* milestone = RecordCast<MilestoneRequirement>(requirement))
        return Compare(_resources->GetResourceAmount(milestone->Resource.Uid), milestone->Comparison,
                       milestone->Amount);
    if (const auto* specific = RecordCast<SpecificCharacterRequirement>(requirement))
        return IsRecruited(specific->CharacterData.Uid, charactersToCheck);
    if (const auto* characters = RecordCast<CharacterRequirement>(requirement))
        return IsCharacterRequirementMet(*characters, charactersToCheck, isCheckingTeam);
    if (const auto* node = RecordCast<NodeRequirement>(requirement)) return IsNodeCompleted(*node);
    if (const auto* event = RecordCast<CharacterEventRequirement>(requirement))
        return IsEventCompleted(*event);
    if (const auto* tutorial = RecordCast<TutorialRequirement>(requirement))
        return _tutorial->IsTutorialCompleted(tutorial->Tutorial.Uid);
    if (const auto* location = RecordCast<LocationRequirement>(requirement))
        return _world->IsLocationUnlocked(location->LivingWorldLocation.Uid);
    if (const auto* wanted = RecordCast<SpecificBattleItemRequirement>(requirement)) {
        const auto item = _armory->GetBattleItem(wanted->BattleItem.Uid);
        // An item that is known but has run out doesn't count.
        return item && item->AmountOwned() > 0;
    }
    if (Is<RecruitBattlePassRequirement>(*requirement)) {
        const auto events = _playerState->Get<EventsState>();
        // Without a state of events the pass counts as not completed.
        return events && events->HasCompletedTrialBattlePass;
    }
    HvLogger::LogError(fmt::format("Unsupported requirement type ${}.", TypeName(typeid(*requirement))));
    return false;
}

bool RequirementService::IsCharacterRequirementMet(const CharacterRequirement& requirement,
                                                   const CharacterList* charactersToCheck,
                                                   bool isCheckingTeam) const {
    const CharacterList characters = charactersToCheck ? *charactersToCheck : RosterCharacters(true);
    const auto meeting = std::ssize(GetCharactersMeetingAllSubRequirements(requirement, characters).Meeting);
    // For a team whose count is ignored, every member has to meet the conditions: 4 of 5 fail,
    // while an empty team passes with 0 of 0. In all other cases Count is the minimum, so 4 meet a
    // count of 3.
    return isCheckingTeam && requirement.IgnoreCount ? meeting == std::ssize(characters)
                                                     : meeting >= requirement.Count;
}

CharacterList RequirementService::RosterCharacters(bool onlyRecruited) const {
    CharacterList characters;
    for (const auto& [uid, character] : _roster->CharacterModels()) {
        if (!onlyRecruited || character->IsRecruited()) characters.push_back(character);
    }
    return characters;
}

// Being in the given list isn't enough, the character must also be recruited. Null entries of the
// list are passed over, and a character that the roster doesn't know gives false.
bool RequirementService::IsRecruited(std::string_view uid, const CharacterList* charactersToCheck) const {
    const auto isTheOne = [&](const auto& character) {
        return character && character->Uid() == uid && character->IsRecruited();
    };
    return charactersToCheck ? std::ranges::any_of(*charactersToCheck, isTheOne)
                             : isTheOne(_roster->CharacterModels().FindObject(uid));
}

bool RequirementService::IsNodeCompleted(const NodeRequirement& requirement) const {
    const auto* node = _world->GetNode(requirement.NodeUid);
    if (!node) return false;
    // Without an index the node as a whole has to be completed.
    if (!requirement.MissionIndex) return node->IsCompleted(MissionDifficulty::Normal);
    const int index = *requirement.MissionIndex;
    // Indexes start at 0, so a node with five missions takes 0 to 4, and others give false instead
    // of reading past the end.
    return index >= 0 && index < std::ssize(node->Missions()) &&
           node->Missions()[index]->IsCompleted(MissionDifficulty::Normal);
}

bool RequirementService::IsEventCompleted(const CharacterEventRequirement& requirement) const {
    const auto record = GetData<EventData>(requirement.EventData, *_database);
    if (!record) return false;
    const auto& events = _events->CharacterEvents;
    const auto found = std::ranges::find_if(events, [&](const auto& event) {
        // The requirement refers to a record of the database, while the player's events go by id,
        // so the record's friendly name links the two, regardless of case.
        return EqualsIgnoreCase(event->Id(), OrEmpty(record->FriendlyName));
    });
    // A replayable event never counts as completed here.
    if (found == events.end() || (*found)->Data().IsReplayable) return false;

    const auto& missions = (*found)->Missions();
    const int index = requirement.MissionIndex.value_or(-1);
    // Unlike with nodes, an index that is missing or out of range falls back to the completion of
    // the whole event.
    if (index >= 0 && index < std::ssize(missions)) return missions[index]->IsCompleted();
    return (*found)->IsCompleted(MissionDifficulty::Normal);
}

// Gathers one entry per character over all requirements, then sorts them. Links and inverses of
// the requirements themselves play no part.
std::vector<CharacterRecommendation> RequirementService::GetRecommendationsForRequirement(
    Requirements requirements) const {
    // Characters that aren't recruited are included, since they may be recommended as well.
    const CharacterList roster = RosterCharacters(false);
    OrderedDictionary<std::string, CharacterRecommendation> byUid;
    for (const auto& requirement : requirements) {
        if (const auto* specific = RecordCast<SpecificCharacterRequirement>(requirement.get())) {
            const std::string& uid = specific->CharacterData.Uid;
            // TryAdd leaves an entry from an earlier requirement as it is, so a character already
            // found to meet one doesn't lose that mark.
            if (const auto* character = _roster->CharacterModels().Find(uid))
                byUid.TryAdd(uid, {*character, true, false});
        } else if (const auto* characters = RecordCast<CharacterRequirement>(requirement.get())) {
            const auto isNamed = [&](const RosterCharacterModel& character) {
                // Looks at the characters named by the outer conditions, including that of a
                // group, but not at those named inside a group.
                return std::ranges::any_of(characters->SubRequirements, [&](const auto& condition) {
                    return UidOf(condition->Character) == character.Uid();
                });
            };
            const auto matches = GetCharactersMeetingAllSubRequirements(*characters, roster);
            for (const auto& character : matches.Candidates)
                byUid.TryAdd(character->Uid(), {character, isNamed(*character), false});
            // This has to follow the candidates, because a character may be in both lists: it is
            // first added as not meeting, then Set overwrites that with true.
            for (const auto& character : matches.Meeting)
                byUid.Set(character->Uid(), {character, isNamed(*character), true});
        }
    }

    std::vector<CharacterRecommendation> recommendations;
    for (const auto& [uid, recommendation] : byUid)
        recommendations.push_back(recommendation);
    std::ranges::stable_sort(recommendations, {}, [](const auto& each) {
        // False sorts before true, so recruited characters come first, then those that aren't
        // named, then those that don't meet the conditions yet. A recruited, unnamed one that
        // falls short (0, 0, 0) precedes one that meets them (0, 0, 1), and both precede any that
        // isn't recruited (1, 0, 0).
        return std::tuple(!each.Character->IsRecruited(), each.IsNamed, each.Meets);
    });
    return recommendations;
}

}  // namespace Havrel
