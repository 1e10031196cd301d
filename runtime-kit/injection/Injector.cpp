/*
 * Builds a batch of services in two stages. CreateDescriptors turns the definitions into a list of
 * instances whose needs are kept as indexes into that same list, so an interface exported twice
 * shows up before anything is constructed. Instantiate then walks the list, and Make and
 * ArgumentFor call each other to construct what a service needs before the service itself. Types
 * that are sought from the parent get entries without an implementation, which Fetch fills on
 * first use.
 */
#include "runtime-kit/injection/Injector.h"

#include <algorithm>

#include "runtime-kit/injection/ITickable.h"
#include "runtime-kit/injection/InjectionException.h"

namespace Brannoc {

Injector::Descriptors Injector::CreateDescriptors(std::span<const ServiceDefinition> services,
                                                  Ref<IServiceProvider> parent) {
    Descriptors descriptors;
    descriptors._parent = std::move(parent);
    for (const ServiceDefinition& service : services) {
        if (!service.Implementation) throw ArgumentException("Invalid service definition.");
        const std::size_t instance = descriptors.AddInstance(*service.Implementation);
        for (const std::type_info* interface : service.Interfaces) {
            if (descriptors._interfaces.Contains(*interface)) {
                throw InjectionException("There is more than one exported service with interface \"{0}\".",
                                         interface, nullptr);
            }
            descriptors._interfaces.Add(*interface, instance);
        }
    }

    const std::size_t count = descriptors._instances.size();  // services of the parent's come after these
    for (std::size_t i = 0; i < count; ++i) {
        for (const auto& dependency : descriptors._instances[i].Implementation->Requires) {
            // Kept in a local because FindDependency may append to _instances and so move its
            // elements; the next line indexes anew. With two services of its own, the first type
            // sought from the parent gets index 2, while count stays 2.
            const std::size_t found = descriptors.FindDependency(descriptors._instances[i], dependency);
            descriptors._instances[i].Requires.push_back(found);
        }
    }
    return descriptors;
}

InjectedServices Injector::Instantiate(Descriptors& descriptors) {
    // A failure can leave instances in Creating, and another try would mistake them for a
    // dependency cycle.
    if (descriptors._failed) {
        throw InjectionException("Services can't be made again after \"{1}\" has failed.", nullptr,
                                 descriptors._failed);
    }
    InjectedServices made;
    for (auto& instance : descriptors._instances) {
        // The first entry without an implementation begins the parent's part, since those are
        // appended after all of the batch's own.
        if (!instance.Implementation) break;
        try {
            descriptors.Make(instance, made);
        } catch (...) {
            descriptors._failed = instance.Type;
            throw;
        }
    }
    for (const auto& [interface, instance] : descriptors._interfaces)
        made.ByType.Add(interface, descriptors._instances[instance].Object);
    return made;
}

// An implementation listed in several definitions gets one entry, and so one object behind all of
// its interfaces.
std::size_t Injector::Descriptors::AddInstance(const ServiceImplementation& implementation) {
    const auto known = std::ranges::find_if(
        _instances, [&](const auto& other) { return *other.Type == *implementation.Type; });
    if (known == _instances.end()) {
        _instances.push_back({implementation.Type, &implementation, {}, State::Inactive, {}});
        return _instances.size() - 1;
    }
    if (known->Implementation != &implementation) {
        throw InjectionException("There is more than one injectable constructor on type \"{1}\".", nullptr,
                                 implementation.Type);
    }
    return static_cast<std::size_t>(known - _instances.begin());
}

std::size_t Injector::Descriptors::FindDependency(const Instance& instance,
                                                  const ServiceImplementation::Dependency& dependency) {
    if (const std::size_t* own = _interfaces.Find(*dependency.Type)) return *own;
    if (_parent) {
        // One entry for each type sought from the parent, so that one answer serves all who need
        // it. The parent isn't asked yet: a service that it lacks is noticed only in ArgumentFor.
        const auto asked = std::ranges::find_if(_instances, [&](const Instance& other) {
            return !other.Implementation && *other.Type == *dependency.Type;
        });
        if (asked != _instances.end()) return static_cast<std::size_t>(asked - _instances.begin());
        _instances.push_back({dependency.Type, nullptr, {}, State::Inactive, {}});
        return _instances.size() - 1;
    }
    if (dependency.IsOptional) return None;
    throw InjectionException("Cannot find referenced service \"{0}\" from \"{1}\".", dependency.Type,
                             instance.Type);
}

void Injector::Descriptors::Make(Instance& instance, InjectedServices& made) {
    if (instance.Progress == State::Active) {
        if (instance.Object) return;
        throw InjectionException("Null service instance from \"{1}\".", nullptr, instance.Type);
    }
    // If A needs B and B needs A, then A is still Creating when B's arguments lead back to it, and
    // this throws with A's name.
    if (instance.Progress == State::Creating) {
        throw InjectionException("Injection dependency cycle trying to construct \"{1}\" again.", nullptr,
                                 instance.Type);
    }
    instance.Progress = State::Creating;

    // Arguments come first, so dependencies land in made.Objects ahead of this service.
    // InjectedServices destroys from the back and thus ends the service before what it uses.
    std::vector<Ref<Trackable>> arguments;
    for (std::size_t parameter = 0; parameter < instance.Requires.size(); ++parameter)
        arguments.push_back(ArgumentFor(instance, parameter, made));

    std::unique_ptr<Trackable> object;
    // Covers Create alone, so an error from making a dependency, thrown above, isn't wrapped again
    // at every level.
    try {
        object = instance.Implementation->Create(arguments);
    } catch (...) {
        throw InjectionException("Injected instantiation failed for \"{1}\".", nullptr, instance.Type,
                                 std::current_exception());
    }
    instance.Object = object.get();
    if (auto* tickable = dynamic_cast<ITickable*>(object.get())) made.Tickables.push_back(tickable);
    made.Objects.push_back(std::move(object));
    instance.Progress = State::Active;
}

Ref<Trackable> Injector::Descriptors::ArgumentFor(const Instance& instance, std::size_t parameter,
                                                  InjectedServices& made) {
    const std::size_t index = instance.Requires[parameter];
    if (index == None) return nullptr;
    Instance& needed = _instances[index];
    if (needed.Implementation) {
        Make(needed, made);
        return needed.Object;
    }
    Fetch(needed);
    // Optional is judged by the parameter, not the entry, because a required and an optional use
    // may share one entry.
    if (!needed.Object && !instance.Implementation->Requires[parameter].IsOptional) {
        throw InjectionException("Cannot find external referenced service \"{0}\" from \"{1}\".", needed.Type,
                                 instance.Type);
    }
    return needed.Object;
}

void Injector::Descriptors::Fetch(Instance& instance) {
    // An empty answer makes the entry Active too, so the parent isn't asked again.
    if (instance.Progress == State::Active) return;
    try {
        instance.Object = _parent->GetService(*instance.Type);
    } catch (...) {
        throw InjectionException("Resolve failed for external service \"{0}\".", instance.Type, nullptr,
                                 std::current_exception());
    }
    instance.Progress = State::Active;
}

}  // namespace Brannoc
