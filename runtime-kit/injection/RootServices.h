#pragma once

#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Brannoc {

/// The services of the whole application, for code that stands anywhere and that nobody hands any.
class RootServices {
public:
    static void Set(Ref<IServiceProvider> provider) { _provider = std::move(provider); }

    template <class T>
    static Ref<T> Get() {
        if (Ref<T> service = TryGet<T>()) return service;
        throw InvalidOperationException("The application has no " + TypeName<T>() + ".");
    }
    /// Empty when there is none, and before the start-up and between a restart's end and the next beginning.
    template <class T>
    static Ref<T> TryGet() {
        return GetService<T>(_provider);
    }

private:
    static inline Ref<IServiceProvider> _provider;
};

}  // namespace Brannoc
