#pragma once

namespace StandIn {

class Call;
class Commands;

/// Gives each quest a state, and a new one when its day or week is over, and pays those that are done.
void AddQuestCommands(Commands& commands);
void AddMilestoneCommands(Commands& commands);
/// Has what happens in a battle of any kind count for quests and milestones.
void AddBattleProgress(Commands& commands);
/// Begins the season that runs, if the caller's state is that of another, and tells him. What he hasn't
/// claimed in the former one comes by mail.
void BringPassUpToDate(Call& call);
/// A pass that costs real money is refused: there is no store here.
void AddBattlePassCommands(Commands& commands);

}  // namespace StandIn
