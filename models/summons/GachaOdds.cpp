/*
 * Turns a banner's weights into the odds that the player sees. The group weights are summed first,
 * since a group's percentage needs the whole, while the featured share is worked out inside the
 * group alone. Characters are then looked up in the database, and the ones that were found are
 * sorted for display.
 */
#include "models/summons/GachaOdds.h"

#include <algorithm>
#include <cmath>

#include "data/CharacterData.h"
#include "data/live-events/rewards/GachaEvent.h"

namespace Havrel {
namespace {

/// Halves go to the even neighbour.
int PercentOf(float part, float whole) {
    return whole > 0 ? static_cast<int>(std::nearbyint(part / whole * 100)) : 0;
}

std::optional<int> FeaturedPercentOf(const GachaGroupObject& group) {
    const auto featured = std::ranges::count_if(group.Characters, &GachaCharacterObject::IsFeatured);
    if (featured == 0) return std::nullopt;
    // Weights count per character: 2 featured at weight 5 and 8 others at weight 1 make 10 against
    // 8, and 10 / 18 gives 56.
    const auto ofFeatured = static_cast<float>(featured * group.FeaturedWeight);
    const auto ofOthers =
        static_cast<float>((std::ssize(group.Characters) - featured) * group.CharacterWeight);
    return PercentOf(ofFeatured, ofFeatured + ofOthers);
}

}  // namespace

std::vector<RarityOddsGroupInfo> GetGachaOdds(const GachaEvent& banner, const IDatabaseService& database) {
    std::int64_t totalWeight = 0;
    for (const GachaGroupObject& group : banner.GachaGroups)
        totalWeight += group.GroupWeight;

    std::vector<RarityOddsGroupInfo> odds;
    for (const GachaGroupObject& group : banner.GachaGroups) {
        RarityOddsGroupInfo info{
            .Rarity = group.TitleLocKey,
            .Percent = PercentOf(static_cast<float>(group.GroupWeight), static_cast<float>(totalWeight)),
            .FeaturedPercent = FeaturedPercentOf(group)};
        for (const GachaCharacterObject& entry : group.Characters) {
            if (auto character = entry.CharacterParameter.GetData(database))
                info.Characters.push_back({std::move(character), entry.IsFeatured});
        }
        // Read before the sort, from the first character that was found. Stays 0 when none was.
        if (!info.Characters.empty()) info.Stars = info.Characters.front().Character->Rarity;
        // The flag is negated because false sorts before true. Members that tie keep the banner's
        // order.
        std::ranges::stable_sort(info.Characters, {}, [](const RarityOddsGroupInfo::Member& member) {
            return std::pair(!member.IsFeatured, member.Character->Color);
        });
        odds.push_back(std::move(info));
    }
    return odds;
}

}  // namespace Havrel
