#include "backend/login/flow/LoginPreferences.h"

#include <fmt/format.h>

namespace OvrinNet {
namespace {

constexpr std::string_view LastAccountIdKey = "LastAccountId";

}  // namespace

void LoginPreferences::Initialize(std::int64_t preferenceNumber) {
    // Loading would drop what couldn't be saved, which may be the only key to a guest's account.
    if (LastSaveError()) _preferences->SaveToDisk();
    if (LastSaveError()) return;
    if (preferenceNumber >= 2) _preferences->Filename = fmt::format("Preferences-{}.json", preferenceNumber);
    _preferences->LoadFromDisk();
}

std::int64_t LoginPreferences::GetLastAccountId() const {
    return _preferences->TryGet<std::int64_t>(LastAccountIdKey).value_or(0);
}

void LoginPreferences::SaveLastAccountId(std::int64_t accountId) {
    _preferences->Set(LastAccountIdKey, accountId);
    _preferences->SaveToDisk();
}

}  // namespace OvrinNet
