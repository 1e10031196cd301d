#pragma once

#include <cstddef>
#include <span>
#include <typeinfo>
#include <vector>

#include "runtime-kit/injection/IServiceProvider.h"
#include "runtime-kit/injection/InjectedServices.h"
#include "runtime-kit/injection/Service.h"

namespace Brannoc {

/// Makes a set of services, each with what it needs: first the plan, which any thread may work out, then the
/// services themselves, on the calling thread.
class Injector {
public:
    /// The services of a set in order of their definitions, each linked to those that it needs.
    class Descriptors;

    /// What the set itself doesn't provide is asked of the parent, at the time that the services are made.
    static Descriptors CreateDescriptors(std::span<const ServiceDefinition> services,
                                         Ref<IServiceProvider> parent = nullptr);

    /// Makes the services in order, each once and after those that it needs. When one fails, all that have
    /// been made go again, and the set can't be instantiated any more.
    static InjectedServices Instantiate(Descriptors& descriptors);
};

class Injector::Descriptors {
private:
    friend class Injector;

    static constexpr std::size_t None = static_cast<std::size_t>(-1);
    enum class State { Inactive, Creating, Active };

    struct Instance {
        const std::type_info* Type;
        const ServiceImplementation* Implementation;  // none for a service of the parent's
        std::vector<std::size_t> Requires;
        State Progress = State::Inactive;
        Ref<Trackable> Object;
    };

    std::size_t AddInstance(const ServiceImplementation& implementation);
    std::size_t FindDependency(const Instance& instance, const ServiceImplementation::Dependency& dependency);

    void Make(Instance& instance, InjectedServices& made);
    void Fetch(Instance& instance);
    Ref<Trackable> ArgumentFor(const Instance& instance, std::size_t parameter, InjectedServices& made);

    Ref<IServiceProvider> _parent;
    std::vector<Instance> _instances;
    OrderedDictionary<std::type_index, std::size_t> _interfaces;
    const std::type_info* _failed = nullptr;
};

}  // namespace Brannoc
