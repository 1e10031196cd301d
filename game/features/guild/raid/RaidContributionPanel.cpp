/*
 * Lists the guild's members by their contribution to one tier, or a text when nobody has
 * contributed. Initialize sorts a copy of the members, turns it into rows and replaces the list,
 * so it can be called again for each tier.
 */
#include "game/features/guild/raid/RaidContributionPanel.h"

#include <algorithm>

#include "data/RaidBossTierContributions.h"
#include "data/RaidDamageContribution.h"
#include "data/raids/RaidProgress.h"
#include "data/raids/RaidRanking.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void RaidContributionPanel::Build(Builder<RaidContributionPanel>& ui) {
    const auto list = ui.AsColumn().ScrollList();
    ui->_noContributionText = list.Paragraph("IDS_RAID_PROGRESS_POP_NOBODY_DESC").Named("NoContribution");
    ui->_entries.Build(list, "Contributions", {});
}

void RaidContributionPanel::Initialize(const PlayerList& members, const GuildRaidBossEventModel& raid,
                                       int tier, bool isDefeated) {
    const auto& contributions = GetContributions(*raid.Result, tier).AccountIdToDamageContribution;
    // Stands in for members without an entry. The lambda returns references to it, so it has to
    // outlive the sorting and the loop.
    const RaidDamageContribution nothing;
    const auto contributionOf = [&](const Ref<PlayerInfo>& member) -> const RaidDamageContribution& {
        const auto* const found = contributions.FindObject(member->AccountId);
        return found ? *found : nothing;
    };
    PlayerList ranked = contributions.empty() ? PlayerList() : members;
    // Best first. Being stable, it leaves members with equal contributions in the order they came
    // in.
    std::ranges::stable_sort(ranked, [&](const auto& left, const auto& right) {
        return CompareTo(contributionOf(left), contributionOf(right)) > 0;
    });

    const auto* const rewards = isDefeated ? raid.RewardsForTier(tier) : nullptr;
    std::vector<PlayerEntry::Data> entries;
    for (const auto& member : ranked) {
        const int damage = contributionOf(member).DamageDone;
        // The position in the list, from 1. Members without damage are listed too, but with a dash
        // and no points.
        const int rank = static_cast<int>(entries.size()) + 1;
        entries.push_back(
            {.Player = member,
             .Rank = damage > 0 ? std::to_string(rank) : "-",
             .Damage = damage,
             .GuildPoints = damage > 0 && rewards ? rewards->GetRewardForRank(rank).GuildPoints : 0});
    }
    _entries.Show(entries);
    _noContributionText->SetActive(contributions.empty());
}

}  // namespace Havrel
