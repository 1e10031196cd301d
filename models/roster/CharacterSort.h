#pragma once

#include <span>
#include <string_view>
#include <utility>
#include <vector>

#include "models/roster/RosterCharacterModel.h"
#include "support/collections/CompositeSort.h"

namespace Havrel {

enum class CharacterSortingStrategy {
    Level,
    LevelLow,
    Recruited,
    Power,
    PowerLow,
    Rarity,
    RarityLow,
    GearTier,
    GearTierLow,
    Alphabetical,
    Unalphabetical
};

/// The orders in which characters can be listed. In all of them the recruited ones come first.
class CharacterSort {
public:
    static constexpr int SortCount = static_cast<int>(CharacterSortingStrategy::Unalphabetical) + 1;

    /// By the key of their text, in the order of the menu.
    static constexpr std::pair<std::string_view, CharacterSortingStrategy> Strategies[] = {
        {"IDS_SORT_LVL_HI_TITLE", CharacterSortingStrategy::Level},
        {"IDS_SORT_LVL_LOW_TITLE", CharacterSortingStrategy::LevelLow},
        {"IDS_SORT_PWR_HI_TITLE", CharacterSortingStrategy::Power},
        {"IDS_SORT_PWR_LOW_TITLE", CharacterSortingStrategy::PowerLow},
        {"IDS_SORT_ALPHABET_HI_TITLE", CharacterSortingStrategy::Alphabetical},
        {"IDS_SORT_ALPHABET_LOW_TITLE", CharacterSortingStrategy::Unalphabetical},
        {"IDS_SORT_RARITY_HI_TITLE", CharacterSortingStrategy::Rarity},
        {"IDS_SORT_RARITY_LOW_TITLE", CharacterSortingStrategy::RarityLow},
        {"IDS_SORT_GEARTIER_HI_TITLE", CharacterSortingStrategy::GearTier},
        {"IDS_SORT_GEARTIER_LOW_TITLE", CharacterSortingStrategy::GearTierLow},
    };

    /// All that have an order, which `Recruited` by itself hasn't.
    static std::vector<CharacterSortingStrategy> AllowedStrategies();
    /// Fails for one that isn't allowed.
    static const CompositeSort<RosterCharacterModel>& GetCharacterSorting(CharacterSortingStrategy strategy);

    /// The one after it, going round. With none allowed, all are.
    static CharacterSortingStrategy Next(CharacterSortingStrategy strategy,
                                         std::span<const CharacterSortingStrategy> allowed = {});
};

}  // namespace Havrel
