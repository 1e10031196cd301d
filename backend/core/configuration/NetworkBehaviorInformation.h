#pragma once

#include <optional>
#include <string_view>

#include "core/life/Ref.h"
#include "support/observing/NotifyPropertyChanged.h"
#include "support/time/TimeSpan.h"

namespace OvrinNet {

class Configuration;

enum class SfcConnectionBehavior { DoNothing, RetryAllPending };
enum class SfcDisconnectionBehavior { AbortRequests, DoNothing };
enum class SfcErrorHandlingBehavior { DisconnectionUponError, AttemptToRecover, RecoverAndReconnect };
enum class SfcOfflineQueueingBehavior { NotAllowed, Allowed, CriticalOnly };

/// How long the client waits, how often it tries, and what it does when that isn't enough. A time-out that is
/// absent never ends.
///
///     if (const auto timeout = behavior->SfcTimeout()) ...
///     behavior->SfcNbRetries.Update(2);
class NetworkBehaviorInformation final : public NotifyPropertyChanged {
public:
    /// Announces its changes by its name.
    template <class T>
    class Setting {
    public:
        Setting(NetworkBehaviorInformation* owner, std::string_view name) : _owner(*owner), _name(name) {}

        const T& operator()() const noexcept { return _value; }
        void Update(T value) { _owner.SetProperty(_value, std::move(value), _name); }

    private:
        NetworkBehaviorInformation& _owner;
        std::string_view _name;
        T _value{};
    };
    using Duration = Setting<std::optional<TimeSpan>>;

    explicit NetworkBehaviorInformation(Ref<Configuration> configuration);

    /// Whether a request waits for the next connection when there is none.
    bool MayQueueOffline(bool isCritical) const noexcept;

    Duration SfcTimeout{this, "SfcTimeout"};
    Duration SfcKeepAliveFrequency{this, "SfcKeepAliveFrequency"};
    Duration SfcKeepAliveTimeout{this, "SfcKeepAliveTimeout"};
    Duration SfcWaitForTokenTimeout{this, "SfcWaitForTokenTimeout"};
    Duration SfcRateLimitOffset{this, "SfcRateLimitOffset"};
    Setting<int> SfcNbRetries{this, "SfcNbRetries"};
    Setting<SfcConnectionBehavior> SfcConnection{this, "SfcConnection"};
    Setting<SfcDisconnectionBehavior> SfcDisconnection{this, "SfcDisconnection"};
    Setting<SfcErrorHandlingBehavior> SfcErrorHandling{this, "SfcErrorHandling"};
    Setting<SfcOfflineQueueingBehavior> SfcOfflineQueueing{this, "SfcOfflineQueueing"};

    Duration HttpTimeout{this, "HttpTimeout"};
    Duration HttpTimeToLive{this, "HttpTimeToLive"};
    Setting<int> HttpNbPingRetries{this, "HttpNbPingRetries"};

    Duration WsConnectTimeout{this, "WsConnectTimeout"};
    Duration WsHandshakeTimeout{this, "WsHandshakeTimeout"};
    Duration WsKeepAliveTimeout{this, "WsKeepAliveTimeout"};
    Duration WsCloseTimeout{this, "WsCloseTimeout"};
    Duration WsReconnectDelay{this, "WsReconnectDelay"};

private:
    void ReadGameServerSettings(const Configuration& configuration);
    void ReadWebSettings(const Configuration& configuration);
};

}  // namespace OvrinNet
