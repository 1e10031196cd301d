/*
 * Turns registered rows into the definitions to run with. Each row that passes pool and filter
 * becomes one candidate per interface, and sorting puts the winner of each interface first in its
 * group. One pass then keeps that first one and drops the rest, or throws on a tie for the top.
 */
#include "runtime-kit/injection/ReflectionServiceDiscovery.h"

#include <algorithm>
#include <fmt/format.h>
#include <string>
#include <tuple>

#include "core/errors/TypeName.h"

namespace Brannoc {

namespace {

// One service under one of its interfaces, or with a null Interface if it has none. Service points
// into the caller's span.
struct Candidate {
    const std::type_info* Interface;
    const ServiceDefinition* Service;
    std::string InterfaceName;
    std::string ImplementationName;

    const std::type_info& Implementation() const { return *Service->Implementation->Type; }

    friend bool operator<(const Candidate& left, const Candidate& right) {
        // The higher priority first: that side is swapped.
        return std::tie(left.InterfaceName, right.Service->Priority, left.ImplementationName) <
               std::tie(right.InterfaceName, left.Service->Priority, right.ImplementationName);
    }
};

// A null pool matches only services that name none.
bool IsOf(const std::type_info* pool, const ServiceDefinition& service) {
    return pool && service.Pool ? *pool == *service.Pool : pool == service.Pool;
}

}  // namespace

std::vector<ServiceDefinition> ReflectionServiceDiscovery::GetServiceDefinitions(
    std::span<const ServiceDefinition> services, const std::type_info* pool) {
    std::vector<Candidate> candidates;
    for (const ServiceDefinition& service : services) {
        if (!IsOf(pool, service) || (service.Filter && !service.Filter())) continue;
        const std::string name = TypeName(*service.Implementation->Type);
        // The empty name sorts ahead of the interfaces' names.
        if (service.Interfaces.empty()) candidates.push_back({nullptr, &service, "", name});
        for (const std::type_info* interface : service.Interfaces)
            candidates.push_back({interface, &service, TypeName(*interface), name});
    }
    std::ranges::stable_sort(candidates, std::less<>());

    std::vector<ServiceDefinition> definitions;
    const Candidate* chosen = nullptr;
    for (const Candidate& candidate : candidates) {
        if (!candidate.Interface || !chosen || !chosen->Interface ||
            *candidate.Interface != *chosen->Interface) {
            // Priority, pool and filter stay at their defaults here. A service that wins two
            // interfaces gets two definitions.
            definitions.push_back({candidate.Service->Implementation, {}});
            if (candidate.Interface) definitions.back().Interfaces = {candidate.Interface};
            // Later candidates are compared with this one only: priorities 5, 3, 3 keep the 5,
            // while 5, 5, 3 throws at the second 5.
            chosen = &candidate;
        } else if (candidate.Service->Priority == chosen->Service->Priority) {
            throw InvalidOperationException(fmt::format(
                "Duplicate implementations of interface \"{}\" with same priority {} (\"{}\" and \"{}\").",
                ShortTypeName(*candidate.Interface), candidate.Service->Priority,
                ShortTypeName(chosen->Implementation()), ShortTypeName(candidate.Implementation())));
        }
    }
    return definitions;
}

}  // namespace Brannoc
