/*
 * Finds the special type that a group earns by its shape. The shapes are drawn as text, turned
 * into lists of cells at compile time, and tried in the order of the table. Tiles beyond the shape
 * don't prevent a fit, so shapes of five cells have to stand before those of four.
 */
#include "match3/rules/Patterns.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <string_view>

namespace Brannoc {
namespace {

/// A shape and what it earns. The rows stand as on the board, from the top down.
struct Pattern {
    consteval Pattern(TileType earns, std::string_view rows) : Earns(earns) {
        // The number of slashes is the height of the top row, which puts the last row at 0:
        // "###/#../#.." starts at Y 2.
        Vector2Int cell{0, static_cast<int>(std::ranges::count(rows, '/'))};
        for (const char mark : rows) {
            if (mark == '#') Cells[Size++] = cell;
            cell = mark == '/' ? Vector2Int{0, cell.Y - 1} : Vector2Int{cell.X + 1, cell.Y};
        }
    }

    TileType Earns;
    std::size_t Size = 0;
    std::array<Vector2Int, 5> Cells{};
};

// The first that fits counts.
constexpr Pattern Patterns[] = {
    {TileType::Color, "#####"},        {TileType::Color, "#/#/#/#/#"},   {TileType::Cross, "###/#../#.."},
    {TileType::Cross, "###/..#/..#"},  {TileType::Cross, "..#/..#/###"}, {TileType::Cross, "#../#../###"},
    {TileType::Cross, "#../###/#.."},  {TileType::Cross, "###/.#./.#."}, {TileType::Cross, "..#/###/..#"},
    {TileType::Cross, ".#./.#./###"},  {TileType::Cross, ".#./###/.#."}, {TileType::Vertical, "####"},
    {TileType::Horizontal, "#/#/#/#"}, {TileType::Square, "##/##"},
};

constexpr std::size_t SmallestPattern = 4;

bool Fits(const Pattern& pattern, TileGroup group) {
    const auto isInGroup = [&](Vector2Int cell) {
        return std::ranges::find(group, cell, &BaseTile::Coordinates) != group.end();
    };
    return std::ranges::any_of(group, [&](const TilePtr& first) {
        // Lays the shape's first cell on this tile. For "##/##" that cell is (0, 1), so a tile at
        // (3, 4) gives the offset (3, 3) and needs (4, 4), (3, 3) and (4, 3) as well.
        const Vector2Int offset = first->Coordinates() - pattern.Cells[0];
        return std::all_of(pattern.Cells.begin() + 1, pattern.Cells.begin() + pattern.Size,
                           [&](Vector2Int cell) { return isInGroup(offset + cell); });
    });
}

}  // namespace

TileType FindPattern(TileGroup group) {
    // Merged groups count shared tiles twice, so passing this test doesn't yet mean four different
    // cells.
    if (group.size() < SmallestPattern) return TileType::Base;
    const auto found =
        std::ranges::find_if(Patterns, [&](const Pattern& pattern) { return Fits(pattern, group); });
    return found == std::end(Patterns) ? TileType::Base : found->Earns;
}

}  // namespace Brannoc
