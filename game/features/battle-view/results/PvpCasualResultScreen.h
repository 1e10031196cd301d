#pragma once

#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

class IDatabaseService;
struct PvpBattleEndResponse;

/// The end of a casual battle between players, won or lost: the trophies that it has moved, and its pay.
class PvpCasualResultScreen final : public Component {
public:
    static void Build(Builder<PvpCasualResultScreen>& ui);

    Event<> ContinueButtonPressed;
    Event<> AnimationDoneAction;
    /// After a defeat, with the name of the feature to go to.
    Event<std::string> ContextualButtonPressed;

    /// A victory can't be left before it has been shown.
    void Init(const IDatabaseService& database, const PvpBattleEndResponse& response, bool isWon);

private:
    void OnRosterPressed() { ContextualButtonPressed("Roster"); }
    void OnAnimationDone();

    Wired<TextComponent> _title;
    Wired<TextComponent> _trophyChangeText;
    Wired<RewardComponent> _pvpReward;
    Wired<GameObject> _rosterBtn;
    Wired<Button> _continueBtn;
};

}  // namespace Havrel
