/*
 * Describes the report of an offending alias: who bears it, a category and an optional remark go
 * out, and one result code comes back.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct ReportGamerIdBody {
    std::string offenderGamerId{};
    std::int64_t offenderAccountId = 0;
    std::string category{};
    std::optional<std::string> additionalInfo{};

    FieldTable Fields() {
        // These keys are the wire names and must stay letter for letter as they are. Only the
        // remark is marked optional.
        return {{"offenderGamerId", offenderGamerId},
                {"offenderAccountId", offenderAccountId},
                {"category", category},
                {"additionnalInformation", additionalInfo, Field::Optional}};
    }
};

struct ReportGamerIdResponse {
    enum class FailureReasonCode { BadFormat, OutOfDate, Success };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"f", "o", "s"}; }

    // Starts as a failure, so a response that has not been filled in never reads as Success.
    FailureReasonCode failureReasonCode = FailureReasonCode::BadFormat;

    FieldTable Fields() { return {{"result", failureReasonCode}}; }
};

/// Reports another player's name to the moderation.
using ReportGamerId = Post<"reportGamerId", ReportGamerIdBody, ReportGamerIdResponse>;

}  // namespace OvrinNet::WebServices
