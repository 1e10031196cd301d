#pragma once

#include <optional>

#include "game/ui/widgets/builder/Wiring.h"
#include "models/battle/MatchTilesGroupModel.h"

namespace Havrel {

/// The counters at the top of the screen: enemies, tiles to match, turns and time.
class InBattleObjectiveHeader final : public Component {
public:
    enum class Counter { Enemies, MatchTiles, TurnsLeft, TimeLeft };

    static void Build(Builder<InBattleObjectiveHeader>& ui);

    /// The header is there as long as one of them is.
    void Toggle(Counter counter, bool isShown);

    void SetEnemiesCount(int count);
    void ModifyEnemiesCount(int delta) { SetEnemiesCount(_enemiesRemaining + delta); }
    void SetTurnAmount(int turns) noexcept { _turnAmount = turns; }
    /// Shows the turns that are used up.
    void UpdateTurnCounter(int remaining);
    void UpdateTimeLeft(std::int64_t milliseconds, bool timeRunningOut);
    /// Only the first is shown.
    void SetMatchTilesGroups(const std::vector<std::shared_ptr<const MatchTilesGroup>>& groups);
    void IncrementTileMatchCountForColor(ColorType color, TileType type);

private:
    Label& TextOf(Counter counter) const { return *_texts[static_cast<std::size_t>(counter)]; }
    void UpdateTileMatchCountVisuals();

    Wired<GameObject> _separator;
    std::vector<Linked<GameObject>> _anchors;
    std::vector<Linked<Label>> _texts;
    int _enemiesRemaining = 0;
    int _turnAmount = 0;
    std::optional<MatchTilesGroupModel> _goal;
};

}  // namespace Havrel
