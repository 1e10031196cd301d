/*
 * Looks up the special tile that the shape of a group earns and makes it in the matched tile's
 * colour.
 */
#include "match3/rules/HvMatchProcessor.h"

#include "match3/rules/Patterns.h"

namespace Brannoc {

TileType HvMatchProcessor::GetGroupSpecialTile(TileGroup group) const { return FindPattern(group); }

TilePtr HvMatchProcessor::MakeSpecialTile(const BaseTile& tile, TileType specialType) const {
    if (tile.TypeIndex() == ColorType::NoColor) return nullptr;
    // The uid must stay: the base class compares uids to tell which tiles were converted.
    return tile.Replacement(KindOf(specialType), tile.Uid(), tile.TypeIndex(), specialType);
}

}  // namespace Brannoc
