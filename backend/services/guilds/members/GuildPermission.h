#pragma once

#include <array>

namespace OvrinNet::WebServices {

enum class GuildPermission {
    ViewGuildMembersProfile,
    EditGuildSettings,
    ChatWithinGuild,
    ViewGuildMembersList,
    PromoteDemoteOtherGuildMembers,
    RemovePlayerFromGuild,
    AcceptRefuseGuildJoinRequests,
    PromoteOtherMemberToLeader,
    DeleteGuild,
    InvitePlayersGuildOpenToAll,
    UpdateGuildBasicInformation,
    GiftingResources,
    InvitePlayersGuildInviteOnly,
    LeaveGuild,
    BanUnbanPlayers
};

constexpr auto WireTexts(GuildPermission) {
    return std::array{"VIEW_GUILD_MEMBERS_PROFILE",
                      "EDIT_GUILD_SETTINGS",
                      "CHAT_WITHIN_GUILD",
                      "VIEW_GUILD_MEMBERS_LIST",
                      "PROMOTE_DEMOTE_OTHER_GUILD_MEMBERS",
                      "REMOVE_PLAYER_FROM_GUILD",
                      "ACCEPT_REFUSE_GUILD_JOIN_REQUESTS",
                      "PROMOTE_OTHER_MEMBER_TO_LEADER",
                      "DELETE_GUILD",
                      "INVITE_PLAYERS_GUILD_OPEN_TO_ALL",
                      "UPDATE_GUILD_BASIC_INFORMATION",
                      "GIFTING_RESOURCES",
                      "INVITE_PLAYERS_GUILD_INVITE_ONLY",
                      "LEAVE_GUILD",
                      "BAN_UNBAN_PLAYERS"};
}

}  // namespace OvrinNet::WebServices
