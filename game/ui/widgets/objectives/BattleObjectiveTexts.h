#pragma once

#include <string>
#include <vector>

namespace Havrel {

class IBattleDataWrapper;
class IDatabaseService;
struct MatchTilesGroup;

/// What it takes to win a battle and what loses it, line by line and localised. To defeat all enemies and to
/// stay alive go without saying.
std::vector<std::string> BattleObjectiveTexts(const IBattleDataWrapper& battle,
                                              const IDatabaseService& database);

/// The inline icons of the tiles that count.
std::string GemIconsOf(const MatchTilesGroup& group);

}  // namespace Havrel
