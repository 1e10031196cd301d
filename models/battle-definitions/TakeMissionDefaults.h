#pragma once

namespace Havrel {

struct Mission;
struct PreBattlePayload;

/// The mission's cost in campaign energy, and how strong its enemies are.
void TakeMissionDefaults(PreBattlePayload& payload, const Mission& mission);

}  // namespace Havrel
