/*
 * Draws one row of the reward table: the range of ranks, the guild points and a tile for each
 * resource. A row knows only its own last rank and that of the bracket before, and works out its
 * range from the two.
 */
#include "game/features/guild/raid/RaidRewardForRanks.h"

#include <fmt/format.h>

#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void RaidRewardForRanks::Build(Builder<RaidRewardForRanks>& ui) {
    ui.AsRow().On(Surface::Card).Pad(Space::Medium, Space::Small).Gap(Space::Small);
    ui->_ranksTitle = ui.Heading().Named("Ranks").Grow().ContentX(Align::Start);
    ui.Icon("trophy", IconSize::Tiny).Tint(Theme::Accent);
    ui->_guildPointsText = ui.Number().Named("Points").Width(90).ContentX(Align::Start);
    ui->_tiles.Parent = ui.Row("Rewards").Gap(Space::Tiny);
}

// The range starts one after the previous bracket: 10 after 3 gives "4 - 10", and 1 after 0 gives
// just "1". A minimum of -1 means no lower end, so -1 after 10 gives "11+".
std::string RaidRewardForRanks::GetRankRange(int minimumRank, int previousMinimumRank) {
    const int first = previousMinimumRank + 1;
    if (minimumRank == -1) return fmt::format("{}+", first);
    return minimumRank == first ? std::to_string(first) : fmt::format("{} - {}", first, minimumRank);
}

void RaidRewardForRanks::Initialize(const Data& data) {
    _ranksTitle->SetVariable("RankRange", GetRankRange(data.Reward.MinimumRank, data.PreviousMinimumRank));
    _ranksTitle->SetLocalizationKey("IDS_RAID_PROGRESS_POP_RANKS_TITLE");
    _guildPointsText->SetText(data.Reward.GuildPoints);
    const auto database = RootServices::Get<IDatabaseService>();
    // Initialize may run again on the same row, so the old tiles go first.
    _tiles.Clear();
    for (const RewardObject& reward : data.Reward.Rewards) {
        // A reward whose resource isn't in the database is skipped before a tile is taken, so it
        // leaves no empty one.
        if (const auto resource = reward.Resource.GetData(*database))
            RewardUtil::SetupRewardComponent(_tiles.Get(), resource, reward.Amount, *database);
    }
}

}  // namespace Havrel
