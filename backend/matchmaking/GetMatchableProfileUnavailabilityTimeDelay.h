#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct MatchableProfileUnavailabilityTimeDelayBody {
    std::string poolName{};

    FieldTable Fields() { return {{"poolName", poolName}}; }
};

struct MatchableProfileUnavailabilityTimeDelayResponse {
    enum class FailureReasonCode { None, UnspecifiedPoolName };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "u"}; }

    std::int64_t unavailabilityTimeDelayMillis = 0;
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() {
        return {{"unavailabilityTimeDelayMillis", unavailabilityTimeDelayMillis},
                {"failureReasonCode", failureReasonCode}};
    }
};

using GetMatchableProfileUnavailabilityTimeDelay =
    Get<"matchableProfileUnavailabilityTimeDelay", MatchableProfileUnavailabilityTimeDelayBody,
        MatchableProfileUnavailabilityTimeDelayResponse, Routes::Matchmaking>;

}  // namespace OvrinNet::WebServices
