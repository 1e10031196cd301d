/*
 * Runs both sides of friend invitations: it creates links for the player to share, and registers
 * and completes the link that brought the player here. Links that arrive before Initialize has
 * worked through the queue wait in _invite; later ones are sent at once. Each state the server
 * returns goes through Store into the PlayerStateService, where CompleteLinkIfDue and TryGetLink
 * read it back. Analytics are sent only while the event concerned is still running.
 */
#include "game/services/invites/InviteManager.h"

#include "backend/services/friends/DynamicLink.h"
#include "backend/services/friends/GetFriendRequestShareableLink.h"
#include "backend/services/friends/SendFriendRequestByToken.h"
#include "data/CompleteInviteLinkRequest.h"
#include "data/CompleteInviteLinkResponse.h"
#include "data/CreateInviteLinkRequest.h"
#include "data/CreateInviteLinkResponse.h"
#include "data/InviteEventInfo.h"
#include "data/InviteLinkInfo.h"
#include "data/InviteProgressionInfo.h"
#include "data/InviteState.h"
#include "data/RefreshInviteStateRequest.h"
#include "data/RefreshInviteStateResponse.h"
#include "data/RegisterInviteLinkRequest.h"
#include "data/RegisterInviteLinkResponse.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/tracking/facades/DeepLinkDi2Analytics.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

namespace WebServices = OvrinNet::WebServices;

/// Whose token it is. None, and reported, when it is nobody's or no answer has come.
Task<std::optional<std::int64_t>> BefriendInviter(std::string token) {
    WebServices::SendFriendRequestByToken request({std::move(token)});
    co_await request.SendAsync();
    if (!request.HasPayloadData() || request.Payload->data->friendRequests.empty()) {
        HvLogger::LogError("Did not receive any friends in the response");
        co_return std::nullopt;
    }
    // One token was sent, so only the first entry is read. It counts as a success only with both
    // an account id and no failure code.
    const auto& [accountId, failure] = request.Payload->data->friendRequests.front();
    if (accountId && failure == WebServices::SendFriendRequestByTokenResponse::FailureReasonCode::None)
        co_return accountId;
    HvLogger::LogError(fmt::format("Received a friend invite error for accountId {} and FailureReasonCode {}",
                                   accountId.value_or(0), static_cast<int>(failure)));
    co_return std::nullopt;
}

}  // namespace

InviteManager::InviteManager(Ref<Context> root, Ref<IDynamicLinks> links)
    : _root(std::move(root)), _links(std::move(links)) {
    // Subscribed from the start, so that links arriving before Initialize are queued by
    // ProcessLink.
    _links->LinkReceived += Bind<&InviteManager::ProcessLink>(this);
}

void InviteManager::ProcessLink(const std::string& url) {
    _initialized ? Forget(SendRegisterInviteLinkRequest(url)) : _invite.push_back(url);
}

Task<> InviteManager::Initialize() {
    // With the feature off, _initialized stays false, so links keep gathering in the queue and
    // none is registered.
    if (!IsActive(*_root, PseudoEnums::Feature::InviteFriend)) co_return;
    // The newest goes first: after A and B have come, B is registered before A. A link that
    // arrives during the wait joins the queue and is picked up by this same loop.
    while (!_invite.empty()) {
        std::string latest = std::move(_invite.back());
        _invite.pop_back();
        co_await SendRegisterInviteLinkRequest(std::move(latest));
    }
    // From here on, so that a link which comes meanwhile isn't left waiting.
    _initialized = true;
    co_await Refresh();
}

Task<> InviteManager::Refresh() {
    const auto answer = co_await _root->GetBinding<ServerDispatcher>()->Send(
        RefreshInviteStateRequest(), {.RetryCount = RequestRetryCount});
    if (!answer.Data) co_return;
    // Must come first, because CompleteLinkIfDue reads the state back from the PlayerStateService.
    Store(answer.Data->InviteState);
    // When he reached the level, the command or its answer may have been lost.
    CompleteLinkIfDue();
}

// A link's token lets anybody befriend its maker, so it stays out of the log.
Task<> InviteManager::SendRegisterInviteLinkRequest(std::string url) {
    const auto link = WebServices::DynamicLink::Parse(url);
    // The action is compared without regard to case, and a missing action or token is treated like
    // an empty one. Past this check the token can be read directly.
    if (!EqualsIgnoreCase(OrEmpty(link.Action), "friendRequest") || OrEmpty(link.Token).empty())
        co_return HvLogger::LogWarning("Link was not a friend request, ignoring " + url);
    // The inviter comes first, because the registration below needs the account id that this
    // answer brings. Without one nothing is registered.
    const auto inviter = co_await BefriendInviter(*link.Token);
    if (!inviter) co_return;

    RegisterInviteLinkRequest request;
    request.Token = *link.Token;
    request.AccountId = *inviter;
    DataResponse<RegisterInviteLinkResponse> answer;
    // A failed send ends in a warning, so the links still waiting in Initialize get their turn.
    try {
        answer = co_await _root->GetBinding<ServerDispatcher>()->Send(request);
    } catch (const Exception&) {
        co_return HvLogger::LogWarning("RegisterInviteLink returned no response");
    }
    if (answer.HasError())
        co_return HvLogger::LogWarning("RegisterInviteLink returned error " + answer.Error->Type);
    const auto& state = answer.Data->InviteState;
    Store(state);
    if (const auto event = InvitingEvent(*state)) {
        _root->GetBinding<DeepLinkDi2Analytics>()->SendRegisterInviteLinkEvent(
            state->ProgressionInfo->Token, state->ProgressionInfo->InviterAccountId, event->CompletionLevel);
    }
}

