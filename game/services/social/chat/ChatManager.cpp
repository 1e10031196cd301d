/*
 * Connects the chat after the login and carries messages between the chat client and the channels
 * of `ChatModel`. The client's events lead to `MessageReceived`, which stores what arrives, and to
 * the handlers that reconnect or have the guild refreshed. Sending puts a draft into the channel
 * first and swaps it for the server's message afterwards. History is fetched page by page, and
 * `GetMissedMessages` fills the gap that a lost connection has left, with one fetch shared by all
 * who ask meanwhile. Network calls go through `Succeeds`, which turns a failure into false.
 */
#include "game/services/social/chat/ChatManager.h"

#include <algorithm>

#include "backend/chat/ChatClient.h"
#include "backend/chat/messages/ChatCommands.h"
#include "backend/chat/messages/CoreSystemMessages.h"
#include "backend/login/flow/IBootstrap.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/chat/RaidTierDefeatedSystemMessage.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/services/social/guild/GuildModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

/// Tells whether the task has succeeded. The chat is no reason to stop the game.
Task<bool> Succeeds(Task<> task) {
    try {
        co_await task;
        co_return true;
    } catch (const Exception& failure) {
        HvLogger::LogHvWarning(failure.what());
        co_return false;
    }
}

}  // namespace

ChatManager::ChatManager(SocialManager& social)
    : _social(social),
      _model(social.GetModel<ChatModel>()),
      _client(social.Services.Root().GetBinding<OvrinNet::ChatClient>()) {
    // `ConnectChatClient` does this instead, by way of `Connect`, which first asks whether the
    // service is disabled.
    _client->AutoConnectOnLogin = false;
    _client->SystemMessageParser.RegisterType<RaidTierDefeatedSystemMessage>();
    _client->ChatMessageReceived += Bind<&ChatManager::MessageReceived>(this);
    _client->Connected += Bind<&ChatManager::OnConnected>(this);
    _client->ServerError += {this, [this](const auto&) { _model.ConnectionLost(); }};
    _client->Disconnected += Bind<&ChatManager::OnDisconnected>(this);
    _client->ChannelDeactivated += Bind<&ChatManager::OnDeactivated>(this);
    social.Services.Root().GetBinding<OvrinNet::IBootstrap>()->OnSuccessEvent +=
        Bind<&ChatManager::Connect>(this);
}

bool ChatManager::IsConnected() const { return _client->IsConnected(); }

void ChatManager::Connect() {
    // Nobody waits for the connection here; those who need to know listen to `Connected`.
    if (!_social.Services.IsServiceDisabled(OvrinNet::ChatClient::ServiceName)) Forget(ConnectChatClient());
}

void ChatManager::Disconnect() { _client->Disconnect(); }

Task<> ChatManager::ConnectChatClient() {
    const bool wasConnected = IsConnected();
    // Also then: it has to hear that there is a session again, or hangs up a while after the former's end.
    if (!_client->IsDisabled()) co_await Succeeds(_client->ConnectAsync());
    // A new connection raises `Connected` through `OnConnected`. Only one that was there before
    // and still is gets it from here, so it isn't raised twice.
    if (wasConnected && IsConnected()) Connected();
}

void ChatManager::OnConnected() {
    _reconnections = 0;
    Connected();
}

void ChatManager::OnDisconnected() {
    // The guild's channel has to be joined again on the next connection, so its id no longer
    // counts.
    _model.GuildChannelId.clear();
    // With a maximum of 3, the first and second loss in a row connect again and the third doesn't.
    // A connection that succeeds starts the count anew.
    if (++_reconnections < MaxReconnectionAttempts) Connect();
}

void ChatManager::OnDeactivated(const std::string& channelId) {
    if (channelId != _model.GuildChannelId) return;
    // Its key couldn't be renewed: it has to be joined anew, unless he has been thrown out.
    _model.GuildChannelId.clear();
    _social.GetModel<GuildModel>().OnRefreshRequired();
}

Task<std::optional<std::string>> ChatManager::JoinChannel(OvrinNet::ChatTokenFetchFunction fetch) {
    // `Succeeds` only tells whether it has worked, so the task is kept here and its result read
    // after that.
    const auto joining = _client->JoinChannel(std::move(fetch));
    if (!co_await Succeeds(joining)) co_return std::nullopt;
    co_return joining.Result();
}

Task<> ChatManager::LeaveChannel(std::string channelId) {
    // He may come back.
    if (const auto channel = _model.GetChannel(channelId)) channel->ConnectionLost();
    return Succeeds(_client->LeaveChannel(channelId));
}

Task<bool> ChatManager::SendMessage(Ref<ChannelModel> channel, std::string text, Handler<> onRateLimited) {
    // The identifier is the device's own and isn't sent along, so the server's message comes back
    // under another one. That is why both can be in the channel for a moment and the draft has to
    // be removed by its own identifier.
    const ChatMessage draft{Guid::New(), _social.Services.GetCurrentNetworkDateTime(),
                            std::make_shared<OvrinNet::UserContent>(_social.Services.GetAccountId(), text)};
    channel->AddMessage(draft, MessageState::Sending);
    const auto posted = co_await Post(channel->Id, std::move(text), std::move(onRateLimited));
    if (posted) {
        // If `MessageReceived` has been faster, the message is already there as approved and stays
        // so.
        channel->AddMessage(*posted, MessageState::Received);
        // The server may have changed its words.
        channel->RemoveMessage(draft.Identifier);
    } else {
        channel->SetUnsent(draft.Identifier);
    }
    co_return posted.has_value();
}

