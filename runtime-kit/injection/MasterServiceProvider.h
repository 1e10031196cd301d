#pragma once

#include "runtime-kit/injection/DelegatingServiceProvider.h"
#include "runtime-kit/injection/ITickable.h"
#include "runtime-kit/injection/InjectedServices.h"

namespace Brannoc {

/// Owns the services that the injector has made, and ticks those that want it, in order of construction.
class MasterServiceProvider final : public DelegatingServiceProvider, public ITickable {
public:
    MasterServiceProvider(Ref<IServiceProvider> parent, InjectedServices services)
        : DelegatingServiceProvider(std::move(parent)), _services(std::move(services)) {}
    ~MasterServiceProvider() override { Dispose(); }

    /// What it doesn't have itself, it asks its parent for.
    Ref<Trackable> GetService(const std::type_info& type) override;
    void Tick(TimeSpan elapsed) override;

    /// Ends the services, the latest first. From then on the parent alone answers.
    void Dispose();

private:
    InjectedServices _services;
};

}  // namespace Brannoc
