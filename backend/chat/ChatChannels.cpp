/*
 * Keeps a table of joined channels with their tokens and turns chat actions into requests on the
 * endpoint. Joining, leaving and refreshing change the table first and then send the server the
 * access keys of the whole table. History takes two steps: the request is answered by a plain
 * response, and the page comes as an event that completes the oldest wait. A token counts only
 * until its expiry, which the access checks compare with the current time.
 */
#include "backend/chat/ChatChannels.h"

#include <algorithm>

#include "backend/core/information/LanguageInformation.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/core/tasks/LegacyTask.h"
#include "backend/core/time/TirroTime.h"
#include "backend/sfc/SfcEndpoint.h"

namespace OvrinNet {

ChatChannels::ChatChannels(Ref<SfcContext> context, Ref<LanguageInformation> language)
    : _context(context), _language(std::move(language)), _endpoint(std::make_unique<SfcEndpoint>(context)) {
    _endpoint->RegisterEventCallback<UserMessageEvent>(
        {this, [this](const UserMessageEvent& event) {
             if (_sessions.Find(event.Channel))
                 ChatMessageReceived(event.Channel, ChatMessage::Create(event));
         }});
    _endpoint->RegisterEventCallback<SystemMessageEvent>(
        {this, [this](const SystemMessageEvent& event) {
             if (_sessions.Find(event.Channel))
                 ChatMessageReceived(event.Channel, ChatMessage::Create(event, SystemMessageParser));
         }});
    _endpoint->RegisterEventCallback<GetMessageHistoryResult>(Bind<&ChatChannels::OnHistory>(this));
    // Pages asked for on a lost connection are given up; a request without a time-out would
    // otherwise wait on.
    _endpoint->ConnectivityChanged() += {this, [this](const SfcConnectivityStateArgs& change) {
                                             if (change.State == SfcConnectivityState::Disconnected)
                                                 FailHistoryWaits();
                                         }};
}

ChatChannels::~ChatChannels() { EndLife(); }

bool ChatChannels::IsConnected() const { return _endpoint->State() == SfcConnectivityState::Connected; }

bool ChatChannels::IsBusy() const { return _endpoint->IsBusy() || !_historyWaits.empty(); }

// Only the token tells the channel's id, so it is fetched before the table is touched. For a
// channel already joined, `TryAdd` keeps the session with its earlier fetch function, and just the
// token is replaced. Offline this succeeds as well, as the subscription is then put off until the
// chat connects.
Task<std::string> ChatChannels::JoinChannel(ChatTokenFetchFunction fetch) {
    const ChatToken token = co_await Fetch(fetch);
    const bool isNew = _sessions.TryAdd(token.Id, std::make_shared<ChatChannelSession>(std::move(fetch)));
    _sessions[token.Id]->Token = token;
    try {
        co_await UpdateChannelSubscriptionAsync();
    } catch (...) {
        // Or its key would have every later subscription refused as well.
        if (isNew) _sessions.Remove(token.Id);
        throw;
    }
    co_return token.Id;
}

Task<> ChatChannels::LeaveChannel(const std::string& channelId) {
    return _sessions.Remove(channelId) ? UpdateChannelSubscriptionAsync() : CompletedTask();
}

bool ChatChannels::CanSendMessage(std::string_view channelId) const {
    const ChatToken* token = FindActive(channelId);
    return token && token->CanWrite;
}

ChatToken ChatChannels::FindChannelToken(std::string_view channelId) const {
    const ChatToken* token = IsConnected() ? FindActive(channelId) : nullptr;
    return token ? *token : ChatToken();
}

Task<ChatLogPage> ChatChannels::GetChatLog(std::string channelId, std::optional<ChatLogPage> previousPage) {
    const auto request = std::make_shared<GetMessageHistoryRequest>();
    request->ChannelToken = RequireAccess(channelId, false).AccessKey;
    // Nothing follows the last page, so an empty one is given without asking the server.
    if (previousPage && !previousPage->HasNextPage()) co_return ChatLogPage();
    if (previousPage) request->PaginationToken = previousPage->NextPageToken;
    const GetMessageHistoryResult history = co_await FetchHistory(request);
    co_return ChatLogPage::Create(history, SystemMessageParser);
}

std::shared_ptr<PostMessageRequest> ChatChannels::CreateRequest(std::string_view channelId,
                                                                std::string message) const {
    if (!CanSendMessage(channelId)) return nullptr;
    const auto request = std::make_shared<PostMessageRequest>();
    request->ChannelToken = FindActive(channelId)->AccessKey;
    request->Message = std::move(message);
    request->Language = _language->GetISO639_1();
    return request;
}

Task<ChatMessage> ChatChannels::SendMessage(std::string channelId, std::string message) {
    RequireAccess(channelId, true);
    co_return co_await SendMessage(CreateRequest(channelId, std::move(message)));
}

Task<ChatMessage> ChatChannels::SendMessage(std::shared_ptr<PostMessageRequest> request) {
    co_await Ask(request);
    // The response brings just the identifier; time, sender and text are filled in from the
    // client's own side.
    co_return ChatMessage{request->Response()->Identifier, _context->Time->GetCurrentOrDefault(),
                          std::make_shared<UserContent>(_context->Account->AccountId(), request->Message)};
}

Task<> ChatChannels::ReportMessage(std::string channelId, std::shared_ptr<ReportMessageRequest> request) {
    RequireAccess(channelId, true);
    co_await Ask(request);
}

// Fetches one token after the other and subscribes once at the end. That happens even when no
// token was due, and `ChatClient::Attempt` relies on it to subscribe a new connection.
Task<> ChatChannels::RefreshTokensAsync(DateTime expiringBy, CancellationToken cancellation) {
    const auto sessions = _sessions;  // channels come and go while tokens are fetched
    for (const auto& [id, session] : sessions) {
        // With a limit of 12:05, a token that expires at 12:05 is renewed and one of 12:06 is
        // kept. `HasTokenExpiringBy` draws the same line, or a tick could start refreshes that
        // renew nothing.
        if (session->Token.Expiry > expiringBy) continue;
        try {
            session->Token = co_await Fetch(session->RefreshToken);
        } catch (...) {
            // A cancelled refresh says nothing about the channel, so it stays. The pointers are
            // compared because the channel may have been left and joined again during the fetch,
            // and the new session must not be removed for the old one's failure.
            if (!cancellation.IsCancellationRequested() && _sessions.FindObject(id) == session.get()) {
                _sessions.Remove(id);
                ChannelDeactivated(id);
            }
        }
        cancellation.ThrowIfCancellationRequested();
    }
    co_await UpdateChannelSubscriptionAsync();
}

bool ChatChannels::HasTokenExpiringBy(DateTime time) const {
    return std::ranges::any_of(_sessions,
                               [time](const auto& entry) { return entry.second->Token.Expiry <= time; });
}

// The pointer leads into the session, so it holds only while the channel stays in the table. At
// the very moment of its expiry a token no longer counts.
const ChatToken* ChatChannels::FindActive(std::string_view channelId) const {
    const ChatChannelSession* session = _sessions.FindObject(channelId);
    return session && session->Token.Expiry > _context->Time->GetCurrentOrDefault() ? &session->Token
                                                                                    : nullptr;
}

const ChatToken& ChatChannels::RequireAccess(const std::string& channelId, bool toWrite) const {
    if (!IsConnected()) throw ChatOfflineException();
    const ChatToken* token = FindActive(channelId);
    if (!token || (toWrite && !token->CanWrite)) throw InvalidChatChannelAccessException(channelId);
    return *token;
}

// Takes the function by value, so the coroutine's own copy lives through the wait.
Task<ChatToken> ChatChannels::Fetch(ChatTokenFetchFunction fetch) {
    ChatToken token = co_await fetch();
    if (token.IsEmpty() || token.Expiry <= _context->Time->GetCurrentOrDefault())
        throw ArgumentException("New tokens must be valid.", "value");
    co_return token;
}

Task<> ChatChannels::UpdateChannelSubscriptionAsync() {
    if (!IsConnected()) return CompletedTask();
    const auto request = std::make_shared<SubscribeToChannelRequest>();
    for (const auto& [id, session] : _sessions)
        request->Tokens.push_back(session->Token.AccessKey);
    return Ask(request);
}

Task<> ChatChannels::Ask(SfcRequestPtr request) {
    const auto result = co_await _endpoint->SendWithIErrorAsync(request);
    if (result.Error) std::rethrow_exception(result.Error->Exception);
}

Task<GetMessageHistoryResult> ChatChannels::FetchHistory(std::shared_ptr<GetMessageHistoryRequest> request) {
    // Held by the list alone, so that the wait ends when the client goes.
    const std::weak_ptr wait = _historyWaits.emplace_back(std::make_shared<HistoryWait>());
    // Taken before the request goes out: while that is awaited, a page or a disconnection may take
    // the wait off the list, and the last entry would be another's.
    const Task<GetMessageHistoryResult> page = _historyWaits.back()->Task();
    try {
        co_await Ask(request);
        BackendClock::Timer deadline;
        if (request->TimeOut) {
            deadline = _context->Clock->After(*request->TimeOut, [wait] {
                if (const auto open = wait.lock())
                    open->TrySetException(
                        std::make_exception_ptr(TaskTimeoutException(typeid(GetMessageHistoryRequest))));
            });
        }
        co_return co_await page;
    } catch (...) {
        // With waits A and B, a refused A left on the list would swallow the page meant for B. If
        // the wait is already off the list, nothing is erased.
        std::erase(_historyWaits, wait.lock());
        throw;
    }
}

void ChatChannels::OnHistory(const GetMessageHistoryResult& history) {
    if (_historyWaits.empty()) return;
    // Off the list before it completes, since the code that resumes may ask for another page and
    // add to the list.
    const auto first = std::move(_historyWaits.front());
    _historyWaits.erase(_historyWaits.begin());
    first->TrySetResult(history);
}

void ChatChannels::FailHistoryWaits() {
    for (const auto& wait : std::exchange(_historyWaits, {}))
        wait->TrySetException(std::make_exception_ptr(ChatOfflineException()));
}

}  // namespace OvrinNet
