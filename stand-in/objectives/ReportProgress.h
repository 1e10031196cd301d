#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "data/MissionDifficulty.h"
#include "data/ObjectiveActionType.h"
#include "data/ObjectiveParameterType.h"
#include "models/objectives/ObjectiveParameter.h"
#include "stand-in/world/Call.h"

namespace Havrel {
struct ObjectiveResponse;
}

namespace StandIn {

/// What is true of an action. It counts for a task when all of the task's parameters are among these.
using Facts = std::vector<ObjectiveParameter>;

/// For a number, a flag or the member of an enumeration. A uid is `{type, uid}`.
template <class Value>
ObjectiveParameter Fact(ObjectiveParameterType type, Value value) {
    return {type, static_cast<int>(value)};
}

/// Who it is, with its colour, rarity, faction, role and so on; then the further facts.
Facts FactsOfCharacter(const Call& call, std::string_view characterUid, Facts further = {});

Facts FactsOfMapMission(const std::string& locationUid, MissionDifficulty difficulty);

/// Advances the caller's quests and milestone events by what he has done, and notes that in the response. The
/// `Wallet` reports gains and spendings by itself.
///
///     ReportProgress(call, response, ObjectiveActionType::Improve, levelsGained,
///                    FactsOfCharacter(call, uid, {Fact(ObjectiveParameterType::Level, newLevel)}));
void ReportProgress(Call& call, ObjectiveResponse& response, ObjectiveActionType action,
                    std::int64_t count = 1, const Facts& facts = {});

void ReportResource(Call& call, ObjectiveResponse& response, std::string_view uid, std::int64_t delta);

}  // namespace StandIn
