#pragma once

#include <typeinfo>

#include "core/life/Ref.h"

namespace Brannoc {

/// Answers with the service of a type, which is usually an interface.
class IServiceProvider {
public:
    virtual ~IServiceProvider() = default;

    /// Empty when there is none.
    virtual Ref<Trackable> GetService(const std::type_info& type) = 0;
};

/// The service as the type that it was found by.
template <class T>
Ref<T> ServiceAs(const Ref<Trackable>& service) {
    const Ref<T> typed = service.As<T>();
    if (service && !typed) throw InvalidCastException("The service found isn't of the type asked for.");
    return typed;
}

/// `GetService<IConnectivity>(services)`. Empty without a provider too.
template <class T>
Ref<T> GetService(const Ref<IServiceProvider>& provider) {
    return provider ? ServiceAs<T>(provider->GetService(typeid(T))) : nullptr;
}

}  // namespace Brannoc
