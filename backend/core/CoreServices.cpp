#include "backend/core/CoreServices.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/connectivity/ConnectivityController.h"
#include "backend/core/diagnostics/DebugEventMediator.h"
#include "backend/core/diagnostics/MonitoringService.h"
#include "backend/core/information/AnalyticsInformation.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/LanguageInformation.h"
#include "backend/core/information/LegislationInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/core/platform/AgnosticPlatformInformation.h"
#include "backend/core/platform/OstrelDeviceInformation.h"
#include "backend/core/platform/StandaloneInformation.h"
#include "backend/core/runtime/HostObject.h"
#include "backend/core/runtime/LifeCycleManager.h"
#include "backend/core/services/Condition.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/core/tasks/PostLoginTasks.h"

namespace OvrinNet {

std::vector<ServiceDefinition> CoreServices() {
    return {
        ServiceOf<Configuration, IConfigurationLoader>(),
        ServiceOf<NetworkBehaviorInformation, Configuration>(),
        ServiceOf<DisabledServices>(),

        Service<AgnosticPlatformInformation>().As<IPlatformInformation>().OnlyIf(Condition::Ostrel),
        Service<OstrelDeviceInformation>().As<IDeviceInformation>().OnlyIf(Condition::Ostrel),
        Service<StandalonePlatformInformation>().As<IPlatformInformation>().OnlyIf(Condition::Standalone),
        Service<StandaloneDeviceInformation>().As<IDeviceInformation>().OnlyIf(Condition::Standalone),
        ServiceOf<LifeCycleManager, HostObject>(),

        ServiceOf<BuildInformation, Configuration, IPlatformInformation>(),
        ServiceOf<NetworkInformation, BuildInformation, Configuration, IPlatformInformation>(),
        ServiceOf<LanguageInformation, IPlatformInformation>(),
        ServiceOf<LegislationInformation, Configuration>(),
        ServiceOf<AnalyticsInformation>(),

        ServiceOf<BackendClock>(),
        ServiceOf<TirroTime, BackendClock>(),
        ServiceOf<Connectivity>(),
        ServiceOf<ConnectivityController, Connectivity>(),

        ServiceOf<MainAccountInformation>(),
        ServiceOf<AccountInformation, MainAccountInformation>(),
        ServiceOf<SessionInformation, AccountInformation>(),
        ServiceOf<SfcToken, TirroTime>(),
        ServiceOf<PostLoginTasks>(),

        ServiceOf<DebugEventMediator>(),
        ServiceOf<MonitoringService, Optional<IMonitoringConfiguration>, Configuration>(),
    };
}

}  // namespace OvrinNet
