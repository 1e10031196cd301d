#pragma once

#include <memory>
#include <span>

#include "runtime-kit/injection/MasterServiceProvider.h"
#include "runtime-kit/injection/Service.h"

namespace Brannoc {

class ServiceProviderFactory {
public:
    /// Makes the services at once, with what the parent adds to them. A service that needs the whole provider
    /// asks for an `IServiceProvider`, which answers as soon as all services are made.
    static std::unique_ptr<MasterServiceProvider> Make(std::span<const ServiceDefinition> services,
                                                       Ref<IServiceProvider> parent = nullptr);
};

}  // namespace Brannoc
