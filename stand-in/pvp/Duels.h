#pragma once

namespace StandIn {

class Commands;

/// Battles against an opponent of the list. Their end pays the attacker, and writes the defender's log and
/// winnings; it costs the defender no trophies.
void AddDuels(Commands& commands);

}  // namespace StandIn
