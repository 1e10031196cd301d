#pragma once

#include "data/rewards/Reward.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

struct PlayerLevelUpPayload {
    int NewLevel = 0;
    std::int64_t PreviousEnergyMax = 0;
    std::int64_t NewEnergyMax = 0;
    /// The names of what the player may use from now on.
    std::vector<std::string> Opened{};
    std::vector<Reward> Rewards{};
};

/// The new level, the energy that it allows, and then its rewards one by one.
class PlayerLevelUpPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<PlayerLevelUpPopupView>& ui);

    void Show(const PlayerLevelUpPayload& payload);
    void OnInAnimationFinished();

private:
    Routine ShowContent();

    Wired<TextComponent> _levelText;
    Wired<TextComponent> _previousEnergyText;
    Wired<TextComponent> _newEnergyText;
    Wired<TextComponent> _openedText;
    ChildPool<RewardComponent> _tiles;
    std::vector<Reward> _rewards;
};

}  // namespace Havrel
