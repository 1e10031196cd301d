#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct ReportGuildBody {
    std::int64_t offenderGuildId = 0;
    std::string category{};
    std::optional<std::string> guildAlias{};
    std::optional<std::string> guildDescription{};
    std::optional<std::string> additionnalInformation{};

    FieldTable Fields() {
        return {{"offenderGuildId", offenderGuildId},
                {"category", category},
                {"guildAlias", guildAlias},
                {"guildDescription", guildDescription},
                {"additionnalInformation", additionnalInformation, Field::Optional}};
    }
};

struct ReportGuildResponse {
    static constexpr bool NullablePayloadData = true;

    enum class FailureReasonCode { None, ErrorReporting, PartiallyOutOfDate };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "o", "p"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Reports a guild's name or description to the moderation.
using ReportGuildRequest = Post<"reportGuild", ReportGuildBody, ReportGuildResponse>;

}  // namespace OvrinNet::WebServices
