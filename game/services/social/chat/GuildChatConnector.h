#pragma once

#include <cstdint>
#include <string>

#include "backend/chat/ChatToken.h"
#include "core/life/Ref.h"
#include "game/services/social/common/BusEvent.h"

namespace Havrel {

class ChannelModel;
class ChatManager;
class ChatModel;
class SocialManager;

/// Keeps the player in the channel of his guild, and in no other.
class GuildChatConnector final : public Trackable {
public:
    explicit GuildChatConnector(SocialManager& social);

    /// Also when it turns out to be joined already.
    BusEvent<Ref<ChannelModel>> ChannelJoined;

private:
    void OnConnected();
    void OnNewGuild(bool fromUserAction);
    Task<> JoinGuildChat();
    void OnJoined();
    Task<OvrinNet::ChatToken> FetchToken();
    /// 0 for none.
    std::int64_t CurrentGuildId() const;

    SocialManager& _social;
    ChatManager& _manager;
    ChatModel& _model;
    // What the chat client listens to. That outlasts a connection.
    std::string _joinedChannelId;
    std::int64_t _joinedGuildId = 0;
    bool _isJoining = false;
};

}  // namespace Havrel
