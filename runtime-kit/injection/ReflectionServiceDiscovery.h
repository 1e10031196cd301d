#pragma once

#include <span>
#include <typeinfo>
#include <vector>

#include "runtime-kit/injection/Service.h"

namespace Brannoc {

/// Picks the services that the program runs with from all that its modules have registered.
class ReflectionServiceDiscovery {
public:
    /// One definition for each interface, in the order of the interfaces' names: the implementation with the
    /// highest priority. Services without an interface come first.
    static std::vector<ServiceDefinition> GetServiceDefinitions(std::span<const ServiceDefinition> services,
                                                                const std::type_info* pool = nullptr);
};

}  // namespace Brannoc
