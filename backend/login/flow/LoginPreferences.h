#pragma once

#include "backend/core/session/ILoginPreferences.h"
#include "backend/storage/Preferences.h"

namespace OvrinNet {

/// Chooses the file of preferences for a login, and remembers the account of the latest.
class LoginPreferences final : public Trackable, public ILoginPreferences {
public:
    explicit LoginPreferences(Ref<Preferences> preferences) : _preferences(std::move(preferences)) {}

    /// From 2 on, each number has a file of its own. A lower one keeps the present file.
    void Initialize(std::int64_t preferenceNumber);

    std::int64_t GetLastAccountId() const override;
    void SaveLastAccountId(std::int64_t accountId);
    const std::exception_ptr& LastSaveError() const { return _preferences->LastSaveError(); }

private:
    const Ref<Preferences> _preferences;
};

}  // namespace OvrinNet
