#pragma once

#include <deque>
#include <memory>
#include <optional>

#include "core/life/Ref.h"
#include "match3/generators/HvTileGenerator.h"
#include "match3/generators/IBoardTutorial.h"

namespace Havrel {
struct StartBattleTutorialStep;
}

namespace Brannoc {

/// Lays out the boards that the tutorial prescribes: the colours of a first board, and those that follow the
/// move that the player is made to do.
class HvTutorialTileGenerator final : public HvTileGenerator {
public:
    explicit HvTutorialTileGenerator(Ref<IBoardTutorial> tutorial, std::span<const int> validTiles = AllTiles)
        : HvTileGenerator(validTiles), _tutorial(std::move(tutorial)) {}

protected:
    void BeginTiles(const TileGrid& grid) override;
    TilePtr GenerateTile(const EmptyCell& cell, Random& random) override;
    void EndTiles(const std::vector<TilePtr>& tiles) override;

private:
    TilePtr DrawTile(const EmptyCell& cell, Random& random);

    Ref<IBoardTutorial> _tutorial;
    std::shared_ptr<const Havrel::StartBattleTutorialStep> _startBattle;
    std::optional<std::deque<ColorType>> _replacingTiles;
};

}  // namespace Brannoc
