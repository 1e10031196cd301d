/*
 * Draws tiles by weight and, when balanced, also by how often each basic colour has come up.
 * `BeginTiles` has to run first, as it resets the counts and the colours left; `GenerateTile` then
 * fills one cell at a time. It finds the colours that would complete a line, then those that are
 * behind, draws one and counts it. The lists and counts are members, so the tiles of two boards
 * must not be generated in turns.
 */
#include "match3/generators/HvTileGenerator.h"

#include <algorithm>

#include "match3/generators/EmptyCell.h"

namespace Brannoc {
namespace {

// The balance uses the values of these colours as indices into its counts.
constexpr std::array BasicColors{ColorType::Blue, ColorType::Green, ColorType::Purple, ColorType::Red,
                                 ColorType::Yellow};

TilePtr CreateTile(const TileGrid& grid, TileType type, ColorType color, int uid, Vector2Int at = {}) {
    // Tiles with an effect come of matches and abilities only.
    const bool isGameTile = type == TileType::Mirethra || type == TileType::Intel || type == TileType::Dummy;
    return grid.MakeTile(isGameTile ? KindOf(type) : DefaultTile, uid, color, type, at);
}

bool Contains(const std::vector<ColorType>& colors, ColorType color) {
    return std::ranges::find(colors, color) != colors.end();
}

// The type that comes last in the order of the weights, for a draw that finds nothing else.
TileType LastTypeOf(const GemWeights& weights) {
    if (weights.empty()) return TileType::Base;
    const auto& row = std::prev(weights.end())->second;
    return row.empty() ? TileType::Base : std::prev(row.end())->first;
}

}  // namespace

// The default weights decide for good, and by them every basic colour has plain tiles and no others.
HvTileGenerator::HvTileGenerator(std::span<const int> validTiles)
    : RandomTileGenerator({BasicColors.begin(), BasicColors.end()}),
      _isBalanced(std::ranges::count(validTiles, static_cast<int>(TileType::Base)) > 0) {
    ResetWeightsToDefault();
}

GemWeights HvTileGenerator::GetDefaultWeights() {
    GemWeights weights;
    for (const ColorType color : BasicColors)
        weights.Add(color, {{TileType::Base, 1.0f}});
    // A weight of 0 adds nothing to the running sum, so no draw stops here.
    weights.Add(ColorType::NoColor, {{TileType::Base, 0.0f}});
    return weights;
}

void HvTileGenerator::ChangeWeights(GemWeights weights) {
    _gemWeights = std::move(weights);
    // Draws are scaled by this total, so it has to follow each change of the weights.
    _totalGemsWeight = 0;
    for (const auto& [color, row] : _gemWeights)
        for (const auto& [type, weight] : row)
            _totalGemsWeight += weight;
}

TilePtr HvTileGenerator::GenerateNewTile(const TileGrid& grid, Random& random, int uid) const {
    const auto [color, type] = ChooseByWeight(random.NextDouble());
    return CreateTile(grid, type, color, uid);
}

TilePtr HvTileGenerator::GenerateNewTileFrom(const BaseTile& tile, ColorType color, TileType specialType) {
    // Taken before the type is looked at, so a type that gives no tile uses up a uid as well.
    const int uid = NextTileUid++;
    switch (specialType) {
        case TileType::None:
        case TileType::Mirethra:
            return nullptr;
        case TileType::Intel:
        case TileType::Dummy:
        case TileType::Morvokh:
            color = ColorType::NoColor;
            break;
        default:
            break;
    }
    return tile.Replacement(KindOf(specialType), uid, color, specialType);
}

// A board of 7 by 7 gets a target of (49 + 4) / 5 = 10 tiles for each colour. A refill has the
// same target, as it comes from the size of the whole board.
void HvTileGenerator::BeginTiles(const TileGrid& grid) {
    _colorCounts.fill(0);
    _colorsLeft.assign(BasicColors.begin(), BasicColors.end());
    // Rounded up, so that a colour is left for every cell of the board.
    _colorCountTarget = (grid.Width() * grid.Height() + NumberOfBasicColors - 1) / NumberOfBasicColors;
}

TilePtr HvTileGenerator::GenerateTile(const EmptyCell& cell, Random& random) {
    // `GenerateNewTile` leaves the coordinates at their default, hence the clone for this cell.
    if (!_isBalanced) return GenerateNewTile(cell.Grid, random, NextTileUid)->Clone(cell.At);

    // The order matters: the preferred colours are found by striking out the excluded ones, and
    // the draw reads both lists.
    FindExcludedColors(cell);
    FindPreferredColors();
    const auto [color, type] = ChooseBalanced(random.NextDouble());
    AddToColorCount(color);
    TilePtr tile = CreateTile(cell.Grid, type, color, NextTileUid, cell.At);
    if (!cell.IsOnNewGrid || !cell.WouldMatch(*tile)) return tile;

    // The first colour is not used after all, so its count is taken back before another is chosen.
    SubtractFromColorCount(color);
    const ColorType otherColor = ChooseOtherColor(color);
    AddToColorCount(otherColor);
    return CreateTile(cell.Grid, type, otherColor, NextTileUid, cell.At);
}

// Walks the weights until their sum passes the scaled draw. With the default weights, 0.5 becomes
// 2.5; the sums are 1 for blue, 2 for green and 3 for purple, so purple is drawn. If no sum passes
// it, the last entry is returned.
HvTileGenerator::Gem HvTileGenerator::ChooseByWeight(double draw) const {
    float sum = 0;
    Gem last{ColorType::NoColor, TileType::Base};
    for (const auto& [color, row] : _gemWeights) {
        for (const auto& [type, weight] : row) {
            sum += weight;
            last = {color, type};
            if (draw * _totalGemsWeight < sum) return last;
        }
    }
    return last;
}

HvTileGenerator::Gem HvTileGenerator::ChooseBalanced(double draw) {
    // The colours that are behind are drawn first; when none of them may stand here, all are.
    const bool isOpenToAll = _preferredColors.empty();
    // Counting the preferred colours as the scale takes each to have a total weight of 1, as the
    // defaults do.
    const double scale = isOpenToAll ? _totalGemsWeight : static_cast<double>(_preferredColors.size());
    if (isOpenToAll) {
        for (const auto& [color, row] : _gemWeights)
            _preferredColors.push_back(color);
    }

    float sum = 0;
    for (const ColorType color : _preferredColors) {
        const auto* row = _gemWeights.Find(color);
        if (!row) continue;
        for (const auto& [type, weight] : *row) {
            sum += weight;
            // A colour that is barred here still adds its weight, so its share of the draws goes
            // to the next one allowed.
            if (draw * scale < sum && !Contains(_excludedColors, color) && Contains(_colorsLeft, color))
                return {color, type};
        }
    }
    // Reached when no colour passes; the list must hold at least one.
    return {_colorsLeft.back(), LastTypeOf(_gemWeights)};
}

// Looks only left and down, where the cells must already be filled. For {4, 1} it compares {3, 1}
// with {2, 1}; below there is just one cell, so that direction excludes nothing.
void HvTileGenerator::FindExcludedColors(const EmptyCell& cell) {
    _excludedColors.clear();
    const auto excludeDoubled = [&](Vector2Int step) {
        const Vector2Int near = cell.At - step;
        const Vector2Int far = near - step;
        if (!cell.Grid.CoordinatesAreValid(far)) return;
        const ColorType color = cell.Grid[near]->TypeIndex();
        if (cell.Grid[far]->TypeIndex() == color) _excludedColors.push_back(color);
    };
    excludeDoubled({1, 0});
    excludeDoubled({0, 1});
}

// With counts of 3, 2, 2, 3 and 4, the second and third colours are preferred. If both are
// excluded, the list ends up empty and `ChooseBalanced` opens the draw to all.
void HvTileGenerator::FindPreferredColors() {
    int lowestCount = _colorCountTarget;
    for (const ColorType color : _colorsLeft)
        lowestCount = std::min(lowestCount, CountOf(color));

    _preferredColors.clear();
    std::ranges::copy_if(_colorsLeft, std::back_inserter(_preferredColors),
                         [&](ColorType color) { return CountOf(color) == lowestCount; });
    for (const ColorType color : _excludedColors) {
        const auto found = std::ranges::find(_preferredColors, color);
        if (found != _preferredColors.end()) _preferredColors.erase(found);
    }
}

ColorType HvTileGenerator::ChooseOtherColor(ColorType color) const {
    for (const ColorType other : _colorsLeft)
        if (other != color && !Contains(_excludedColors, other)) return other;
    // No colour that is left will do, so one that has reached its target is taken. At most two of
    // the five are excluded, so this ends before it comes round to the first colour.
    do {
        color = static_cast<ColorType>((static_cast<int>(color) + 1) % NumberOfBasicColors);
    } while (Contains(_excludedColors, color));
    return color;
}

void HvTileGenerator::AddToColorCount(ColorType color) {
    // A colour that is no longer in the list is still counted.
    if (++CountOf(color) < _colorCountTarget) return;
    const auto found = std::ranges::find(_colorsLeft, color);
    if (found != _colorsLeft.end()) _colorsLeft.erase(found);
}

void HvTileGenerator::SubtractFromColorCount(ColorType color) {
    if (--CountOf(color) < _colorCountTarget) _colorsLeft.push_back(color);
}

}  // namespace Brannoc
