#pragma once

#include "game/ui/widgets/builder/Node.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

class IDatabaseService;
struct PvpBattleEndResponse;
struct PvpLeagueData;

/// What the ends of a battle between players share: league, trophies and the currency earned.
class PvpResultScreen : public Component {
public:
    Event<> ContinueButtonPressed;

protected:
    /// It leaves room in "Standing" and in "Earnings".
    static void BuildPage(const Builder<PvpResultScreen>& ui, std::string_view title, Color color);
    static void ShowAmount(TextComponent& text, std::string name, int amount);

    void Show(const IDatabaseService& database, const PvpBattleEndResponse& response, std::int64_t earned);
    /// An unknown league leaves the badge as it is.
    void ShowLeague(const PvpLeagueData* league) const;

    Wired<ImageComponent> _leagueImage;
    Wired<TextComponent> _rankText;

private:
    Wired<TextComponent> _trophyText;
    Wired<TextComponent> _nbDefeatedEnemyText;
    Wired<TextComponent> _defeatedEnemyResourceText;
    Wired<RewardComponent> _pvpReward;
};

}  // namespace Havrel
