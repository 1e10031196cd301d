#pragma once

#include <vector>

#include "battle/rules/Characters.h"
#include "match3/tiles/BaseTile.h"

namespace Havrel::Rules {

/// A character, a tile, or with neither something that can't be aimed at.
struct Target {
    Rules::Character* Character = nullptr;
    const BaseTile* Tile = nullptr;

    friend bool operator==(const Target&, const Target&) noexcept = default;
};

/// What flows along a link of a targeting graph. Nodes tell the kinds of lists apart, and the graphs of the
/// design data were built on that.
struct TargetValue {
    enum class Kind {
        Nothing,
        Single,
        Grid,           // its items are the tiles, column by column
        CharacterList,  // of a team, a filter of characters, or a sorter by what they are
        GenericList,    // of any other node
    };

    bool IsList() const noexcept { return Is == Kind::CharacterList || Is == Kind::GenericList; }

    /// Begins it anew, in the memory that it has.
    std::vector<Target>& Become(Kind kind) noexcept {
        Is = kind;
        Items.clear();
        return Items;
    }

    Kind Is = Kind::Nothing;
    std::vector<Target> Items;
};

}  // namespace Havrel::Rules
