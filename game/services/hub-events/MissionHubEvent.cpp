/*
 * Does the work that missions of challenges and character events have in common: counting stars as
 * seen, ticking requirements and filling the payload for a battle about to start. The missions and
 * star counts come from the derived kinds through MissionAt, StarsEarned and LastSeenStars.
 * Indexes are handed on to them without a check here.
 */
#include "game/services/hub-events/MissionHubEvent.h"

#include "core/errors/Errors.h"
#include "data/CharacterRequirement.h"
#include "data/Mission.h"
#include "data/MissionDifficulty.h"
#include "data/database/DataExtensionMethods.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/battle-definitions/TakeMissionDefaults.h"
#include "models/events/EventMissionModel.h"
#include "models/events/GetMissionCost.h"
#include "models/requirements/CharacterMatching.h"
#include "models/requirements/RequirementModel.h"
#include "models/requirements/RequirementService.h"
#include "models/roster/RosterModel.h"

namespace Havrel {

MissionHubEvent::Stars MissionHubEvent::SeeStars(int index) {
    const Stars stars{StarsEarned(index), LastSeenStars(index)};
    // The copy above keeps the old count. With 3 earned and 1 seen it returns 3 and 1 and stores
    // 3, so the next call gives 3 and 3. Zero earned leaves the stored count alone.
    if (stars.Earned > 0) LastSeenStars(index) = stars.Earned;
    return stars;
}

void MissionHubEvent::InitializeRequirements() const {
    // Gathered once, since each team requirement below is matched against the same recruited
    // characters.
    CharacterList recruited;
    for (const auto& [uid, character] : Root().GetBinding<RosterModel>()->CharacterModels()) {
        if (character->IsRecruited()) recruited.push_back(character);
    }

    const auto service = Root().GetBinding<RequirementService>();
    for (int index = 0; index < MissionCount(); ++index) {
        for (RequirementModel& model : MissionAt(index).Requirements) {
            model.IsMet = service->IsRequirementMet(model.Requirement.get());
            const auto* const team = RecordCast<CharacterRequirement>(model.Requirement.get());
            if (!team) continue;
            // Only a team requirement has its lines ticked one by one. A line without a
            // requirement of its own counts as unmet.
            for (SubRequirementModel& line : model.SubRequirements)
                line.IsMet = line.SubRequirement && IsSubRequirementMet(*line.SubRequirement, team->Count,
                                                                        team->IgnoreCount, recruited);
        }
    }
}

MissionEventPreBattlePayload MissionHubEvent::MakePreBattlePayload(int index, bool isFromLocator) const {
    const EventMissionModel& mission = MissionAt(index);
    const auto content = mission.GetContentForDifficulty(MissionDifficulty::Normal);
    // A mission without content for Normal fails here, before its battle and cost are read.
    ThrowIfNull(content, "content");

    MissionEventPreBattlePayload payload;
    payload.EventId = IsChallenge() ? Model().Id() : Model().TrackingId();
    payload.EventType = Data().EventType;
    payload.EventStartTime = Data().Actual.UtcBeginAt();
    payload.MissionUid = mission.MissionUid();
    payload.MissionName = mission.NameLoc();
    payload.MissionIndex = index;
    payload.BattleUid = content->BattleId.Uid;
    payload.Difficulty = MissionDifficulty::Normal;
    payload.FactionUid = PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral);
    payload.IsFromLocator = isFromLocator;

    TakeMissionDefaults(payload, *content);
    // Set after the defaults, so these two fields hold the event's own cost whatever the defaults
    // put there.
    const EntryCost cost = GetMissionCost(Data(), index, *content);
    payload.BattleCost = static_cast<int>(cost.Amount);
    payload.BattleCostResource = ToReference(cost.ResourceUid);
    if (IsChallenge()) payload.CostResourceSpriteOverride = "challengetoken";
    return payload;
}

}  // namespace Havrel
