#pragma once

#include "backend/storage/Preferences.h"
#include "game/services/app-core/login/SignInMethods.h"
#include "support/time/WallClock.h"

namespace Havrel {

/// When the player last signed in by each method on this device.
class LastLoginInfo final : public Trackable {
public:
    explicit LastLoginInfo(Ref<OvrinNet::DirectoryManager> directories)
        : _store(std::move(directories), "LastLoginInfo.json") {}

    std::optional<DateTime> Of(LoginType type) const { return _store.TryGet<DateTime>(IdentifierOf(type)); }

    void Note(LoginType type) {
        _store.SetStructure(IdentifierOf(type), WallClock::Now());
        _store.SaveToDisk();
    }

private:
    OvrinNet::Preferences _store;
};

}  // namespace Havrel
