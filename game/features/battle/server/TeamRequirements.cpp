/*
 * Finds the roster characters that fit what a battle asked for. Requirements come from the event
 * mission named in the server's response, or from the battle's own restrictions if that yields
 * none. Each character requirement is then matched against the whole roster, and the matches are
 * merged into one list without duplicates.
 */
#include "game/features/battle/server/TeamRequirements.h"

#include "data/BattleRestriction.h"
#include "data/CharacterRequirement.h"
#include "data/MissionEventBattleEndResponse.h"
#include "data/database/DataExtensionMethods.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "models/events/ChallengeEventModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/events/EventsModel.h"
#include "models/requirements/SetupRequirementModels.h"
#include "models/roster/RosterModel.h"

namespace Havrel {

namespace {

std::vector<RequirementModel> RequirementsOfEventMission(const EventsModel& events,
                                                         const BattleEndResponse& response) {
    const auto* const ended = RecordCast<MissionEventBattleEndResponse>(&response);
    // Empty for a battle outside events, which sends the caller on to the battle's restrictions.
    if (!ended) return {};
    // Generic so that it takes the result of either lookup; a mission that isn't found gives an
    // empty list.
    const auto of = [](const auto& mission) {
        return mission ? mission->Requirements : std::vector<RequirementModel>();
    };
    // Every event type other than ChallengeEvent is looked up among the character events.
    return ended->EventType == MissionEventType::ChallengeEvent
               ? of(events.GetChallengeEventMission(ended->EventUid, ended->MissionIndex))
               : of(events.GetCharacterEventMission(ended->EventUid, ended->MissionIndex));
}

std::vector<RequirementModel> GetRequirementModels(const BattleModel& battle, const EventsModel& events,
                                                   const BattleEndResponse& response) {
    if (auto models = RequirementsOfEventMission(events, response); !models.empty()) return models;
    std::vector<std::shared_ptr<const BattleRestriction>> restrictions;
    for (const DataReference& reference : battle.Data->BattleRestrictions())
        restrictions.push_back(GetData<BattleRestriction>(reference, *battle.DatabaseService));
    return SetupRequirementModels(restrictions);
}

}  // namespace

CharacterList GetCharactersMeetingRequirements(const BattleModel& battle, RosterModel& roster,
                                               const EventsModel& events, const BattleEndResponse& response) {
    CharacterList everybody;
    for (const std::string& uid : roster.SortedCharacters())
        everybody.push_back(roster.GetCharacter(uid));

    // Tells two cases apart: unset means that no model asked for a kind of character, and
    // everybody is returned; set but empty means that one did and nobody fits, and the list stays
    // empty.
    std::optional<CharacterList> meeting;
    for (const RequirementModel& model : GetRequirementModels(battle, events, response)) {
        const auto* const requirement = RecordCast<CharacterRequirement>(model.Requirement.get());
        if (!requirement) continue;
        if (!meeting) meeting.emplace();
        for (const auto& character :
             GetCharactersMeetingAllSubRequirements(*requirement, everybody).Meeting) {
            // Meeting one requirement is enough. If the first is met by A and B and the second by
            // B and C, the result is A, B, C, in the order found.
            if (std::ranges::count(*meeting, character) == 0) meeting->push_back(character);
        }
    }
    return meeting.value_or(everybody);
}

}  // namespace Havrel
