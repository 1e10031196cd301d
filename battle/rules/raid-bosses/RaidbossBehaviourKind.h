#pragma once

namespace Havrel {

/// The ways in which raid bosses fight.
enum class RaidbossBehaviourKind { Common, Morvokh, MorvokhPhase3, WyssandraEpic, Drumaxis };

}  // namespace Havrel
