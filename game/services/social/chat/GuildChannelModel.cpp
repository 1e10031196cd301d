/*
 * Applies what the system messages of the guild's channel report, such as a join, a kick or a new
 * role, to the guild model, then hands each message on to the base channel.
 */
#include "game/services/social/chat/GuildChannelModel.h"

#include "backend/chat/messages/CoreSystemMessages.h"
#include "game/services/social/chat/RaidTierDefeatedSystemMessage.h"
#include "game/services/social/guild/GuildModel.h"

namespace Havrel {

void GuildChannelModel::AddMessage(const ChatMessage& message, MessageState state) {
    using namespace OvrinNet;
    if (const auto* joined = message.As<UserJoinedGuild>()) _guild.AddMember(joined->MemberId);
    if (const auto* left = message.As<UserLeftGuild>()) _guild.RemoveMember(left->MemberId);
    if (const auto* kicked = message.As<UserKickedFromGuild>()) _guild.KickFromGuild(kicked->MemberId);
    if (const auto* changed = message.As<UserRoleChanged>())
        _guild.ChangeRole(changed->MemberId, changed->RoleId);
    if (const auto* leader = message.As<GuildLeadershipTransferred>())
        _guild.PromoteToLeader(leader->MemberId);
    if (message.As<RaidTierDefeatedSystemMessage>()) _guild.OnTierDefeated();
    // Comes after the guild has changed, and also gets the messages that matched nothing above.
    ChannelModel::AddMessage(message, state);
}

}  // namespace Havrel
