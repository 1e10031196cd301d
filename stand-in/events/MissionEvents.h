#pragma once

namespace StandIn {

class Commands;

/// The battles of challenges and stories, and the wins of challenges without a battle.
void AddMissionEventCommands(Commands& commands);

}  // namespace StandIn
