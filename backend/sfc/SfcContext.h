#pragma once

#include <string>

#include "core/life/Ref.h"

namespace OvrinNet {

class AccountInformation;
class BackendClock;
class CacheController;
class Configuration;
class ConnectionManager;
class DebugEventMediator;
class DisabledServices;
class NetworkBehaviorInformation;
class SequenceCounter;
class TirroTime;

/// What all endpoints share. Whoever needs a connection of his own makes an `SfcEndpoint` with it.
struct SfcContext final : Trackable {
    SfcContext(Ref<AccountInformation> account, Ref<BackendClock> clock, Ref<CacheController> cache,
               Ref<Configuration> configuration, Ref<ConnectionManager> connections,
               Ref<DebugEventMediator> debugEvents, Ref<DisabledServices> disabled,
               Ref<NetworkBehaviorInformation> behavior, Ref<SequenceCounter> sequence, Ref<TirroTime> time);

    const Ref<AccountInformation> Account;
    const Ref<BackendClock> Clock;
    const Ref<CacheController> Cache;
    const Ref<ConnectionManager> Connections;
    const Ref<DebugEventMediator> DebugEvents;
    const Ref<DisabledServices> Disabled;
    const Ref<NetworkBehaviorInformation> Behavior;
    const Ref<SequenceCounter> Sequence;
    const Ref<TirroTime> Time;

    /// Goes into the hash of every request.
    const std::string HashWord;
};

}  // namespace OvrinNet
