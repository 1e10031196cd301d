#pragma once

#include <memory>
#include <span>
#include <vector>

#include "backend/core/configuration/HostInformation.h"
#include "runtime-kit/injection/MasterServiceProvider.h"
#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

class HostObject;

/// The running backend client: it makes all its services, ticks them every frame, and ends them when it goes,
/// which cancels all that waits. The game restarts by making another.
///
///     Framework backend;
///     backend.Get<IGameServer>()->SendAsync(request);
///
/// The first of several is the one that `Provider::Resolve` asks.
class Framework final : public Trackable, public IServiceProvider, public ITickable {
public:
    /// `more` are the host's own services; with a priority above 1 they take the place of the backend's. What
    /// neither has is asked of the parent. Throws what a service's constructor throws, and leaves nothing
    /// behind.
    explicit Framework(HostInformation host = {}, std::span<const ServiceDefinition> more = {},
                       Ref<IServiceProvider> parent = nullptr);
    ~Framework() override;

    /// Empty when there is no such service, and once the engine has ended.
    Ref<Trackable> GetService(const std::type_info& type) override;
    template <class T>
    Ref<T> Get() {
        return ServiceAs<T>(GetService(typeid(T)));
    }

    /// Does nothing unless the host has turned `AutoTick` off.
    void Tick(TimeSpan elapsed) override;

private:
    HostInformation _host;
    const std::unique_ptr<HostObject> _object;
    DelegatingServiceProvider _withHost;
    DelegatingServiceProvider _withObject;
    const std::unique_ptr<MasterServiceProvider> _services;
};

}  // namespace OvrinNet
