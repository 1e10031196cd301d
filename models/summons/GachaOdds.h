#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct CharacterData;
struct GachaEvent;

/// One rarity group of a banner, as the player is told of it. The percentages are rounded each by itself, and
/// needn't add up.
struct RarityOddsGroupInfo {
    struct Member {
        std::shared_ptr<const CharacterData> Character;
        bool IsFeatured = false;
    };

    /// The key of its title.
    std::string Rarity;
    int Stars = 0;
    int Percent = 0;
    /// Within the group. None without featured characters.
    std::optional<int> FeaturedPercent{};
    /// The featured ones first, then by colour.
    std::vector<Member> Characters{};
};

/// In the banner's order. Characters that the design doesn't have are left out.
std::vector<RarityOddsGroupInfo> GetGachaOdds(const GachaEvent& banner, const IDatabaseService& database);

}  // namespace Havrel
