#pragma once

#include "runtime-kit/injection/IServiceProvider.h"

namespace OvrinNet {

/// The services of the running backend, for what is made without any being handed over, such as a command.
/// Services themselves take what they need in their constructors.
class Provider {
public:
    /// An `InvalidOperationException` when no backend runs, or it has no such service.
    template <class T>
    static Ref<T> Resolve() {
        return ServiceAs<T>(Resolve(typeid(T)));
    }

    /// Empty when no backend runs.
    static Ref<IServiceProvider> Current();
    /// Does nothing while there is another.
    static void Offer(Ref<IServiceProvider> provider);

private:
    static Ref<Trackable> Resolve(const std::type_info& type);
};

}  // namespace OvrinNet
