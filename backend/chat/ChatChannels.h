#pragma once

#include "backend/chat/ChatToken.h"
#include "backend/chat/messages/ChatCommands.h"
#include "backend/chat/messages/ChatMessage.h"
#include "core/life/Ref.h"
#include "core/tasks/CancellationToken.h"

namespace OvrinNet {

class LanguageInformation;
class SfcEndpoint;
struct SfcContext;

class ChatOfflineException : public Exception {
public:
    ChatOfflineException() : Exception("Chat is offline.") {}
};

/// Also for a channel that was never joined.
class InvalidChatChannelAccessException : public Exception {
public:
    explicit InvalidChatChannelAccessException(const std::string& channelId)
        : Exception("You do not have the rights to use this channel (" + channelId + ")!") {}
};

/// The channels that the player has joined, by ids whose case doesn't count, and all that he does in them.
/// They outlast a connection. What the server refuses fails its task.
class ChatChannels : public Trackable {
public:
    /// With the channel's id. The player's own messages may come this way, too.
    Event<std::string, ChatMessage> ChatMessageReceived;
    /// Its token couldn't be renewed, so it has been left.
    Event<std::string> ChannelDeactivated;

    OvrinNet::SystemMessageParser SystemMessageParser;

    bool IsConnected() const;
    /// Whether it waits for the server.
    bool IsBusy() const;

    /// Gives the channel's id. `fetch` is asked again whenever the token is about to expire.
    Task<std::string> JoinChannel(ChatTokenFetchFunction fetch);
    Task<std::string> JoinGuildChannel() { return JoinChannel(GetGuildChannelToken); }
    Task<> LeaveChannel(const std::string& channelId);
    /// Without telling the server.
    void ClearChannels() { _sessions.clear(); }

    bool IsActive(std::string_view channelId) const { return FindActive(channelId); }
    bool CanSendMessage(std::string_view channelId) const;
    /// Empty unless the chat is connected and the channel active.
    ChatToken FindChannelToken(std::string_view channelId) const;

    /// The latest messages, or those before the page given.
    Task<ChatLogPage> GetChatLog(std::string channelId,
                                 std::optional<ChatLogPage> previousPage = std::nullopt);

    /// Empty unless the player may write there.
    std::shared_ptr<PostMessageRequest> CreateRequest(std::string_view channelId, std::string message) const;
    Task<ChatMessage> SendMessage(std::string channelId, std::string message);
    Task<ChatMessage> SendMessage(std::shared_ptr<PostMessageRequest> request);
    Task<> ReportMessage(std::string channelId, std::shared_ptr<ReportMessageRequest> request);

protected:
    ChatChannels(Ref<SfcContext> context, Ref<LanguageInformation> language);
    ~ChatChannels() override;

    SfcEndpoint& Endpoint() const noexcept { return *_endpoint; }

    /// Renews the tokens that expire by then, and tells the server of all.
    Task<> RefreshTokensAsync(DateTime expiringBy, CancellationToken cancellation);
    bool HasTokenExpiringBy(DateTime time) const;

private:
    struct ChatChannelSession {
        ChatTokenFetchFunction RefreshToken;
        ChatToken Token;
    };
    using HistoryWait = TaskCompletionSource<GetMessageHistoryResult>;

    const ChatToken* FindActive(std::string_view channelId) const;
    const ChatToken& RequireAccess(const std::string& channelId, bool toWrite) const;
    Task<ChatToken> Fetch(ChatTokenFetchFunction fetch);
    Task<> UpdateChannelSubscriptionAsync();
    Task<> Ask(SfcRequestPtr request);

    Task<GetMessageHistoryResult> FetchHistory(std::shared_ptr<GetMessageHistoryRequest> request);
    void OnHistory(const GetMessageHistoryResult& history);
    void FailHistoryWaits();

    const Ref<SfcContext> _context;
    const Ref<LanguageInformation> _language;
    const std::unique_ptr<SfcEndpoint> _endpoint;
    OrderedDictionary<std::string, std::shared_ptr<ChatChannelSession>, IgnoreCase> _sessions;
    /// A page doesn't say what it answers, but they come in the order in which they were asked for.
    std::vector<std::shared_ptr<HistoryWait>> _historyWaits;
};

}  // namespace OvrinNet
