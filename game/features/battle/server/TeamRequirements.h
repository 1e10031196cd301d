#pragma once

#include "models/requirements/CharacterMatching.h"

namespace Havrel {

class BattleModel;
class EventsModel;
class RosterModel;
struct BattleEndResponse;

/// Whom a player who has lost might take instead: those of the roster whom the event's mission asks for, or
/// else the battle's restrictions. Everybody where neither asks for a kind of character.
CharacterList GetCharactersMeetingRequirements(const BattleModel& battle, RosterModel& roster,
                                               const EventsModel& events, const BattleEndResponse& response);

}  // namespace Havrel
