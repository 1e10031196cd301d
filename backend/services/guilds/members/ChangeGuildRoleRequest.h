#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct ChangeGuildRoleBody {
    std::int64_t accountId = 0;
    std::int64_t guildRoleId = 0;

    FieldTable Fields() { return {{"accountId", accountId}, {"guildRoleId", guildRoleId}}; }
};

struct ChangeGuildRoleResponse {
    enum class FailureReasonCode {
        None,
        IsNotAuthorized,
        UnknownRoleId,
        UserNotInGuild,
        SameRoleOrHigherHierarchy,
        MemberHierarchyIsHigher
    };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "m", "x", "g", "r", "h"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Promotes or demotes a member.
using ChangeGuildRoleRequest = Post<"changeRoleForPlayer", ChangeGuildRoleBody, ChangeGuildRoleResponse>;

}  // namespace OvrinNet::WebServices
