/*
 * Brings players and guilds together: the player's own requests and the invitations he gets, and
 * those that his guild sends or decides on. A command sends its request, waits, and changes the
 * model once the answer has come. What acts for the player's guild takes hold of it before the
 * wait, and touches it afterwards only if IsStillIn finds the same object. Requests to join are
 * also kept in the preferences, where TellOfAnswers compares them with a later fetch and turns the
 * differences into news. JoinGuild and AcceptGuildInvite wipe that record.
 */
#include "game/services/social/guild/GuildManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "backend/services/guilds/members/DeclineGuildInviteRequest.h"
#include "backend/services/guilds/members/RefuseJoinGuildRequest.h"
#include "backend/storage/Preferences.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/SocialManager.h"

namespace Havrel {
namespace {

// Tied to the account that made the requests, so that another one on the same device gets no news
// of them.
struct RememberedRequests {
    struct Request {
        OvrinNet::FieldTable Fields() {
            return {{"Guild", Guild}, {"Alias", Alias}, {"Icon", Icon}, {"Expiry", Expiry}};
        }

        std::int64_t Guild = 0;
        std::string Alias;
        std::int64_t Icon = 0;
        std::int64_t Expiry = 0;
    };

    OvrinNet::FieldTable Fields() { return {{"Account", Account}, {"Requests", Requests}}; }

