#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GuildInfo {
    bool isGuildMaster = false;
    std::string guildAlias{};
    std::int64_t guildIconId = 0;
    std::int64_t guildRoleId = 0;

    FieldTable Fields() {
        return {{"isGuildMaster", isGuildMaster},
                {"guildAlias", guildAlias},
                {"guildIconId", guildIconId},
                {"guildRoleId", guildRoleId}};
    }
};

struct GuildInvitation {
    std::int64_t guildId = 0;
    std::string guildAlias{};
    std::int64_t guildIconId = 0;
    std::int64_t accountIdSender = 0;
    std::int64_t expirationDateInMillis = 0;
    std::int64_t creationDateTimeInMillis = 0;

    FieldTable Fields() {
        return {{"guildId", guildId},
                {"guildAlias", guildAlias},
                {"guildIconId", guildIconId},
                {"accountIdSender", accountIdSender},
                {"expirationDateInMillis", expirationDateInMillis},
                {"creationDateTimeInMillis", creationDateTimeInMillis}};
    }
};

struct JoinRequest {
    std::int64_t expirationDateInMillis = 0;
    std::int64_t creationDateTimeInMillis = 0;
    std::int64_t accountIdSender = 0;

    FieldTable Fields() {
        return {{"expirationDateInMillis", expirationDateInMillis},
                {"creationDateTimeInMillis", creationDateTimeInMillis},
                {"accountIdSender", accountIdSender}};
    }
};

struct RequestSent {
    std::int64_t expirationDateInMillis = 0;
    std::int64_t creationDateTimeInMillis = 0;
    std::int64_t guildId = 0;
    std::string guildAlias{};
    std::int64_t guildIconId = 0;

    FieldTable Fields() {
        return {{"expirationDateInMillis", expirationDateInMillis},
                {"creationDateTimeInMillis", creationDateTimeInMillis},
                {"guildId", guildId},
                {"guildAlias", guildAlias},
                {"guildIconId", guildIconId}};
    }
};

struct AccountGuildInfoBody : NoFields {};

struct AccountGuildInfoResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Disk, Scope::User, LoadCondition::OnThrottled};

    std::optional<std::int64_t> guildId{};
    std::optional<GuildInfo> guildInfo{};
    std::vector<GuildInvitation> guildInvitations{};
    std::vector<JoinRequest> guildJoinRequests{};
    std::vector<RequestSent> guildJoinRequestSent{};

    FieldTable Fields() {
        return {{"guildId", guildId, Field::Optional},
                {"guildInfo", guildInfo, Field::Optional},
                {"guildInvitations", guildInvitations},
                {"guildJoinRequests", guildJoinRequests},
                {"guildJoinRequestSent", guildJoinRequestSent}};
    }
};

/// The player's guild, and the invitations and requests to join that concern him.
using GetAccountGuildInfoRequest = Get<"accountGuildInfo", AccountGuildInfoBody, AccountGuildInfoResponse>;

}  // namespace OvrinNet::WebServices
