/*
 * Writes boards and match data as text diagrams and reads a board back from such text. A cell is a
 * colour letter followed by a mark for its special type, or a dot if it is empty. Text runs from
 * the top row down while the grid counts Y from the bottom, so both directions reverse the rows.
 */
#include "match3/board/BoardText.h"

#include <algorithm>
#include <fmt/format.h>
#include <ranges>

#include "core/errors/Errors.h"
#include "match3/board/MatchData.h"

namespace Brannoc {
namespace {

// Each at the number of its colour or special type.
constexpr std::string_view Colors = "BGPRYN";
// Types 0 and 1 are both drawn as a space, which `ParseRow` skips, so either comes back as
// `TileType::Base`. No character may be in both tables, since the parser tells colour from mark by
// the character alone.
constexpr std::string_view Marks = "  -|+*#midv";
constexpr char Empty = '.';

/// Tiles drawn into the cells in which they stand.
class Diagram {
public:
    explicit Diagram(Vector2Int size)
        : _size(size), _rows(size.Y, std::string(static_cast<std::size_t>(size.X) * CellWidth, ' ')) {
        for (std::string& row : _rows)
            for (std::size_t i = 0; i < row.size(); i += CellWidth)
                row[i] = Empty;
    }

    // The tile has to lie within the size given to the constructor. One at X 2 is drawn from
    // character 6 of its row.
    void Draw(const BaseTile& tile) {
        char* cell = &_rows[tile.Coordinates().Y][tile.Coordinates().X * CellWidth];
        cell[0] = Colors[static_cast<std::size_t>(tile.TypeIndex())];
        cell[1] = Marks[static_cast<std::size_t>(tile.SpecialTypeIndex())];
    }

    std::string ToText() const {
        std::string text;
        for (const std::string& row : _rows | std::views::reverse) {
            // Cuts the trailing spaces. In a row of width 0 nothing is found, and `npos + 1` wraps
            // to 0, which gives an empty line.
            text.append(row, 0, row.find_last_not_of(' ') + 1);
            text += '\n';
        }
        return text;
    }

private:
    static constexpr std::size_t CellWidth = 3;

    Vector2Int _size;
    std::vector<std::string> _rows;
};

struct Cell {
    ColorType Color = ColorType::NoColor;
    TileType SpecialType = TileType::Base;
    bool IsEmpty = false;
};

// "R* . B" gives three cells: colour 3 with special type 5, an empty one, and colour 0 with the
// base type. A mark with no cell before it throws.
std::vector<Cell> ParseRow(std::string_view text) {
    std::vector<Cell> row;
    for (const char letter : text) {
        if (letter == ' ') continue;
        if (letter == Empty) {
            row.push_back({.IsEmpty = true});
        } else if (const auto color = Colors.find(letter); color != std::string_view::npos) {
            row.push_back({.Color = static_cast<ColorType>(color)});
        } else if (const auto mark = Marks.find(letter); mark != std::string_view::npos && !row.empty()) {
            row.back().SpecialType = static_cast<TileType>(mark);
        } else {
            throw FormatException(fmt::format("'{}' is no part of a board: {}", letter, text));
        }
    }
    return row;
}

}  // namespace

std::string ToText(const TileGrid& grid) {
    Diagram diagram(grid.Size());
    for (const TilePtr& tile : grid.Tiles())
        if (tile) diagram.Draw(*tile);
    return diagram.ToText();
}

std::string ToText(const MatchData& matchData) {
    const std::pair<std::string_view, const MatchData::Tiles*> parts[] = {
        {"matched", &matchData.GetMatchedTiles()},   {"removed", &matchData.GetRemovedTiles()},
        {"modified", &matchData.GetModifiedTiles()}, {"moved", &matchData.GetMovedTiles()},
        {"added", &matchData.GetAddedTiles()},
    };
    // The match data is drawn without a grid, so the size is the smallest that holds all its
    // tiles: one at (4,1) asks for at least 5 by 2. All parts share it, so that their diagrams
    // line up.
    Vector2Int size;
    for (const auto& [name, tiles] : parts)
        for (const TilePtr& tile : *tiles)
            size = {std::max(size.X, tile->Coordinates().X + 1), std::max(size.Y, tile->Coordinates().Y + 1)};

    std::string text;
    for (const auto& [name, tiles] : parts) {
        if (tiles->empty()) continue;
        Diagram diagram(size);
        for (const TilePtr& tile : *tiles)
            diagram.Draw(*tile);
        text += fmt::format("{}:\n{}", name, diagram.ToText());
    }
    if (matchData.NoMoreMatches) text += "no more matches\n";
    return text;
}

TileGrid ParseTileGrid(std::string_view text, int firstUid) {
    std::vector<std::vector<Cell>> rows;
    for (const auto line : text | std::views::split('\n')) {
        auto row = ParseRow({line.begin(), line.end()});
        // Blank lines are skipped, so the text may begin and end with a line break.
        if (!row.empty()) rows.push_back(std::move(row));
    }
    std::ranges::reverse(rows);

    const int width = rows.empty() ? 0 : static_cast<int>(rows[0].size());
    TileGrid grid(width, static_cast<int>(rows.size()));
    // Uids are given column by column from the bottom up, and empty cells use none. A full board
    // of 2 by 2 from 1 has 1 at (0,0), 2 at (0,1) and 3 at (1,0); swapping the loops would change
    // that.
    for (int x = 0; x < grid.Width(); ++x) {
        for (int y = 0; y < grid.Height(); ++y) {
            if (static_cast<int>(rows[y].size()) != width)
                throw FormatException("The rows of a board have to be of one length.");
            const Cell& cell = rows[y][x];
            if (cell.IsEmpty) continue;
            grid.Place(grid.MakeTile(KindOf(cell.SpecialType), firstUid++, cell.Color, cell.SpecialType),
                       {x, y});
        }
    }
    return grid;
}

}  // namespace Brannoc