Task<std::optional<ChatMessage>> ChatManager::Post(std::string channelId, std::string text,
                                                   Handler<> onRateLimited) {
    // The client has given up after some attempts, or has no valid key.
    if (!_client->FindChannelToken(channelId).CanWrite) co_await ConnectChatClient();
    const auto request = _client->CreateRequest(channelId, std::move(text));
    if (!request) co_return std::nullopt;
    // Set before the sending starts, so that no limit is missed.
    request->OnRateLimitedEvent += {this, [onRateLimited](TimeSpan) { onRateLimited(); }};
    const auto sending = _client->SendMessage(request);
    if (!co_await Succeeds(sending)) co_return std::nullopt;
    co_return sending.Result();
}

Task<bool> ChatManager::GetNextChatLogPage(Ref<ChannelModel> channel) {
    // Once the oldest page is here there is nothing left to fetch, which counts as success.
    // Without any page so far the fetch below begins with the latest.
    if (channel->LastRetrievedPage() && !channel->HasOlderHistory()) co_return true;
    const auto fetching = _client->GetChatLog(channel->Id, channel->LastRetrievedPage());
    if (!co_await Succeeds(fetching)) co_return false;
    channel->AddPage(fetching.Result());
    // After `AddPage`, so that those who appear in the new page are asked for as well.
    co_await _social.GetManager<GamerIdManager>().GetGamerIds(channel->GetAllPlayers());
    co_return true;
}

Task<bool> ChatManager::GetMissedMessages(Ref<ChannelModel> channel) {
    // Taking the date out marks the gap as being dealt with: a second call finds none and gets the
    // same `CatchUp`. A new channel starts with the earliest date, so its first call fetches.
    if (const auto heardUntil = std::exchange(channel->HeardUntil, std::nullopt))
        channel->CatchUp = FetchMissed(channel, *heardUntil);
    return channel->CatchUp;
}

Task<bool> ChatManager::FetchMissed(Ref<ChannelModel> channel, DateTime heardUntil) {
    const bool isNew = !channel->LastRetrievedPage();
    const bool hasAll =
        co_await (isNew ? GetNextChatLogPage(channel) : GetMessagesSince(channel, heardUntil));
    // The whole gap is still open, so the next call tries again from the same date. This also
    // replaces a later date that another loss of the connection may have set meanwhile.
    if (!hasAll) channel->HeardUntil = heardUntil;
    co_return hasAll;
}

Task<bool> ChatManager::GetMessagesSince(Ref<ChannelModel> channel, DateTime heardUntil) {
    const auto isNews = [&](const ChatMessage& message) { return message.DatePosted > heardUntil; };
    bool hasGuildChanged = false;
    std::optional<ChatLogPage> page;
    // Goes from the latest page back to the first one that holds a message from `heardUntil` or
    // before. If that is 12:00 and the pages reach back to 12:20 and 11:50, the second is the last
    // one fetched. `AddHistory` skips what is known already.
    do {
        const auto fetching = _client->GetChatLog(channel->Id, std::move(page));
        if (!co_await Succeeds(fetching)) co_return false;
        page = fetching.Result();
        channel->AddHistory(page->Messages);
        hasGuildChanged |= std::ranges::any_of(page->Messages, [&](const ChatMessage& message) {
            return isNews(message) && message.As<OvrinNet::GuildMessage>();
        });
    } while (page->HasNextPage() && std::ranges::all_of(page->Messages, isNews));

    // Only once the gap is closed. After a failure the repeated fetch meets the same guild
    // messages again, so the refresh isn't lost.
    if (hasGuildChanged) _social.GetModel<GuildModel>().OnRefreshRequired();
    co_await _social.GetManager<GamerIdManager>().GetGamerIds(channel->GetAllPlayers());
    co_return true;
}

Task<ReportOutcome> ChatManager::ReportMessage(std::string channelId, Guid messageId, std::string category,
                                               std::string additionalInfo) {
    // A dropped report isn't sent, nor is its message marked as reported.
    if (!_model.Reports.Admit(_social.Services.GetCurrentNetworkDateTime())) co_return ReportOutcome::Dropped;
    // Marked before the answer, and it stays so even if the server refuses or can't be reached.
    _model.RecentlyReportedMessages.insert(messageId);

    const auto request = std::make_shared<OvrinNet::ReportMessageRequest>();
    request->MessageId = messageId;
    request->ChannelToken = channelId;
    request->Category = std::move(category);
    request->AdditionalInfo = std::move(additionalInfo);
    if (co_await Succeeds(_client->ReportMessage(channelId, request))) co_return ReportOutcome::Accepted;
    // A failure with a response means that the server has answered and said no; without one,
    // nothing has come back.
    co_return request->Response() ? ReportOutcome::Refused : ReportOutcome::Unreachable;
}

void ChatManager::MessageReceived(const std::string& channelId, const ChatMessage& message) {
    const Ref<ChannelModel> channel = _model.GetChannel(channelId);
    if (!channel) return;
    // This only tells of another message: it changes that one's state and isn't stored itself.
    if (const auto* blocked = message.As<OvrinNet::MessageBlocked>())
        return channel->RefuseMessage(blocked->MessageId);
    channel->AddMessage(message, MessageState::Approved);

    // Such as one who has just joined.
    if (const auto player = _model.GetSubject(message); player && !player->Gamer())
        Forget(_social.GetManager<GamerIdManager>().GetGamerId(player->AccountId));
}

}  // namespace Havrel
