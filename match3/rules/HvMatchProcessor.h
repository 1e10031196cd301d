#pragma once

#include "match3/rules/StandardMatchProcessor.h"

namespace Brannoc {

/// The game's rules: the shape of a group decides which special tile it leaves behind.
class HvMatchProcessor final : public StandardMatchProcessor {
protected:
    TileType GetGroupSpecialTile(TileGroup group) const override;
    TilePtr MakeSpecialTile(const BaseTile& tile, TileType specialType) const override;
};

}  // namespace Brannoc
