#pragma once

namespace StandIn {

class Commands;

/// Gives each quest a state, and a new one when its day or week is over, and pays those that are done.
void AddQuestCommands(Commands& commands);
void AddMilestoneCommands(Commands& commands);
/// Has what happens in a battle of any kind count for quests and milestones.
void AddBattleProgress(Commands& commands);
/// A pass that costs real money is refused: there is no store here.
void AddBattlePassCommands(Commands& commands);

}  // namespace StandIn
