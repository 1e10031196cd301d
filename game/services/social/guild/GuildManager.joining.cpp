#include "game/services/social/guild/GuildManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "backend/services/guilds/members/DeclineGuildInviteRequest.h"
#include "backend/services/guilds/members/RefuseJoinGuildRequest.h"
#include "data/logging/HvLogger.h"
#include "game/services/social/SocialManager.h"

namespace Havrel {

Task<AnswerCode<WebServices::JoinGuildResponse>> GuildManager::RequestJoinGuild(
    std::shared_ptr<PublicGuildInfo> guild) {
    HvLogger::LogHvInfo("RequestJoinGuild");
    WebServices::JoinGuildRequest request({guild->Id});
    co_await request.SendAsync();
    if (request.Continue())
        _model.AddRequestedJoin({guild, ToUnixTimestamp(_social.Services.GetCurrentNetworkDateTime() +
                                                        GuildModel::RequestLifetime)});
    co_return CodeOf(request);
}

Task<AnswerCode<WebServices::QuitJoinGuildResponse>> GuildManager::JoinGuild(std::int64_t guildId) {
    HvLogger::LogHvInfo("RequestJoinGuild");
    WebServices::QuitJoinGuildRequest request({.guildId = guildId});
    co_await request.SendAsync();
    if (request.Continue()) co_await GetCurrentGuild({.IsForced = true, .FromUserAction = true});
    co_return CodeOf(request);
}

Task<AnswerCode<WebServices::AcceptGuildInviteResponse>> GuildManager::AcceptGuildInvite(
    GuildInvitationInfo invitation) {
    const std::int64_t guildId = invitation.Guild->Id;
    WebServices::AcceptGuildInviteRequest request(
        {.accountIdSender = invitation.Inviter, .guildId = guildId});
    co_await request.SendAsync();
    if (request.Continue()) {
        _model.RemoveInvitation(invitation);
        WebServices::GetGuildProfileRequest profile({.guildId = guildId});
        co_await profile.SendAsync();
        _model.SetJoined(invitation, profile.Continue() ? &*profile.Payload->data : nullptr);
        RememberGuild(guildId);
    }
    co_return CodeOf(request);
}

Task<bool> GuildManager::DeclineGuildInvite(GuildInvitationInfo invitation) {
    WebServices::DeclineGuildInviteRequest request(
        {.guildId = invitation.Guild->Id, .accountIdSender = invitation.Inviter});
    co_await request.SendAsync();
    if (request.Continue()) _model.RemoveInvitation(invitation);
    co_return request.Continue();
}

Task<AnswerCode<WebServices::GuildInviteEntry>> GuildManager::InviteMember(std::int64_t accountId) {
    using enum WebServices::GuildInviteEntry::FailureReasonCode;
    HvLogger::LogHvInfo(fmt::format("InviteMember {}", accountId));
    const auto guild = _model.Guild();
    WebServices::SendGuildInviteRequest request;
    request.Body.accountIds.Add(accountId);
    co_await request.SendAsync();
    if (!request.Continue()) co_return std::nullopt;

    const auto& entries = request.Payload->data->guildInvitations;
    const auto code = entries.empty() ? ServerSideError : entries.front().failureReasonCode;
    if ((code == None || code == InvitationExistAlready) && IsStillIn(guild)) guild->AddInvited(accountId);
    co_return code;
}

Task<GuildManager::Invitation> GuildManager::InviteMember(std::string gamerId) {
    using enum WebServices::SendGuildInviteByGamerIdResponse::FailureReasonCode;
    HvLogger::LogHvInfo("InviteMember " + gamerId);
    const auto guild = _model.Guild();
    WebServices::SendGuildInviteByGamerId request({gamerId});
    co_await request.SendAsync();

    const Invitation invitation{CodeOf(request),
                                request.HasPayloadData() ? request.Payload->data->accountId : 0};
    if ((invitation.Code == None || invitation.Code == AlreadyExist) && IsStillIn(guild))
        guild->AddInvited(invitation.AccountId);
    co_return invitation;
}

Task<std::vector<WebServices::AcceptJoinRequest>> GuildManager::AcceptJoinGuild(
    std::vector<std::int64_t> accountIds) {
    HvLogger::LogHvInfo(fmt::format("AcceptJoinGuild {}", fmt::join(accountIds, ", ")));
    const auto guild = _model.Guild();
    WebServices::AcceptJoinGuildRequest request;
    request.Body.accountIdSenders.AddRange(accountIds);
    co_await request.SendAsync();

    if (request.Continue() && !request.Payload->data->guildJoinRequests.empty()) {
        if (IsStillIn(guild)) _model.OnChanged(true);
        if (IsStillIn(guild)) guild->SetInfo(*request.Payload->data, _model.Roles());
        co_return request.Payload->data->guildJoinRequests;
    }
    std::vector<WebServices::AcceptJoinRequest> failures;
    for (const std::int64_t accountId : request.Body.accountIdSenders)
        failures.push_back({WebServices::AcceptJoinRequest::FailureReasonCode::InternalError, accountId});
    co_return failures;
}

Task<> GuildManager::DeclineJoinGuild(std::vector<std::int64_t> accountIds) {
    HvLogger::LogHvInfo(fmt::format("DeclineJoinGuild {}", fmt::join(accountIds, ", ")));
    const auto guild = _model.Guild();
    WebServices::RefuseJoinGuildRequest request;
    request.Body.accountIdSenders.AddRange(accountIds);
    co_await request.SendAsync();
    if (!request.Continue() || !IsStillIn(guild)) co_return;
    guild->SetInfo(*request.Payload->data);
    _model.OnChanged(true);
}

Task<> GuildManager::AcceptAllJoinRequests(std::shared_ptr<GuildInfo> guild) {
    // Those that expire first go last, where the limit of the command spares them.
    auto requests = guild->JoinRequests();
    if (requests.empty()) co_return;
    std::ranges::stable_sort(requests, std::ranges::greater(),
                             &PlayerJoinRequestInfo::ExpirationDateInMillis);
    std::vector<std::int64_t> accountIds;
    for (const auto& request : requests)
        accountIds.push_back(request.Player->AccountId);

    std::vector<std::int64_t> withoutRoom;
    for (const auto& [code, accountId] : co_await AcceptJoinGuild(std::move(accountIds))) {
        if (code == WebServices::AcceptJoinRequest::FailureReasonCode::GuildFull)
            withoutRoom.push_back(accountId);
    }
    if (!withoutRoom.empty()) co_await DeclineJoinGuild(std::move(withoutRoom));
}

}  // namespace Havrel
