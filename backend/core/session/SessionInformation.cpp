/*
 * Compares each login's answer with the one before, keeps the new one and announces the difference
 * in a single event. Changes of the account are passed on as well.
 */
#include "backend/core/session/SessionInformation.h"

#include <vector>

namespace OvrinNet {

SessionInformation::SessionInformation(Ref<AccountInformation> account) : _account(std::move(account)) {
    // The identifier lives in the account, so listeners here would otherwise miss its change.
    _account->PropertyChanged +=
        {this, [this](const auto&, std::string_view) { RaisePropertyChanged("AccountId"); }};
}

void SessionInformation::Update(UpdateSessionInformation session) {
    std::vector<std::string_view> changed;
    // Has to run before the move below, which overwrites the values compared.
    const auto compare = [&](auto member, std::string_view name) {
        if (_current.*member != session.*member) changed.push_back(name);
    };
    using Session = UpdateSessionInformation;
    compare(&Session::NewAccount, "NewAccount");
    compare(&Session::Time, "Time");
    compare(&Session::LastLoginDate, "LastLoginDate");
    compare(&Session::Salt, "Salt");
    compare(&Session::CustomerId, "CustomerId");
    compare(&Session::OnlineOptionsVersion, "OnlineOptionsVersion");
    compare(&Session::AgeStatus, "AgeStatus");
    compare(&Session::ProgressionLevel, "ProgressionLevel");
    compare(&Session::TotalSpent, "TotalSpent");
    compare(&Session::LastDeviceUid, "LastDeviceUid");
    compare(&Session::SessionCount, "SessionCount");
    compare(&Session::SessionId, "SessionId");

    _current = std::move(session);
    // If only Salt differs, the event says Salt; if Salt and Time do, it carries an empty name.
    if (!changed.empty()) RaisePropertyChanged(changed.size() == 1 ? changed.front() : "");
}

}  // namespace OvrinNet
