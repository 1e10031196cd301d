#pragma once

#include <optional>
#include <string>

#include "backend/chat/ChatToken.h"
#include "game/services/social/chat/ChatModel.h"
#include "game/services/social/common/BusEvent.h"

namespace OvrinNet {
class ChatClient;
}

namespace Havrel {

class SocialManager;

/// Keeps the chat connected, and its messages in the model. No task fails for the network's sake.
class ChatManager final : public Trackable {
public:
    static constexpr int MaxReconnectionAttempts = 3;

    explicit ChatManager(SocialManager& social);

    /// Also when a lost connection has come back, and when `Connect` finds that there is one.
    BusEvent<> Connected;

    bool IsConnected() const;
    void Connect();
    void Disconnect();

    /// Gives the channel's id, or none.
    Task<std::optional<std::string>> JoinChannel(OvrinNet::ChatTokenFetchFunction fetch);
    Task<> LeaveChannel(std::string channelId);

    // These two tell whether it has worked.
    /// It is in the channel at once, and stays there when it couldn't be sent. `onRateLimited` runs if the
    /// message has to wait for the server's limit. It is sent after that.
    Task<bool> SendMessage(Ref<ChannelModel> channel, std::string text, Handler<> onRateLimited = {});
    /// The next older one, with the names of all who appear in the channel.
    Task<bool> GetNextChatLogPage(Ref<ChannelModel> channel);
    /// The latest page of a new channel; of another what was written while the connection was lost. Calls
    /// meanwhile wait for the same fetch.
    Task<bool> GetMissedMessages(Ref<ChannelModel> channel);
    Task<ReportOutcome> ReportMessage(std::string channelId, Guid messageId, std::string category,
                                      std::string additionalInfo);

private:
    Task<> ConnectChatClient();
    Task<std::optional<ChatMessage>> Post(std::string channelId, std::string text, Handler<> onRateLimited);
    Task<bool> FetchMissed(Ref<ChannelModel> channel, DateTime heardUntil);
    Task<bool> GetMessagesSince(Ref<ChannelModel> channel, DateTime heardUntil);
    void OnConnected();
    void OnDisconnected();
    void OnDeactivated(const std::string& channelId);
    void MessageReceived(const std::string& channelId, const ChatMessage& message);

    SocialManager& _social;
    ChatModel& _model;
    const Ref<OvrinNet::ChatClient> _client;
    int _reconnections = 0;
};

}  // namespace Havrel
