/*
 * Answers the web requests that change who is in a guild and with what role: invitations, requests
 * to join, quitting, kicks, promotions and the transfer of mastership. Handlers look up the guild
 * and test permission and state before they change anything, because JoinGuild, LeaveGuild and
 * KickFromGuild don't test these themselves. Some handlers return a reason code through
 * AddDeciding; others fill the response themselves, as the batches do with an outcome for each
 * account.
 */
#include <algorithm>

#include "backend/chat/messages/CoreSystemMessages.h"
#include "backend/services/guilds/members/AcceptGuildInviteRequest.h"
#include "backend/services/guilds/members/AcceptJoinGuildRequest.h"
#include "backend/services/guilds/members/ChangeGuildRoleRequest.h"
#include "backend/services/guilds/members/DeclineGuildInviteRequest.h"
#include "backend/services/guilds/members/JoinGuildRequest.h"
#include "backend/services/guilds/members/QuitJoinGuildRequest.h"
#include "backend/services/guilds/members/RefuseJoinGuildRequest.h"
#include "backend/services/guilds/members/RemoveGuildMemberRequest.h"
#include "backend/services/guilds/members/SendGuildInviteByGamerId.h"
#include "backend/services/guilds/members/SendGuildInviteRequest.h"
#include "backend/services/guilds/members/TransferGuildMastershipRequest.h"
#include "backend/services/guilds/profile/QuitGuildRequest.h"
#include "stand-in/accounts/GamerIds.h"
#include "stand-in/chat/Chat.h"
#include "stand-in/social/Guild.h"
#include "stand-in/social/Social.h"
#include "stand-in/world/Commands.h"

