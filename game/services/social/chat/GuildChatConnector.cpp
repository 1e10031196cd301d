/*
 * Ties the chat to the player's guild. A new guild either starts a join at once or connects the
 * chat, whose Connected event then starts it. While joining, FetchToken adds the channel to the
 * model, so that OnJoined can find it by GuildChannelId, ask for missed messages and raise
 * ChannelJoined.
 */
#include "game/services/social/chat/GuildChatConnector.h"

#include "backend/storage/directories/DirectoryManager.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/chat/ChatManager.h"
#include "game/services/social/chat/GuildChannelModel.h"
#include "game/services/social/guild/GuildModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

GuildChatConnector::GuildChatConnector(SocialManager& social)
    : _social(social), _manager(social.GetManager<ChatManager>()), _model(social.GetModel<ChatModel>()) {
    _manager.Connected += Bind<&GuildChatConnector::OnConnected>(this);
    social.GetModel<GuildModel>().OnNewGuild += Bind<&GuildChatConnector::OnNewGuild>(this);
}

void GuildChatConnector::OnConnected() {
    _model.InitMutedPlayersCache(_social.Services.Root().GetBinding<OvrinNet::DirectoryManager>());
    Forget(JoinGuildChat());
}

void GuildChatConnector::OnNewGuild(bool) {
    if (!_joinedChannelId.empty() && _joinedGuildId != CurrentGuildId()) {
        _model.GuildChannelId.clear();
        // Emptied before leaving, so that a further guild event doesn't leave the same channel
        // twice.
        Forget(_manager.LeaveChannel(std::exchange(_joinedChannelId, {})));
    }
    if (_manager.IsConnected()) return Forget(JoinGuildChat());
    _manager.Connect();
}

Task<> GuildChatConnector::JoinGuildChat() {
    const std::int64_t guildId = CurrentGuildId();
    // A call during a join can stop here, because the running one compares the guild ids
    // afterwards.
    if (guildId == 0 || _isJoining) co_return;
    if (_model.GuildChannel()) co_return OnJoined();

    _isJoining = true;
    const auto channelId = co_await _manager.JoinChannel([self = Ref(this)] { return self->FetchToken(); });
    _isJoining = false;
    // When guild 5 has become guild 7 meanwhile, the channel of 5 is left and the join starts
    // over; with 0 the new call ends at once.
    if (guildId != CurrentGuildId()) {
        if (channelId) Forget(_manager.LeaveChannel(*channelId));
        co_return co_await JoinGuildChat();
    }
    if (!channelId) co_return;

    _joinedGuildId = guildId;
    // Must be set before OnJoined, which looks the channel up by this id.
    _model.GuildChannelId = _joinedChannelId = *channelId;
    OnJoined();
}

void GuildChatConnector::OnJoined() {
    Forget(_manager.GetMissedMessages(_model.GuildChannel()));
    ChannelJoined(_model.GuildChannel());
}

Task<OvrinNet::ChatToken> GuildChatConnector::FetchToken() {
    OvrinNet::ChatToken token = co_await OvrinNet::GetGuildChannelToken();
    _model.AddChannel(std::make_unique<GuildChannelModel>(token.Id, _model, _social.GetModel<GuildModel>()));
    co_return token;
}

std::int64_t GuildChatConnector::CurrentGuildId() const {
    const auto& guild = _social.GetModel<GuildModel>().Guild();
    return guild ? guild->Id : 0;
}

}  // namespace Havrel
