/*
 * Keeps the guild records consistent while accounts found, join, leave or are thrown out of
 * guilds. Guild lookups go through AllGuilds, which first clears expired offers, so callers don't
 * test for expiry themselves. Membership changes go together with chat access and system messages.
 * Permission and capacity aren't tested by the functions that change membership; callers have to
 * do that first.
 */
#include "stand-in/social/Guild.h"

#include <algorithm>
#include <functional>

#include "backend/chat/messages/CoreSystemMessages.h"
#include "stand-in/chat/Chat.h"
#include "support/text/LetterCase.h"

namespace StandIn {

using namespace WebServices;

namespace {

// Clears the account's invitations and requests in all guilds, not just the one joined, so none
// can be accepted later.
void DropOffers(Call& call, std::int64_t accountId) {
    const auto isHis = [&](const Guild::Offer& offer) { return offer.AccountId == accountId; };
    for (Guild* const guild : AllGuilds(call)) {
        std::erase_if(guild->Invitations, isHis);
        std::erase_if(guild->Requests, isHis);
    }
}

// Membership and chat access end together. Posting is left to the callers, since its order differs
// between leaving and being kicked.
void Remove(Call& call, Guild& guild, std::int64_t accountId) {
    std::erase_if(guild.Members, [&](const auto& member) { return member.AccountId == accountId; });
    RevokeChatAccess(call, accountId, guild.Channel());
}

Guild* FindGuildWhere(Call& call, const std::function<bool(Guild&)>& matches) {
    for (Guild* const guild : AllGuilds(call)) {
        if (matches(*guild)) return guild;
    }
    return nullptr;
}

}  // namespace

Guild::Member* Guild::FindMember(std::int64_t accountId) {
    const auto found = std::ranges::find(Members, accountId, &Member::AccountId);
    return found == Members.end() ? nullptr : &*found;
}

// Neither lookup is tested, so the account must be a member and its RoleId one of those in
// GuildRoles.
const GuildRole& Guild::RoleOf(std::int64_t accountId) {
    return *std::ranges::find(GuildRoles(), FindMember(accountId)->RoleId, &GuildRole::guildRoleId);
}

// The member test must stay first, because RoleOf can't take an outsider. For outsiders the answer
// is false.
bool Guild::Allows(std::int64_t accountId, GuildPermission permission) {
    return FindMember(accountId) && std::ranges::count(RoleOf(accountId).permissions, permission) > 0;
}

const std::vector<GuildRole>& GuildRoles() {
    static const std::vector<GuildRole> roles = [] {
        using enum GuildPermission;
        // The last value is the rank, and a lower one ranks higher: master 1, officer 10, member
        // 99.
        GuildRole member{Guild::MemberRole,
                         {ViewGuildMembersProfile, ViewGuildMembersList, ChatWithinGuild,
                          InvitePlayersGuildOpenToAll, LeaveGuild},
                         "MEMBER",
                         99};
        GuildRole officer{Guild::OfficerRole, member.permissions, "OFFICER", 10};
        officer.permissions.insert(
            officer.permissions.end(),
            {EditGuildSettings, UpdateGuildBasicInformation, PromoteDemoteOtherGuildMembers,
             RemovePlayerFromGuild, AcceptRefuseGuildJoinRequests, InvitePlayersGuildInviteOnly});
        GuildRole master{Guild::MasterRole, officer.permissions, "MASTER", 1};
        master.permissions.insert(master.permissions.end(), {PromoteOtherMemberToLeader, DeleteGuild});
        // The master's list starts as a copy of the officer's, which holds this permission by way
        // of the member's, so it has to be taken out again. Otherwise a master could quit and
        // leave the guild without one.
        std::erase(master.permissions, LeaveGuild);
        return std::vector{master, member, officer};
    }();
    return roles;
}

std::vector<Guild*> AllGuilds(Call& call) {
    // An offer lapses at the very millisecond it expires: made at 1000, it is gone once Now
    // reaches 259201000.
    const auto hasExpired = [&](const Guild::Offer& offer) { return offer.ExpiresAt() <= call.Now; };
    const std::vector<Guild*> guilds = call.All<Guild>();
    for (Guild* const guild : guilds) {
        std::erase_if(guild->Invitations, hasExpired);
        std::erase_if(guild->Requests, hasExpired);
    }
    return guilds;
}

Guild* FindGuild(Call& call, std::int64_t guildId) {
    return FindGuildWhere(call, [&](const Guild& guild) { return guild.Id == guildId; });
}

Guild* FindGuild(Call& call, std::string_view alias) {
    return FindGuildWhere(call, [&](const Guild& guild) { return EqualsIgnoreCase(guild.Alias, alias); });
}

Guild* GuildOf(Call& call, std::int64_t accountId) {
    return FindGuildWhere(call, [&](Guild& guild) { return guild.FindMember(accountId) != nullptr; });
}

Guild& FoundGuild(Call& call, std::int64_t master, Guild guild) {
    DropOffers(call, master);
    // The id comes first because the storage key below is made from it. Deleting the guild needs
    // the same key.
    guild.Id = call.NextNumber("guild");
    guild.CreatedAt = call.Now;
    guild.Members.insert(guild.Members.begin(), {master, Guild::MasterRole});
    return call.Shared<Guild>(std::to_string(guild.Id)) = guild;
}

void JoinGuild(Call& call, Guild& guild, std::int64_t accountId) {
    // An account is in one guild at most, so the former one is left before the new one is entered.
    if (Guild* const former = GuildOf(call, accountId)) LeaveGuild(call, *former, accountId);
    DropOffers(call, accountId);
    // The newcomer isn't on the list yet, so only the existing members are notified.
    for (const Guild::Member& member : guild.Members)
        NotifyOfGuild(call, guild, member.AccountId, 5, {{"newMemberAccountId", std::to_string(accountId)}});
    guild.Members.push_back({accountId});

    UserJoinedGuild joined;
    joined.MemberId = accountId;
    PostSystemMessage(call, guild.Channel(), joined);
}

void LeaveGuild(Call& call, Guild& guild, std::int64_t accountId) {
    Remove(call, guild, accountId);
    UserLeftGuild left;
    left.MemberId = accountId;
    PostSystemMessage(call, guild.Channel(), left);
}

void KickFromGuild(Call& call, Guild& guild, std::int64_t accountId) {
    UserKickedFromGuild kicked;
    kicked.MemberId = accountId;
    kicked.ChangeMemberId = call.AccountId;
    PostSystemMessage(call, guild.Channel(), kicked);  // while he still listens
    NotifyOfGuild(call, guild, accountId, 2);
    Remove(call, guild, accountId);
}

void NotifyOfGuild(Call& call, const Guild& guild, std::int64_t accountId, int action, Notification data) {
    data.insert(
        {{"feature", "guild"}, {"action", std::to_string(action)}, {"guildId", std::to_string(guild.Id)}});
    SendNotification(call, accountId, std::move(data));
}

}  // namespace StandIn
