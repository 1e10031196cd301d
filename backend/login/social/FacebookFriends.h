#pragma once

#include "backend/login/kits/ISocialNetworkKit.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "support/time/DateTime.h"

namespace OvrinNet {

class TirroTime;

struct FacebookFriendInfo {
    std::string ToString() const { return FirstName + ' ' + LastName + " : " + Id; }

    std::string Id;
    std::string FirstName;
    std::string LastName;
};

/// Reads the player's first hundred friends from the social network, where he has to be logged in.
class FacebookFriends final : public Trackable {
public:
    FacebookFriends(Ref<ISocialNetworkKit> kit, Ref<TirroTime> time)
        : _kit(std::move(kit)), _time(std::move(time)) {}

    void Retrieve(std::string_view query, ISocialNetworkKit::Callback callback);
    /// Refreshes `IsPermissionGranted`.
    Routine RetrievePermissionStatus();
    /// Refreshes `Friends`, unless that has succeeded within the last two minutes.
    Routine RetrieveSync();
    std::vector<std::string> GetIds() const;

    std::vector<FacebookFriendInfo> Friends;
    bool IsPermissionGranted = false;

private:
    /// Gives `read` the list of an answer that is no error.
    Routine Read(std::string query, std::function<void(const LooseList&)> read);

    const Ref<ISocialNetworkKit> _kit;
    const Ref<TirroTime> _time;
    std::optional<DateTime> _lastRetrieveSync;
};

}  // namespace OvrinNet