    std::int64_t Account = 0;
    std::vector<Request> Requests;
};

}  // namespace

// Replaces the whole record instead of adding to it, so callers pass every open request, or an
// empty list to wipe it.
void GuildManager::RememberRequests(const std::vector<GuildRequestJoinInfo>& requests) {
    const auto preferences = _social.Services.Root().GetBinding<OvrinNet::Preferences>();
    if (requests.empty()) {
        // With nothing stored there is nothing to remove, and the write to disk is spared as well.
        if (!preferences->Exist(RequestsKey)) return;
        preferences->Remove(RequestsKey);
    } else {
        RememberedRequests remembered{_social.Services.GetAccountId(), {}};
        for (const auto& [guild, expiry] : requests)
            remembered.Requests.push_back(
                {guild->Id, guild->InternalAlias.value_or(""), guild->IconId, expiry});
        preferences->SetStructure(RequestsKey, remembered);
    }
    preferences->SaveToDisk();
}

void GuildManager::TellOfAnswers() {
    const auto preferences = _social.Services.Root().GetBinding<OvrinNet::Preferences>();
    const auto remembered = preferences->TryGet<RememberedRequests>(RequestsKey);
    // The old record has to be read before this, which overwrites it with what is open now. As it
    // also comes before the return below, a record of another account is replaced too.
    RememberRequests(_model.RequestedJoin());
    if (!remembered || remembered->Account != _social.Services.GetAccountId()) return;

    const std::int64_t guildId = _model.IsGuilded() ? _model.Guild()->Id : 0;
    for (const auto& [guild, alias, icon, expiry] : remembered->Requests) {
        // Only the expiry is stored, so the time of the request is reckoned back from it. Were the
        // lifetime seven days, a request expiring on day 10 was made on day 3. If a fetch asked
        // for on day 5 doesn't list it, it was declined; one from day 2 couldn't know of it, and
        // by day 11 it would have run out by itself.
        const DateTime madeAt = FromUnixTimestamp(expiry) - GuildModel::RequestLifetime;
        const bool isDeclined = guildId == 0 && !_model.IsAsked(guild) && madeAt < _knownAsOf &&
                                FromUnixTimestamp(expiry) > _knownAsOf;
        // Once he is in a guild, isDeclined is false throughout, so only the request to that very
        // guild makes news, as accepted.
        if (guild == guildId || isDeclined)
            _model.AddNews({isDeclined ? GuildNews::Kind::Declined : GuildNews::Kind::Accepted,
                            std::make_shared<PublicGuildInfo>(_social.Players, guild, alias, icon)});
    }
}

Task<AnswerCode<WebServices::JoinGuildResponse>> GuildManager::RequestJoinGuild(
    std::shared_ptr<PublicGuildInfo> guild) {
    HvLogger::LogHvInfo("RequestJoinGuild");
    WebServices::JoinGuildRequest request({guild->Id});
    co_await request.SendAsync();
    if (request.Continue()) {
        // The expiry is worked out here from the network's time; TellOfAnswers takes the same
        // lifetime off again.
        _model.AddRequestedJoin({guild, ToUnixTimestamp(_social.Services.GetCurrentNetworkDateTime() +
                                                        GuildModel::RequestLifetime)});
        RememberRequests(_model.RequestedJoin());
    }
    co_return CodeOf(request);
}

Task<AnswerCode<WebServices::QuitJoinGuildResponse>> GuildManager::JoinGuild(std::int64_t guildId) {
    HvLogger::LogHvInfo("RequestJoinGuild");
    WebServices::QuitJoinGuildRequest request({.guildId = guildId});
    co_await request.SendAsync();
    if (request.Continue()) {
        // Wiped before the fetch, or a request left over for this guild could be told as accepted,
        // though he has joined by himself.
        RememberRequests({});
        // A failed fetch doesn't alter the result, which is that of the joining alone.
        if (!co_await GetCurrentGuild({.IsForced = true, .FromUserAction = true})) _model.OnRefreshRequired();
    }
    co_return CodeOf(request);
}

Task<AnswerCode<WebServices::AcceptGuildInviteResponse>> GuildManager::AcceptGuildInvite(
    GuildInvitationInfo invitation) {
    using enum WebServices::AcceptGuildInviteResponse::FailureReasonCode;
    const std::int64_t guildId = invitation.Guild->Id;
    WebServices::AcceptGuildInviteRequest request(
        {.accountIdSender = invitation.Inviter, .guildId = guildId});
    co_await request.SendAsync();
    if (request.Continue()) {
        _model.RemoveInvitation(invitation);
        WebServices::GetGuildProfileRequest profile({.guildId = guildId});
        co_await profile.SendAsync();
        // The joining stands even if the profile hasn't come; SetJoined then gets null and has
        // only the invitation to go by.
        _model.SetJoined(invitation, profile.Continue() ? &*profile.Payload->data : nullptr);
        RememberGuild(guildId);
        RememberRequests({});
    }
    const auto code = CodeOf(request);
    // Neither can be accepted any more. Without an answer the code is empty and matches neither,
    // so the invitation stays for another try.
    if (code == GuildNotFound || code == InvitationNotFound) _model.RemoveInvitation(invitation);
    co_return code;
}

Task<bool> GuildManager::DeclineGuildInvite(GuildInvitationInfo invitation) {
    WebServices::DeclineGuildInviteRequest request(
        {.guildId = invitation.Guild->Id, .accountIdSender = invitation.Inviter});
    co_await request.SendAsync();
    // One that the server has no more is turned down as well.
    const auto code = CodeOf(request);
    if (code) _model.RemoveInvitation(invitation);
    co_return code.has_value();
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
    // One id was sent, so the first entry is its outcome. Success without entries counts as
    // ServerSideError.
    const auto code = entries.empty() ? ServerSideError : entries.front().failureReasonCode;
    // One who had been invited before is marked too, since the invitation exists either way.
    if ((code == None || code == InvitationExistAlready) && IsStillIn(guild)) guild->AddInvited(accountId);
    co_return code;
}

Task<GuildManager::Invitation> GuildManager::InviteMember(std::string gamerId) {
    using enum WebServices::SendGuildInviteByGamerIdResponse::FailureReasonCode;
    HvLogger::LogHvInfo("InviteMember " + gamerId);
    const auto guild = _model.Guild();
    WebServices::SendGuildInviteByGamerId request({gamerId});
    co_await request.SendAsync();

    // The caller knows only the gamer id, so the account comes from the answer, and is 0 when that
    // has no data.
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
    // Goes through the list in the request, not accountIds, as it holds what was really sent:
    // sixty ids given make fifty failures.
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
    // Latest expiry first. Of sixty requests, the ten with the most time left are cut off and stay
    // open.
    std::ranges::stable_sort(requests, std::ranges::greater(),
                             &PlayerJoinRequestInfo::ExpirationDateInMillis);
    std::vector<std::int64_t> accountIds;
    for (const auto& request : requests)
        accountIds.push_back(request.Player->AccountId);

    std::vector<std::int64_t> withoutRoom;
    // Only those without room are turned down. If the whole command fails, each comes back as
    // InternalError, and nobody is declined for it.
    for (const auto& [code, accountId] : co_await AcceptJoinGuild(std::move(accountIds))) {
        if (code == WebServices::AcceptJoinRequest::FailureReasonCode::GuildFull)
            withoutRoom.push_back(accountId);
    }
    if (!withoutRoom.empty()) co_await DeclineJoinGuild(std::move(withoutRoom));
}

}  // namespace Havrel
