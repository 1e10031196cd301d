/*
 * Builds the backend client out of the service definitions of all layers, together with the host's
 * own, and hands lookups, ticks and disposal to the one provider that results. That provider is
 * built on a chain that starts at the parent, with the host information and the host object added
 * on the way. Ticks and the end can come from the host object's events or from this class itself.
 */
#include "backend/Framework.h"

#include "backend/chat/ChatServices.h"
#include "backend/core/CoreServices.h"
#include "backend/core/runtime/HostObject.h"
#include "backend/core/services/Provider.h"
#include "backend/game-server/GameServerServices.h"
#include "backend/http/HttpServices.h"
#include "backend/login/LoginServices.h"
#include "backend/matchmaking/MatchmakingServices.h"
#include "backend/services/WebServicesLayer.h"
#include "backend/sfc/SfcServices.h"
#include "backend/storage/StorageServices.h"
#include "backend/storage/cache/CacheServices.h"
#include "backend/transport/TransportServices.h"
#include "runtime-kit/injection/ReflectionServiceDiscovery.h"
#include "runtime-kit/injection/ServiceProviderFactory.h"

namespace OvrinNet {

namespace {

/// The services of each folder.
constexpr std::vector<ServiceDefinition> (*Layers[])() = {
    CoreServices,       StorageServices,  CacheServices, TransportServices,   SfcServices,   HttpServices,
    GameServerServices, WebServicesLayer, ChatServices,  MatchmakingServices, LoginServices,
};

std::vector<ServiceDefinition> ChooseServices(std::span<const ServiceDefinition> more) {
    std::vector<ServiceDefinition> all(more.begin(), more.end());
    for (const auto layer : Layers)
        std::ranges::move(layer(), std::back_inserter(all));
    return ReflectionServiceDiscovery::GetServiceDefinitions(all);
}

}  // namespace

Framework::Framework(HostInformation host, std::span<const ServiceDefinition> more,
                     Ref<IServiceProvider> parent)
    : _host(std::move(host)),
      _object(std::make_unique<HostObject>()),
      _withHost(std::move(parent), Ref(&_host)),
      _withObject(&_withHost, Ref(_object.get())),
      _services(ServiceProviderFactory::Make(ChooseServices(more), &_withObject)) {
    // Either the host object's updates tick the services or the owner's calls to `Tick` do, so
    // that no frame counts twice.
    if (_host.AutoTick) _object->Updated += Bind<&MasterServiceProvider::Tick>(_services.get());
    _object->Destroyed += Bind<&MasterServiceProvider::Dispose>(_services.get());
    // Comes last, when all members exist and can answer lookups.
    Provider::Offer(this);
}

Framework::~Framework() {
    EndLife();
    // Ends the services while the host information, the host object and the delegating providers
    // still exist, since members go only after this body.
    _services->Dispose();
}

Ref<Trackable> Framework::GetService(const std::type_info& type) { return _services->GetService(type); }

void Framework::Tick(TimeSpan elapsed) {
    if (!_host.AutoTick) _services->Tick(elapsed);
}

}  // namespace OvrinNet
