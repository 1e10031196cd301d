/*
 * Holds shared texts as inline constants, so that checks and refusal tables word the same failure
 * identically.
 */
#pragma once

// What several guild commands say alike.

namespace OvrinNet::WebServices::GuildMessages {

inline constexpr const char* NotAuthorized =
    "The caller is not the guild master or does not have the guild permission to do this action.";
inline constexpr const char* NotInGuild = "The caller is not in a guild.";
// Used when both the id and the alias are missing or empty.
inline constexpr const char* NoGuildNamed = "A valid guildId or exactGuildAlias must be provided.";

}  // namespace OvrinNet::WebServices::GuildMessages
