#pragma once

#include <array>
#include <span>
#include <utility>

#include "match3/generators/RandomTileGenerator.h"
#include "support/collections/OrderedDictionary.h"

namespace Brannoc {

/// How likely each colour and tile type is drawn. The order counts as well: it decides what a draw yields.
using GemWeights = OrderedDictionary<ColorType, OrderedDictionary<TileType, float>>;

/// The game's generator. It draws by weight, and keeps the colours of each board and refill in balance.
class HvTileGenerator : public RandomTileGenerator {
public:
    static constexpr int NumberOfBasicColors = 5;

    static constexpr std::array AllTiles{0, 1, 2, 3, 4, 5};

    /// Colours take part in the balance for their tiles of these types. Without any that does, each tile is
    /// drawn by weight alone.
    explicit HvTileGenerator(std::span<const int> validTiles = AllTiles);

    /// Every basic colour as likely as the others, and plain tiles only.
    static GemWeights GetDefaultWeights();
    const GemWeights& GetCurrentWeights() const noexcept { return _gemWeights; }
    void ChangeWeights(GemWeights weights);
    void ResetWeightsToDefault() { ChangeWeights(GetDefaultWeights()); }

    /// A tile drawn by weight alone, outside any balance. It takes no new uid.
    TilePtr GenerateNewTile(const TileGrid& grid, Random& random, int uid) const;
    /// A tile of the wished kind to take the place of another, with a uid of its own. There is none for
    /// `None` and `Mirethra`.
    TilePtr GenerateNewTileFrom(const BaseTile& tile, ColorType color, TileType specialType);

protected:
    void BeginTiles(const TileGrid& grid) override;
    TilePtr GenerateTile(const EmptyCell& cell, Random& random) override;

private:
    using Gem = std::pair<ColorType, TileType>;

    Gem ChooseByWeight(double draw) const;
    /// Colours that would make a line of three here.
    void FindExcludedColors(const EmptyCell& cell);
    /// Colours that the board or refill has the fewest of so far.
    void FindPreferredColors();
    Gem ChooseBalanced(double draw);
    /// The colour for a tile that would make a match in this one.
    ColorType ChooseOtherColor(ColorType color) const;
    int& CountOf(ColorType color) { return _colorCounts[static_cast<std::size_t>(color)]; }
    void AddToColorCount(ColorType color);
    void SubtractFromColorCount(ColorType color);

    GemWeights _gemWeights;
    float _totalGemsWeight = 0;

    // The balance of one board or refill.
    bool _isBalanced;
    int _colorCountTarget = 0;
    std::array<int, NumberOfBasicColors> _colorCounts{};
    std::vector<ColorType> _colorsLeft;  // may hold a colour twice
    std::vector<ColorType> _excludedColors;
    std::vector<ColorType> _preferredColors;
};

}  // namespace Brannoc
