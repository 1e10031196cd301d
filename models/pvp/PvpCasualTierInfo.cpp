/*
 * Cuts the part of the reward track around the player's trophies out of the ladder. The nodes are
 * made from the lowest up, each is connected to the one below it, and the list is reversed at the
 * end. Indices past the last tier of the ladder become endless tiers.
 */
#include "models/pvp/PvpCasualTierInfo.h"

#include <algorithm>

#include "data/PvpCasualState.h"
#include "data/PvpConfig.h"
#include "data/PvpTierLeagueData.h"
#include "models/pvp/PvpLadder.h"

namespace Havrel {

namespace {

using enum PvpCasualTierVisualState;

PvpCasualTierInfo CreateTierInfo(int index, const PvpLadder& ladder, const PvpConfig& config,
                                 const PvpCasualState& claims) {
    PvpCasualTierInfo node{.TierIndex = index, .TrophyRequirement = ladder.TrophyRequirement(index)};
    // Endless tiers have no uid, so one index tells the claims: all up to it count as claimed.
    // LeagueNumber keeps its default.
    if (index >= std::ssize(ladder.Tiers())) {
        node.RewardClaimed = claims.ClaimedTierIndex >= index;
        node.RewardResource = config.CasualEndlessRewardResource;
        node.RewardAmount = config.CasualEndlessRewardAmount;
        return node;
    }
    const PvpLadder::Tier& tier = ladder.Tiers()[index];
    // League numbers count from 1, the list from 0.
    if (tier.IsFirstOfLeague) node.NewLeague = ladder.GetOrderedPvpLeagueData()[tier.LeagueNumber - 1];
    node.LeagueNumber = tier.LeagueNumber;
    node.RewardClaimed = std::ranges::count(claims.ClaimedNormalTierUids, tier.Data->Uid) > 0;
    node.RewardResource = tier.Data->ResourceUid;
    node.RewardAmount = tier.Data->RewardAmount;
    return node;
}

/// A node's state is only known once that above it is.
void Connect(PvpCasualTierInfo& below, PvpCasualTierInfo& node, int trophies) {
    // Already Next if the node below it is Current, and that must stay. With 250 trophies,
    // requirements of 100, 200, 300 and 400 become Completed, Current, Next and, at the top,
    // Invalid.
    if (below.VisualState == Invalid)
        below.VisualState = trophies < below.TrophyRequirement  ? NotAvailable
                            : trophies < node.TrophyRequirement ? Current
                                                                : Completed;
    if (below.VisualState == Current) node.VisualState = Next;
    node.RequiredTrophiesMax = node.TrophyRequirement - below.TrophyRequirement;
    // In that example the path to 300 has 50 of 100, and the one to 400 has -50.
    node.RequiredTrophiesCurrent = std::min(node.RequiredTrophiesMax, trophies - below.TrophyRequirement);
}

}  // namespace

std::vector<PvpCasualTierInfo> GetSurroundingTierInfos(int trophies, const PvpLadder& ladder,
                                                       const PvpConfig& config,
                                                       const PvpCasualState& claims) {
    std::vector<PvpCasualTierInfo> window;
    if (ladder.Tiers().empty()) return window;
    // The last 1 turns a count into an index: with 10 reached and 3 displayed before, the window
    // starts at 6, three below index 9.
    const int start = std::max(0, ladder.TiersReached(trophies) - config.CasualTiersDisplayedBefore - 1);
    for (int position = 0; position < config.CasualTiersDisplayedTotal; ++position) {
        window.push_back(CreateTierInfo(start + position, ladder, config, claims));
        // The lowest node has none below it in the window, so its path stays 0 of 0.
        if (position > 0) Connect(window[position - 1], window[position], trophies);
    }
    // Only now, since Connect needs the lower node first.
    std::ranges::reverse(window);
    return window;
}

}  // namespace Havrel
