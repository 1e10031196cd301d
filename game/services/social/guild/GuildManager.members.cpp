/*
 * Keeps the list of members up to date and carries out what is done to single members. The
 * commands change the local guild only after the server has agreed, and only if the player is
 * still in the guild he was in when he sent them. Refreshing goes in two steps, first the profile
 * with the list, then the names of the accounts found in it.
 */
#include "game/services/social/guild/GuildManager.h"

#include <fmt/format.h>

#include "backend/services/guilds/members/ChangeGuildRoleRequest.h"
#include "backend/services/guilds/members/RemoveGuildMemberRequest.h"
#include "backend/services/guilds/members/TransferGuildMastershipRequest.h"
#include "data/logging/HvLogger.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

Task<> GuildManager::RefreshMembers(std::shared_ptr<PublicGuildInfo> guild, bool forceGet) {
    // The guild is passed along so that this very object is filled. If the fetch fails it keeps
    // its old members, and their names are still asked for below.
    if (forceGet || guild->Members().empty() || !_recentProfiles.Contains(guild->Id))
        co_await FetchProfile({.guildId = guild->Id}, guild);

    std::vector<std::int64_t> accountIds;
    for (const auto& member : guild->Members())
        accountIds.push_back(member->AccountId);
    std::erase(accountIds, _social.Services.GetAccountId());
    // Requests to join are known for his own guild only, and their senders need names as well.
    if (guild == _model.Guild()) {
        for (const auto& request : _model.Guild()->JoinRequests())
            accountIds.push_back(request.Player->AccountId);
    }
    co_await _social.GetManager<GamerIdManager>().GetGamerIds(std::move(accountIds), forceGet);
}

void GuildManager::RefreshMembersLater() { Forget(RefreshMembersAfter(60)); }

Task<> GuildManager::RefreshMembersAfter(double seconds) {
    co_await Delay(seconds);
    // Looked up after the wait, as he may have left or changed his guild during it.
    if (_model.IsGuilded()) co_await RefreshMembers(_model.Guild(), true);
}

Task<WebOutcome> GuildManager::Kick(std::int64_t accountId) {
    HvLogger::LogHvInfo(fmt::format("Kick {}", accountId));
    const auto guild = _model.Guild();
    WebServices::RemoveGuildMemberRequest request;
    request.Body.accountIds.Add(accountId);
    co_await request.SendAsync();
    if (!request.Continue()) co_return OutcomeOf(request);

    const auto& kicked = request.Payload->data->kickedAccountIds;
    for (const std::int64_t member : kicked) {
        // The player's own entry is cleared even if the guild on hand is no longer the same; only
        // the list of members depends on that.
        _social.Players.GetPlayer(member)->SetGuildMemberInfo(std::nullopt);
        if (IsStillIn(guild)) guild->RemoveMember(member);
    }
    // The server may agree to the command and still have kicked nobody, which counts as refused.
    co_return kicked.empty() ? WebOutcome::Refused : WebOutcome::Done;
}

Task<WebOutcome> GuildManager::ChangeRole(std::int64_t accountId, std::int64_t roleId) {
    HvLogger::LogHvInfo(fmt::format("Changing account {} to role {}.", accountId, roleId));
    const auto guild = _model.Guild();
    WebServices::ChangeGuildRoleRequest request({accountId, roleId});
    co_await request.SendAsync();
    if (request.Continue() && IsStillIn(guild)) _model.ChangeRole(accountId, roleId);
    co_return OutcomeOf(request);
}

Task<WebOutcome> GuildManager::PromoteToLeader(std::int64_t accountId) {
    HvLogger::LogHvInfo(fmt::format("Promoting {} to leader.", accountId));
    const auto guild = _model.Guild();
    WebServices::TransferGuildMastershipRequest request({accountId});
    co_await request.SendAsync();
    if (request.Continue() && IsStillIn(guild)) _model.PromoteToLeader(accountId);
    co_return OutcomeOf(request);
}

}  // namespace Havrel
