/*
 * Finds the text key for an error by walking a small table of pairs, with one general message for
 * the rest. The pairs carry their type, so their order is free and a new enum value doesn't shift
 * them.
 */
#include "game/features/guild/screen/GuildErrorType.h"

namespace Havrel {

std::string_view MessageKeyOf(GuildErrorType error) {
    using enum GuildErrorType;
    // Several errors may share a text, as the three for a full guild do. Default, AliasTooSmall,
    // AcceptInviteConcurrent, AcceptJoinInternalError and OutOfSync have no entry and get the
    // general one; GuildNavigation::ShowError handles OutOfSync before it asks for a key.
    static constexpr std::pair<GuildErrorType, std::string_view> keys[] = {
        {AliasTaken, "IDS_GUILD_EDITGUILD_ERROR_NAMETAKEN_DESC"},
        {JoinLimitReached, "IDS_GUILD_EDITGUILD_ERROR_JOIN_DESC"},
        {UserAlreadyInAnotherGuild, "IDS_GUILD_PROFILE_INVITE_ERROR_GUILDED_DESC"},
        {InvitationAlreadyExists, "IDS_GUILD_PROFILE_INVITE_ERROR_REPEAT_DESC"},
        {PlayerLimitReached, "IDS_GUILD_PROFILE_INVITE_ERROR_LIMIT_DESC"},
        {GuildNotEmpty, "IDS_GUILD_EDITGUILD_ERROR_DELETE_DESC"},
        {GuildJoinQueueFull, "IDS_GUILD_PROFILE_POP_ERROR_LIMIT_GUILD_REQUESTS_DESC"},
        {AcceptInviteGuildMaster, "IDS_GUILD_PROFILE_JOIN_ERROR_MASTER_DESC"},
        {AcceptInviteGuildNotFound, "IDS_GUILD_PROFILE_INVITE_ERROR_NULL_DESC"},
        {AcceptInviteInvitationNotFound, "IDS_GUILD_PROFILE_INVITE_ERROR_EXPIRED_DESC"},
        {AcceptInviteJoinLimit, "IDS_GUILD_EDITGUILD_ERROR_ACCEPT_JOIN_LIMIT_DESC"},
        {AcceptInviteFull, "IDS_GUILD_PROFILE_ERROR_FULL_DESC"},
        {AcceptJoinGuildFull, "IDS_GUILD_PROFILE_ERROR_FULL_DESC"},
        {AcceptJoinNotFound, "IDS_GUILD_PROFILE_REQUEST_ERROR_EXPIRED_DESC"},
        {Connectivity, "IDS_BOOT_ERROR_BADCONNECT_DESC"},
        {GuildIsFull, "IDS_GUILD_PROFILE_ERROR_FULL_DESC"},
    };
    for (const auto& [type, key] : keys) {
        if (type == error) return key;
    }
    return "IDS_GLOBAL_ERROR_INVALID_DESC";
}

}  // namespace Havrel
