#include "backend/sfc/SfcContext.h"

#include "backend/core/configuration/Configuration.h"

namespace OvrinNet {

SfcContext::SfcContext(Ref<AccountInformation> account, Ref<BackendClock> clock, Ref<CacheController> cache,
                       Ref<Configuration> configuration, Ref<ConnectionManager> connections,
                       Ref<DebugEventMediator> debugEvents, Ref<DisabledServices> disabled,
                       Ref<NetworkBehaviorInformation> behavior, Ref<SequenceCounter> sequence,
                       Ref<TirroTime> time)
    : Account(std::move(account)),
      Clock(std::move(clock)),
      Cache(std::move(cache)),
      Connections(std::move(connections)),
      DebugEvents(std::move(debugEvents)),
      Disabled(std::move(disabled)),
      Behavior(std::move(behavior)),
      Sequence(std::move(sequence)),
      Time(std::move(time)),
      HashWord(configuration->GetRequired("GameServerHashWord")) {}

}  // namespace OvrinNet
