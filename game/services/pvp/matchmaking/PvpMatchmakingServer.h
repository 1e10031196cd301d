#pragma once

#include <optional>

#include "backend/matchmaking/OfflineMatchmaking.h"
#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

struct PvpPlayerProfile;

/// The second connection, over which the profiles of other players arrive. It is up for as long as it is
/// asked for, and two minutes more.
class PvpMatchmakingServer final : public Trackable {
public:
    /// After the first.
    static constexpr int NbConnectionTry = 3;
    static constexpr std::int64_t IdleMs = 120'000;

    explicit PvpMatchmakingServer(Context& root);

    Event<std::shared_ptr<const PvpPlayerProfile>> PlayerFound;
    /// It has given up.
    Event<std::exception_ptr> ConnectionException;

    bool IsConnected() const noexcept { return _isConnected; }
    /// Ends when it is up, or has given up; it never fails. Calls meanwhile wait for the same attempts.
    Task<> ConnectMatchmaker();

private:
    Task<> Connect();
    void DisconnectWhenIdle();
    void MatchmakingReceived(const OvrinNet::OfflineMatchmaking::Answer& answer);

    const Ref<Context> _root;
    const Ref<OvrinNet::OfflineMatchmaking> _offlineMatchmaking;
    std::optional<Task<>> _connecting;
    bool _isConnected = false;
    std::int64_t _disconnectTimestamp = 0;
};

}  // namespace Havrel
