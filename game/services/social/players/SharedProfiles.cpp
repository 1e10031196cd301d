/*
 * Fetches the public profiles of several players with one request and puts each into its record in
 * the player table, which then tells its listeners. Accounts that _recent still holds are left out
 * unless the caller forces the request. An account is added there only when the answer contains
 * it, so a failed request can be repeated at once.
 */
#include "game/services/social/players/SharedProfiles.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <ranges>

#include "data/GetSharedProfilesRequest.h"
#include "data/GetSharedProfilesResponse.h"
#include "data/PlayerPublicInfo.h"
#include "data/PublicPlayerState.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/social/SocialManager.h"

namespace Havrel {

Task<> SharedProfiles::GetSharedProfiles(std::vector<std::int64_t> accountIds, bool forceGet) {
    const std::int64_t own = _social.Services.GetAccountId();
    // The player's own account is left out here as well, so only a forced call asks for it.
    if (!forceGet) std::erase_if(accountIds, [&](auto id) { return id == own || _recent.Contains(id); });
    if (accountIds.empty()) co_return;

    HvLogger::LogHvDebug(fmt::format("Requesting profiles for accounts: {}", fmt::join(accountIds, ", ")));
    GetSharedProfilesRequest request;
    // This empties the list, so the log line above has to come first.
    request.AccountIds = std::move(accountIds);
    DataResponse<GetSharedProfilesResponse> answer;
    try {
        answer = co_await _social.Services.Root().GetBinding<ServerDispatcher>()->Send(request);
    } catch (const Exception&) {
        // The dispatcher has reported it.
    }
    // Reached after a failed request too, and then no record is touched.
    if (!answer.Data) co_return;

    HvLogger::LogHvDebug(fmt::format("Received profiles for accounts: {}",
                                     fmt::join(answer.Data->Profiles | std::views::keys, ", ")));
    for (const auto& [accountId, profile] : answer.Data->Profiles) {
        // Only the log needs the player state. A null profile is still handed on, and SetGameInfo
        // turns it into an empty one.
        if (profile && profile->PlayerState)
            HvLogger::LogHvTrace(fmt::format("Received account: {}, level: {}", accountId,
                                             profile->PlayerState->LastClaimedLevelIndex));
        _recent.Add(accountId);
        _social.Players.GetPlayer(accountId)->SetGameInfo(profile);
    }
}

}  // namespace Havrel
