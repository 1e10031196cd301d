/*
 * Gathers account ids from a matchmaking list or from defence logs into one fetch through
 * GamerIdManager, and names opponents, with a bot's name going before a player's.
 */
#include "game/services/pvp/matchmaking/PvpGamerIdUtil.h"

#include <algorithm>

#include "data/MatchmakingState.h"
#include "data/PvpDefenseLogPayload.h"
#include "data/PvpDefenseLogsState.h"
#include "data/PvpPlayerProfile.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "support/collections/Empty.h"

namespace Havrel::PvpGamerIdUtil {

namespace {

// Serves both kinds of entries, with accountOf picking the id out of each. An account of 0 is
// skipped and repeats are dropped, so 7, 0, 7, 9 asks for 7 and 9.
Task<> Fetch(SocialManager& social, const auto& entries, auto accountOf) {
    std::vector<std::int64_t> accounts;
    for (const auto& entry : entries) {
        const std::int64_t account = accountOf(*entry);
        if (account != 0 && std::ranges::count(accounts, account) == 0) accounts.push_back(account);
    }
    return social.GetManager<GamerIdManager>().GetGamerIds(std::move(accounts));
}

}  // namespace

Task<> GetGamerIds(SocialManager& social, const MatchmakingState& state) {
    return Fetch(social, state.OpponentProfiles, [](const auto& profile) { return profile.AccountId; });
}

Task<> GetGamerIds(SocialManager& social, const PvpDefenseLogsState& state) {
    return Fetch(social, state.DefenseLogs, [](const auto& log) { return log.AttackerProfile->AccountId; });
}

PlayerText GetOpponentName(SocialManager& social, const PvpPlayerProfile& opponent) {
    const std::string& botName = OrEmpty(opponent.BotName);
    return botName.empty() ? social.Players.GetPlayer(opponent.AccountId)->GamerId() : PlayerText(botName);
}

bool HasName(SocialManager& social, const PvpPlayerProfile& opponent) {
    // Tests in the same order as GetOpponentName; the two must change together, or this answer
    // would no longer match the name shown.
    return !OrEmpty(opponent.BotName).empty() || social.Players.GetPlayer(opponent.AccountId)->Gamer();
}

}  // namespace Havrel::PvpGamerIdUtil
