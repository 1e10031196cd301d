#pragma once

#include "backend/storage/Preferences.h"
#include "game/services/app-core/login/SignInMethods.h"
#include "support/time/WallClock.h"

namespace Havrel {

/// When the player last signed in by each method on this device, and to which account. It outlasts the keys,
/// should their file be damaged.
class LastLoginInfo final : public Trackable {
public:
    explicit LastLoginInfo(Ref<OvrinNet::DirectoryManager> directories)
        : _store(std::move(directories), "LastLoginInfo.json") {}

    std::optional<DateTime> Of(LoginType type) const { return _store.TryGet<DateTime>(IdentifierOf(type)); }

    void Note(LoginType type, std::int64_t accountId) {
        _store.SetStructure(IdentifierOf(type), WallClock::Now());
        NoteAccount(accountId);
    }

    /// 0 where there was none, or it has been deleted.
    std::int64_t AccountId() const { return _store.TryGet<std::int64_t>(AccountKey).value_or(0); }
    void NoteAccount(std::int64_t accountId) {
        _store.Set(AccountKey, accountId);
        _store.SaveToDisk();
    }

private:
    static constexpr std::string_view AccountKey = "AccountId";

    OvrinNet::Preferences _store;
};

}  // namespace Havrel
