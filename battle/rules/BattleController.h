#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>

#include "battle/rules/BattleItemUse.h"
#include "battle/rules/BattleSetup.h"
#include "match3/board/TileSwap.h"

namespace Brannoc {
class TileGrid;
}

namespace Havrel {

class BattleDesign;
class BattleModel;
class IBattleCharacterModel;
class IBattleListener;
class IEnemyModel;

namespace Rules {
struct BattleState;
}

/// One battle. A command runs to its very end at once, the enemies' answer included, and returns whether it
/// was accepted. The rules know nothing of what is still being shown: to hold commands back meanwhile is up
/// to the caller. Once the battle is decided, its model has the results.
class BattleController {
public:
    /// The heroes are in the model from here on; the board and the enemies come with `Start`.
    BattleController(std::shared_ptr<BattleDesign> design, BattleSetup setup);
    ~BattleController();

    // Between commands only. A listener that goes before the battle takes itself off.
    void AddListener(IBattleListener& listener);
    void RemoveListener(IBattleListener& listener);

    const std::shared_ptr<BattleModel>& Model() const noexcept;
    const BattleDesign& Design() const noexcept;
    const TileGrid& Grid() const noexcept;
    /// The heroes from left to right. Synergies move them.
    std::span<IBattleCharacterModel* const> PortraitOrder() const noexcept;
    /// For tests and for the tools of developers.
    Rules::BattleState& State() noexcept { return *_battle; }

    // Commands

    bool Start();
    bool Swap(const TileSwap& swap);
    bool Tap(Vector2Int coordinates);
    /// Casts the synergy of a hero that is in one. A cast that fails has still spent the charge.
    bool UsePowerMove(IBattleCharacterModel& hero);
    /// Items for the board need no targets.
    bool UseBattleItem(const BattleItemUse& use, std::span<IBattleCharacterModel* const> targets);
    bool UnlinkFromSynergy(IBattleCharacterModel& hero);
    bool RelinkToSynergy(IBattleCharacterModel& hero);
    /// Singles out an enemy, or nobody. Refused during autoplay.
    bool Focus(IEnemyModel* enemy);
    void SetAutoPlayEnabled(bool isEnabled);
    /// One power move or move for the player. Refused when there is none.
    bool AutoplayStep();
    /// How long the battle has lasted, for its report, and what is left of its time limit. Less than nothing
    /// loses it.
    void SetClock(std::int64_t secondsElapsed, std::optional<float> secondsRemaining = {});
    /// Loses the battle, without an outcome to show. Refused once it is decided.
    bool Flee();
    // For the tools of developers
    bool Decide(bool isWon);
    /// Of all heroes, or of the enemies on the field.
    bool FillCharges(bool playerTeam);
    /// Fires what matches on the board, or first shuffles it. It takes no turn.
    bool SolveGrid(bool forceShuffle);

    // Questions. They change nothing of how the battle goes on.

    /// A time limit counts.
    bool IsClockRunning() const noexcept;
    /// A move to suggest: the tile to move and where to. A tap has both cells alike.
    std::optional<TileSwap> FindHint();
    /// Notes in the model whom the item may be used on, and whom not.
    void UpdateBattleItemTargets(const BattleItemResource& item);
    /// Whether singling out the enemy has any effect: not while another taunts, or while it hides.
    bool GetTargetFocusArrowState(const IEnemyModel& enemy) const;

private:
    const std::unique_ptr<Rules::BattleState> _battle;
};

}  // namespace Havrel
