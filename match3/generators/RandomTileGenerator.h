#pragma once

#include "match3/generators/ITileGenerator.h"

namespace Brannoc {

struct EmptyCell;

/// Draws every tile from the same few colours, each as likely as the others.
class RandomTileGenerator : public ITileGenerator {
public:
    explicit RandomTileGenerator(std::vector<ColorType> validTypeIndices)
        : _validTypeIndices(std::move(validTypeIndices)) {}

    /// What the next tile will be known by.
    int NextTileUid = 0;

    void GenerateFullGrid(const IGridResolver& resolver, const TileGrid& grid, Random& random,
                          std::vector<TilePtr>& tiles) final;
    void ShuffleGrid(const IGridResolver& resolver, const TileGrid& grid, Random& random,
                     std::vector<TilePtr>& tiles) final;
    void GenerateNewTiles(const IGridResolver& resolver, const TileGrid& grid, Random& random,
                          std::vector<TilePtr>& tiles) final;

protected:
    /// Called before and after the cells are filled, column by column.
    virtual void BeginTiles(const TileGrid&) {}
    virtual void EndTiles(const std::vector<TilePtr>&) {}
    /// Makes the tile for a cell, with the next uid.
    virtual TilePtr GenerateTile(const EmptyCell& cell, Random& random);

private:
    void GenerateTiles(const IGridResolver& resolver, const TileGrid& grid, Random& random, bool isNewGrid,
                       std::vector<TilePtr>& tiles);
    void FillEmptyCells(const IGridResolver& resolver, const TileGrid& grid, Random& random, bool isNewGrid,
                        std::vector<TilePtr>& tiles);

    std::vector<ColorType> _validTypeIndices;
    TileGrid _trial{0, 0};
};

}  // namespace Brannoc
