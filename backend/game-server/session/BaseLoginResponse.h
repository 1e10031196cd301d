/*
 * Declares the answer that the logins share and the results it can carry. The fields arrive
 * through `Parameters()`, then `IsValid()` decides whether they make up a session. After a ban,
 * `Ban()` builds the exception from the ban fields.
 */
#pragma once

#include "backend/core/errors/LoginException.h"
#include "backend/core/session/LegislationState.h"
#include "backend/sfc/messages/SfcResponse.h"

namespace OvrinNet {

enum class LoginResult {
    Success,
    InvalidVersion,
    ProtocolError,
    CredentialError,
    GameKeyError,
    Banned,
    Merged
};
// Follows the order of `LoginResult`: `Success` is first and "S", `Banned` is sixth and "B". A new
// result needs its text at the same position.
constexpr auto WireTexts(LoginResult) { return std::array{"S", "V", "P", "C", "G", "B", "M"}; }

/// The answer to a login by any method.
struct BaseLoginResponse : SfcResponse {
    /// A refusal, and a success that lacks something, each leave their `LoginException` in `Error`.
    bool IsValid() override;
    FieldTable Parameters() override;

    LoginBannedException Ban() const;

    LoginResult Result = LoginResult::Success;
    // Optional, so that an absent field can be told from a real false or 0.
    std::optional<bool> NewAccount;
    std::optional<std::int64_t> Time;
    std::optional<std::int64_t> LastLoginDate;
    std::int64_t AccountId = 0;
    std::optional<std::string> Salt;
    std::optional<std::string> CustomerId;
    std::optional<std::int64_t> OnlineOptionsVersion;
    // Not among the fields that a success must bring; when absent it stays `Unknown`.
    LegislationState AgeStatus = LegislationState::Unknown;
    std::optional<std::int64_t> ProgressionLevel;
    std::optional<std::int64_t> TotalSpent;
    std::optional<std::string> LastDeviceUid;
    std::optional<std::int64_t> SessionCount;
    std::optional<std::int64_t> SessionId;

    std::int64_t BanStartTime = 0;
    std::optional<std::int64_t> BanEndTime;
    std::optional<std::string> BanReason;

private:
    std::exception_ptr Refusal() const;
    const char* FirstMissing() const;
};

}  // namespace OvrinNet
