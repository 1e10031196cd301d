#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

enum class GuildErrorType {
    Default,
    AliasTaken,
    JoinLimitReached,
    UserAlreadyInAnotherGuild,
    InvitationAlreadyExists,
    PlayerLimitReached,
    GuildNotEmpty,
    GuildJoinQueueFull,
    AliasTooSmall,
    AcceptInviteGuildMaster,
    AcceptInviteGuildNotFound,
    AcceptInviteInvitationNotFound,
    AcceptInviteJoinLimit,
    AcceptInviteFull,
    AcceptInviteConcurrent,
    AcceptJoinGuildFull,
    AcceptJoinNotFound,
    AcceptJoinInternalError,
    Connectivity,
    GuildIsFull,
    /// What the client knows of the guild is no longer true. In place of a message, it is fetched anew.
    OutOfSync
};

std::string_view MessageKeyOf(GuildErrorType error);

}  // namespace Havrel
