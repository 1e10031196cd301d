#pragma once

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

// The boards pay in two currencies, whose icons are fixed. Each adds a pill, and returns its number.

inline Builder<Label> AddAmount(const Node& row, std::string name, std::string_view icon) {
    const auto pill = row.Pill(std::move(name)).MinWidth(150);
    pill.Icon(icon, IconSize::Tiny);
    return pill.Number();
}

inline Builder<Label> AddCoins(const Node& row) { return AddAmount(row, "Coins", "item crest"); }
inline Builder<Label> AddGems(const Node& row) { return AddAmount(row, "Gems", "item diamond"); }

}  // namespace Havrel
