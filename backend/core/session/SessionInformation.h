#pragma once

#include "backend/core/session/AccountInformation.h"
#include "backend/core/session/LegislationState.h"

namespace OvrinNet {

/// What a login tells of the account and its session.
struct UpdateSessionInformation {
    std::optional<bool> NewAccount;
    std::optional<std::int64_t> Time;
    std::optional<std::int64_t> LastLoginDate;
    std::string Salt;
    std::string CustomerId;
    std::optional<std::int64_t> OnlineOptionsVersion;
    LegislationState AgeStatus = LegislationState::Unknown;
    std::optional<std::int64_t> ProgressionLevel;
    std::optional<std::int64_t> TotalSpent;
    /// Of the login before this one.
    std::string LastDeviceUid;
    std::optional<std::int64_t> SessionCount;
    std::optional<std::int64_t> SessionId;
};

/// Keeps that from login to login: `session->Current().CustomerId`. A change is announced by the member's
/// name, or by none when there are several.
class SessionInformation final : public NotifyPropertyChanged {
public:
    explicit SessionInformation(Ref<AccountInformation> account);

    const UpdateSessionInformation& Current() const noexcept { return _current; }
    std::optional<std::int64_t> AccountId() const { return _account->Identifier(); }

    void Update(UpdateSessionInformation session);
    void UpdateAgeStatus(LegislationState state) { SetProperty(_current.AgeStatus, state, "AgeStatus"); }
    void UpdateProgressionLevel(std::optional<std::int64_t> level) {
        SetProperty(_current.ProgressionLevel, level, "ProgressionLevel");
    }
    void UpdateTotalSpent(std::optional<std::int64_t> spent) {
        SetProperty(_current.TotalSpent, spent, "TotalSpent");
    }

private:
    const Ref<AccountInformation> _account;
    UpdateSessionInformation _current;
};

}  // namespace OvrinNet
