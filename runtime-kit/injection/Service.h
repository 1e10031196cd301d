#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <memory>
#include <span>
#include <typeinfo>
#include <utility>
#include <vector>

#include "runtime-kit/injection/IServiceProvider.h"

namespace Brannoc {

/// A class of services, and how to make one.
struct ServiceImplementation {
    struct Dependency {
        const std::type_info* Type;
        bool IsOptional;
    };

    const std::type_info* Type;
    std::span<const Dependency> Requires;
    std::unique_ptr<Trackable> (*Create)(std::span<const Ref<Trackable>> arguments);
};

/// A class of services and what it is known as. `Service` writes it.
struct ServiceDefinition {
    const ServiceImplementation* Implementation = nullptr;
    std::vector<const std::type_info*> Interfaces;  // none: it is made and does its work, but nobody finds it
    int Priority = 0;
    const std::type_info* Pool = nullptr;
    bool (*Filter)() = nullptr;
};

/// Something that a service can do without: where nothing provides it, the service is given an empty `Ref`.
template <class Interface>
struct Optional {};

namespace Detail {

template <class Interface>
struct ServiceDependency {
    using Type = Interface;
    static constexpr ServiceImplementation::Dependency Value{&typeid(Interface), false};
};
template <class Interface>
struct ServiceDependency<Optional<Interface>> {
    using Type = Interface;
    static constexpr ServiceImplementation::Dependency Value{&typeid(Interface), true};
};

template <class Implementation, class... Dependencies>
struct ServiceConstructor {
    static std::unique_ptr<Trackable> Create(std::span<const Ref<Trackable>> arguments) {
        return [&]<std::size_t... Index>(std::index_sequence<Index...>) {
            return std::make_unique<Implementation>(
                ServiceAs<typename ServiceDependency<Dependencies>::Type>(arguments[Index])...);
        }
        (std::index_sequence_for<Dependencies...>());
    }

    static constexpr std::array<ServiceImplementation::Dependency, sizeof...(Dependencies)> Requires{
        ServiceDependency<Dependencies>::Value...};
    static constexpr ServiceImplementation Value{&typeid(Implementation), Requires, &Create};
};

}  // namespace Detail

/// One row in a module's list of services. It says what the others know the service as and what the service
/// needs; the constructor takes a `Ref` to each of these, in the same order:
///
///     Service<NetworkClock>().As<IClock, IClockUpdater>().Needs<IConnectivity, Optional<IMonitoring>>()
///
///     NetworkClock::NetworkClock(Ref<IConnectivity> connectivity, Ref<IMonitoring> monitoring)
template <class Implementation, class... Dependencies>
class Service {
public:
    Service() = default;

    template <class... Interfaces>
    Service As() && {
        static_assert((std::derived_from<Implementation, Interfaces> && ...), "It doesn't implement these.");
        (_definition.Interfaces.push_back(&typeid(Interfaces)), ...);
        return std::move(*this);
    }

    template <class... Needed>
    Service<Implementation, Needed...> Needs() && {
        return Service<Implementation, Needed...>(std::move(_definition));
    }

    /// Of several services that are known as the same, only the one with the highest priority is made.
    Service WithPriority(int priority) && {
        _definition.Priority = priority;
        return std::move(*this);
    }

    /// The row counts only when this holds.
    Service OnlyIf(bool (*filter)()) && {
        _definition.Filter = filter;
        return std::move(*this);
    }

    /// Puts the service into a set of its own, which any type may name.
    template <class Pool>
    Service InPool() && {
        _definition.Pool = &typeid(Pool);
        return std::move(*this);
    }

    operator ServiceDefinition() && {
        static_assert(std::derived_from<Implementation, Trackable>,
                      "A service has to be Trackable, as others refer to it.");
        static_assert(std::constructible_from<Implementation,
                                              Ref<typename Detail::ServiceDependency<Dependencies>::Type>...>,
                      "The constructor has to take a Ref to each type that the row says it needs.");
        _definition.Implementation = &Detail::ServiceConstructor<Implementation, Dependencies...>::Value;
        return std::move(_definition);
    }

private:
    template <class, class...>
    friend class Service;

    explicit Service(ServiceDefinition definition) : _definition(std::move(definition)) {}

    ServiceDefinition _definition;
};

/// The row of a service that is known by its own class, with what it needs: `ServiceOf<SfcToken,
/// TirroTime>()`.
template <class Implementation, class... Dependencies>
Service<Implementation, Dependencies...> ServiceOf() {
    return Service<Implementation, Dependencies...>().template As<Implementation>();
}

}  // namespace Brannoc
