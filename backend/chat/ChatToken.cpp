/*
 * Asks the guild web service for the chat channel and turns the answer into a token, or throws
 * when there is none to give.
 */
#include "backend/chat/ChatToken.h"

#include "backend/services/guilds/profile/GetGuildChatChannelRequest.h"

namespace OvrinNet {

Task<ChatToken> GetGuildChannelToken() {
    WebServices::GetGuildChatChannelRequest request;
    co_await request.SendAsync();
    // The outcome is read from the request after the wait, so error and cancellation are turned
    // into exceptions here.
    if (request.IsError()) std::rethrow_exception(request.Error());
    if (request.IsCancelled()) throw TaskCanceledException();
    if (!request.HasPayloadData() || !request.Payload->data->ChannelInfo)
        throw InvalidDataException("The answer names no channel.");

    const WebServices::GuildChatChannelInfo& channel = *request.Payload->data->ChannelInfo;
    co_return ChatToken{channel.ChannelId, channel.AccessToken, channel.CanWrite,
                        FromUnixTimestamp(channel.ExpirationTimestamp)};
}

}  // namespace OvrinNet