// Sends nothing unless the inviting event runs, the link isn't completed yet and the level is
// reached: for a CompletionLevel of 10, level 9 does nothing and level 10 sends. A missing state
// gives a null event, so the state is only read when it exists.
void InviteManager::CompleteLinkIfDue() {
    const auto state = _root->GetBinding<PlayerStateService>()->Get<InviteState>();
    const auto event = state ? InvitingEvent(*state) : nullptr;
    const int level = _root->GetBinding<PlayerInfoModel>()->CachedPlayerLevel();
    if (event && !state->ProgressionInfo->Completed && level >= event->CompletionLevel)
        Forget(CompleteLink());
}

Task<> InviteManager::CompleteLink() {
    const auto answer = co_await _root->GetBinding<ServerDispatcher>()->Send(CompleteInviteLinkRequest());
    if (answer.HasError()) co_return;
    const auto& state = answer.Data->InviteState;
    // Once a state marked as completed is stored, CompleteLinkIfDue sends no further command.
    Store(state);
    if (const auto event = InvitingEvent(*state)) {
        _root->GetBinding<DeepLinkDi2Analytics>()->SendFriendInviteCompletedEvent(
            state->ProgressionInfo->Token, state->ProgressionInfo->InviterAccountId, event->CompletionLevel);
    }
}

Task<std::string> InviteManager::CreateLink(std::string eventId) {
    // A recent link is returned without any request to the server.
    if (auto recent = TryGetLink(eventId)) co_return std::move(*recent);
    // The game may have just woken up, and a web request fails while it logs in again.
    co_await _root->GetBinding<ServerDispatcher>()->WhenConnected();
    WebServices::GetFriendRequestShareableLink ask;
    co_await ask.SendAsync();
    if (!ask.Continue() || !ask.HasPayloadData()) throw Exception("Did not receive a link to share.");
    const std::string longLink = ask.Payload->data->dynamicLink;

    CreateInviteLinkRequest request;
    // The server is told the event, the token cut from the long link, and the short link. The
    // short link is also what the caller gets.
    request.EventId = eventId;
    request.Token = GetToken(longLink);
    request.ShortLink = co_await _links->Shorten(longLink);
    const auto answer = co_await _root->GetBinding<ServerDispatcher>()->Send(request);
    Store(answer.Require()->InviteState);
    // If the event has ended meanwhile, only the analytics are skipped and the link is still
    // returned.
    if (const auto event = GetEvent(answer.Data->EventId)) {
        _root->GetBinding<DeepLinkDi2Analytics>()->SendCreateInviteLinkEvent(
            answer.Data->LinkInfo->Token, _root->GetBinding<LoginService>()->AccountId(),
            event->CompletionLevel);
    }
    co_return request.ShortLink;
}

// Takes what lies between the last slash and the next ampersand: "invite/abc&x=1" gives "abc".
// Without a slash, rfind returns npos and adding 1 wraps it to 0, so the text is read from its
// start. Without an ampersand it is read to its end.
std::string InviteManager::GetToken(std::string_view longLink) {
    const std::string_view last = longLink.substr(longLink.rfind('/') + 1);
    return std::string(last.substr(0, last.find('&')));
}

std::optional<std::string> InviteManager::TryGetLink(std::string_view eventId) const {
    for (const auto& event : _root->GetBinding<PlayerStateService>()->Get<InviteState>()->Events) {
        if (event->EventId != eventId) continue;
        for (const auto& link : event->GeneratedInvitations) {
            // The comparison is strict, so a link whose age equals the limit is no longer used.
            // Older links are passed over and the search goes on.
            if (TimeUtil::GetElapsedMs(link->LinkGeneratedTimestamp) < TimeUtil::DaysToMsLong)
                return link->ShortLink;
        }
    }
    return std::nullopt;
}

std::shared_ptr<const FriendInviteEvent> InviteManager::GetEvent(std::string_view eventId) const {
    for (auto& event :
         _root->GetBinding<FimbrelService>()->GetEvents<FriendInviteEvent>(Temporality::Present)) {
        // The ids are compared in the form that GetTrackingId gives, which is also how the hub's
        // store keys its invite events.
        if (GetTrackingId(event->TrackingId) == eventId) return event;
    }
    return nullptr;
}

// A result other than null also means that ProgressionInfo is there, which callers rely on when
// they read the token and inviter from it.
std::shared_ptr<const FriendInviteEvent> InviteManager::InvitingEvent(const InviteState& state) const {
    return state.ProgressionInfo ? GetEvent(OrEmpty(state.ProgressionInfo->EventId)) : nullptr;
}

void InviteManager::Store(std::shared_ptr<InviteState> state) const {
    _root->GetBinding<PlayerStateService>()->Set(std::move(state));
}

}  // namespace Havrel