namespace StandIn {
namespace {

using namespace WebServices;

/// For a handler that is a function from the body to the reason in the answer.
template <class Command, class Decide>
void AddDeciding(Commands& commands, Decide decide) {
    // The handler is copied into the lambda, which is used after this function has returned. Its
    // return type must fit the response's failureReasonCode.
    commands.Web.Add<Command>([decide](Call& call, const auto& body, auto& response) {
        response.failureReasonCode = decide(call, body);
    });
}

/// The caller's guild, if his role there allows it.
Guild* GuildAllowing(Call& call, GuildPermission permission) {
    // Null both for no guild and for a missing permission, so callers can't tell the two apart.
    Guild* const guild = GuildOf(call, call.AccountId);
    return guild && guild->Allows(call.AccountId, permission) ? guild : nullptr;
}

bool HasOffer(const std::vector<Guild::Offer>& offers, std::int64_t accountId) {
    // Doesn't look at expiry. The guild has to come from a fresh lookup, which has cleared the
    // expired offers.
    return std::ranges::count(offers, accountId, &Guild::Offer::AccountId) > 0;
}

bool RemoveOffer(std::vector<Guild::Offer>& offers, std::int64_t accountId) {
    return std::erase_if(offers, [&](const auto& offer) { return offer.AccountId == accountId; }) > 0;
}

bool MayLeave(Call& call) {
    // Without a guild there is nothing to leave, so the answer is true. A master gets false,
    // because his role lacks LeaveGuild; he has to transfer the guild or delete it first.
    return !GuildOf(call, call.AccountId) || GuildAllowing(call, GuildPermission::LeaveGuild);
}

bool Outranks(Guild& guild, std::int64_t one, std::int64_t other) {
    // A lower order is a higher rank, and equals don't outrank each other: an officer (10)
    // outranks a member (99), but neither another officer nor himself. Both accounts must be
    // members, as RoleOf requires.
    return guild.RoleOf(one).roleHierarchyOrder < guild.RoleOf(other).roleHierarchyOrder;
}

GuildInviteEntry::FailureReasonCode Invite(Call& call, std::int64_t accountId) {
    using enum GuildInviteEntry::FailureReasonCode;
    using enum GuildPermission;
    Guild* const guild = GuildOf(call, call.AccountId);
    // In an open guild every role may invite; otherwise it takes an officer or the master. Having
    // no guild, inviting a fellow member and lacking the permission share one code.
    if (!guild || guild->FindMember(accountId) ||
        !guild->Allows(call.AccountId, guild->Type == GuildType::Open ? InvitePlayersGuildOpenToAll
                                                                      : InvitePlayersGuildInviteOnly))
        return ServerSideError;
    // A second invitation is refused while the first is pending, whoever sent it, so an account
    // has at most one per guild.
    if (HasOffer(guild->Invitations, accountId)) return InvitationExistAlready;
    guild->Invitations.push_back({accountId, call.AccountId, call.Now});
    NotifyOfGuild(call, *guild, accountId, 1, {{"accountIdSender", std::to_string(call.AccountId)}});
    return None;
}

void InviteAll(Call& call, const GuildInviteBody& body, GuildInviteResponse& response) {
    // Accounts are handled one by one, so a failure doesn't stop the rest. A valid id listed twice
    // gets None and then InvitationExistAlready.
    for (const std::int64_t accountId : body.accountIds)
        response.guildInvitations.push_back({accountId, Invite(call, accountId)});
}

void InviteByGamerId(Call& call, const SendGuildInviteByGamerIdBody& body,
                     SendGuildInviteByGamerIdResponse& response) {
    using enum SendGuildInviteByGamerIdResponse::FailureReasonCode;
    using Invited = GuildInviteEntry::FailureReasonCode;
    const auto accountId = FindByGamerId(call, body.gamerId);
    if (!accountId) {
        response.failureReasonCode = GamerIdNotFound;
        return;
    }
    const Invited code = Invite(call, *accountId);
    // Any other failure of Invite, such as a missing permission, is reported as NotInGuild.
    response = {*accountId, code == Invited::None                     ? None
                            : code == Invited::InvitationExistAlready ? AlreadyExist
                                                                      : NotInGuild};
}

auto AcceptInvite(Call& call, const AcceptGuildInviteBody& body) {
    using enum AcceptGuildInviteResponse::FailureReasonCode;
    Guild* const guild = FindGuild(call, body.guildId);
    if (!guild) return GuildNotFound;
    // FindGuild has cleared the expired offers, so a late acceptance ends here.
    if (!HasOffer(guild->Invitations, call.AccountId)) return InvitationNotFound;
    // The caller may still be in another guild, which JoinGuild makes him leave. It doesn't ask
    // whether he may, so that is settled here.
    if (!MayLeave(call)) return IsNotAuthorized;
    if (guild->IsFull()) return GuildIsFull;
    JoinGuild(call, *guild, call.AccountId);
    return None;
}

auto DeclineInvite(Call& call, const DeclineGuildInviteBody& body) {
    using enum DeclineGuildInviteResponse::FailureReasonCode;
    Guild* const guild = FindGuild(call, body.guildId);
    return guild && RemoveOffer(guild->Invitations, call.AccountId) ? None : InvitationNotFound;
}

auto AskToJoin(Call& call, const JoinGuildBody& body) {
    using enum JoinGuildResponse::FailureReasonCode;
    Guild* const guild = FindGuild(call, body.guildId);
    if (!guild) return GuildNotFound;
    // Unlike accepting an invitation, asking to join requires the caller to be without a guild.
    if (GuildOf(call, call.AccountId)) return AlreadyInGuild;
    if (HasOffer(guild->Requests, call.AccountId)) return RequestAlreadyExists;
    guild->Requests.push_back({.AccountId = call.AccountId, .MadeAt = call.Now});
    // Only those who can decide on the request hear of it: the officers and the master.
    for (const Guild::Member& member : guild->Members) {
        if (guild->Allows(member.AccountId, GuildPermission::AcceptRefuseGuildJoinRequests))
            NotifyOfGuild(call, *guild, member.AccountId, 9,
                          {{"accountIdSender", std::to_string(call.AccountId)}});
    }
    return None;
}

auto AcceptRequest(Call& call, std::int64_t accountId) {
    using enum AcceptJoinRequest::FailureReasonCode;
    Guild* const guild = GuildAllowing(call, GuildPermission::AcceptRefuseGuildJoinRequests);
    if (!guild) return InternalError;
    if (GuildOf(call, accountId)) return AlreadyInGuild;
    if (!HasOffer(guild->Requests, accountId)) return RequestNotFound;
    // Counted anew for each account in a batch: with 24 members and two valid requests, the first
    // is let in as the 25th and the second gets GuildFull.
    if (guild->IsFull()) return GuildFull;
    JoinGuild(call, *guild, accountId);
    NotifyOfGuild(call, *guild, accountId, 10);
    return None;
}

void AcceptRequests(Call& call, const AcceptJoinGuildBody& body, AcceptJoinGuildResponse& response) {
    for (const std::int64_t accountId : body.accountIdSenders)
        response.guildJoinRequests.push_back({AcceptRequest(call, accountId), accountId});
}

void RefuseRequests(Call& call, const RefuseJoinGuildBody& body, RefuseJoinGuildResponse& response) {
    using enum RefuseJoinRequest::FailureReasonCode;
    Guild* const guild = GuildAllowing(call, GuildPermission::AcceptRefuseGuildJoinRequests);
    for (const std::int64_t accountId : body.accountIdSenders) {
        // Refusing an account that has no request counts as success too; the code depends on the
        // caller's permission alone.
        if (guild) RemoveOffer(guild->Requests, accountId);
        response.guildJoinRequests.push_back({guild ? None : InternalError, accountId});
    }
}

auto QuitAndJoin(Call& call, const QuitJoinGuildBody& body) {
    using enum QuitJoinGuildResponse::FailureReasonCode;
    // The id takes precedence over the alias, which is matched without regard to case.
    Guild* const guild =
        body.guildId ? FindGuild(call, *body.guildId) : FindGuild(call, body.exactGuildAlias.value_or(""));
    if (!guild) return GuildNotFound;
    if (!MayLeave(call)) return IsGuildMaster;
    if (guild->Type != GuildType::Open) return ClosedGuild;
    if (guild->IsFull()) return GuildIsFull;
    // JoinGuild does the quitting as well. The refusals all come before it, so a failed request
    // leaves the caller in his present guild.
    JoinGuild(call, *guild, call.AccountId);
    return None;
}

auto Quit(Call& call, const QuitGuildBody&) {
    using enum QuitGuildResponse::FailureReasonCode;
    Guild* const guild = GuildOf(call, call.AccountId);
    if (!guild) return IsNotInGuild;
    if (!MayLeave(call)) return IsNotAuthorized;
    LeaveGuild(call, *guild, call.AccountId);
    return None;
}

void RemoveMembers(Call& call, const RemoveGuildMemberBody& body, RemoveGuildMemberResponse& response) {
    Guild* const guild = GuildAllowing(call, GuildPermission::RemovePlayerFromGuild);
    if (!guild) response.failureReasonCode = RemoveGuildMemberResponse::FailureReasonCode::IsNotAuthorized;
    for (const std::int64_t accountId : body.accountIds) {
        // FindMember has to precede Outranks, which needs both to be members. Since a kick takes
        // effect at once, an id listed twice lands among the kicked and then among the not
        // removed.
        const bool goes =
            guild && guild->FindMember(accountId) && Outranks(*guild, call.AccountId, accountId);
        if (goes) KickFromGuild(call, *guild, accountId);
        (goes ? response.kickedAccountIds : response.notRemovedAccountIds).push_back(accountId);
    }
}

template <class Message>
void PostRoleChange(Call& call, const Guild& guild, const ChangeGuildRoleBody& change) {
    Message message;
    // MemberId is the account whose role changes, and ChangedMemberId the one who changed it.
    message.MemberId = change.accountId;
    message.ChangedMemberId = call.AccountId;
    message.RoleId = change.guildRoleId;
    PostSystemMessage(call, guild.Channel(), message);
}

auto ChangeRole(Call& call, const ChangeGuildRoleBody& body) {
    using enum ChangeGuildRoleResponse::FailureReasonCode;
    Guild* const guild = GuildAllowing(call, GuildPermission::PromoteDemoteOtherGuildMembers);
    if (!guild) return IsNotAuthorized;
    if (!guild->FindMember(body.accountId)) return UserNotInGuild;
    // The master's role can't be given here; that takes Transfer, which also takes it from the
    // present master.
    if (body.guildRoleId != Guild::MemberRole && body.guildRoleId != Guild::OfficerRole) return UnknownRoleId;
    // An officer can promote a member but can't change another officer or the master, and nobody
    // can change himself.
    if (!Outranks(*guild, call.AccountId, body.accountId)) return MemberHierarchyIsHigher;

    guild->FindMember(body.accountId)->RoleId = body.guildRoleId;
    (body.guildRoleId == Guild::OfficerRole ? PostRoleChange<UserPromoted>
                                            : PostRoleChange<UserDemoted>)(call, *guild, body);
    for (const Guild::Member& member : guild->Members) {
        NotifyOfGuild(call, *guild, member.AccountId, 11,
                      {{"promoterAccountId", std::to_string(call.AccountId)},
                       {"accountId", std::to_string(body.accountId)},
                       {"roleId", std::to_string(body.guildRoleId)}});
    }
    return None;
}

auto Transfer(Call& call, const TransferGuildMastershipBody& body) {
    using enum TransferGuildMastershipResponse::FailureReasonCode;
    Guild* const guild = GuildAllowing(call, GuildPermission::PromoteOtherMemberToLeader);
    if (!guild) return IsNotAuthorized;
    if (body.accountId == call.AccountId) return IsCallerAccountId;
    if (!guild->FindMember(body.accountId)) return PlayerNotInGuild;

    // The former master becomes a plain member, not an officer. The two writes belong together, so
    // that the guild keeps exactly one master.
    guild->FindMember(call.AccountId)->RoleId = Guild::MemberRole;
    guild->FindMember(body.accountId)->RoleId = Guild::MasterRole;
    GuildLeadershipTransferred transferred;
    transferred.MemberId = body.accountId;
    PostSystemMessage(call, guild->Channel(), transferred);
    for (const Guild::Member& member : guild->Members)
        NotifyOfGuild(call, *guild, member.AccountId, 6,
                      {{"accountIdGuildMaster", std::to_string(body.accountId)}});
    return None;
}

}  // namespace

void AddGuildMemberCommands(Commands& commands) {
    commands.Web.Add<SendGuildInviteRequest>(InviteAll);
    commands.Web.Add<SendGuildInviteByGamerId>(InviteByGamerId);
    commands.Web.Add<AcceptJoinGuildRequest>(AcceptRequests);
    commands.Web.Add<RefuseJoinGuildRequest>(RefuseRequests);
    commands.Web.Add<RemoveGuildMemberRequest>(RemoveMembers);
    AddDeciding<AcceptGuildInviteRequest>(commands, AcceptInvite);
    AddDeciding<DeclineGuildInviteRequest>(commands, DeclineInvite);
    AddDeciding<JoinGuildRequest>(commands, AskToJoin);
    AddDeciding<QuitJoinGuildRequest>(commands, QuitAndJoin);
    AddDeciding<QuitGuildRequest>(commands, Quit);
    AddDeciding<ChangeGuildRoleRequest>(commands, ChangeRole);
    AddDeciding<TransferGuildMastershipRequest>(commands, Transfer);
}

}  // namespace StandIn
