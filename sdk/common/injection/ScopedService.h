#pragma once

#include "sdk/common/injection/Scope.h"

namespace Talvera {

/// Lets an SDK's static entry points find the scope in which it was started, for as long as that lasts. For
/// the main thread.
template <class Injector>
class ScopedService {
public:
    /// The injector that is there, else a new one in the current scope.
    static Injector& InitService(const std::function<std::unique_ptr<Injector>()>& create) {
        const std::shared_ptr<Scope> scope = Home();
        _home = scope;
        return scope->GetInjector<Injector>(create);
    }

    /// Fails before `InitService`.
    static Injector& GetService() { return Home()->template GetInjector<Injector>(); }

private:
    static std::shared_ptr<Scope> Home() {
        const std::shared_ptr<Scope> scope = _home.lock();
        return scope && !scope->Disposed() ? scope : InjectorScope::GetCurrentScope();
    }

    static inline std::weak_ptr<Scope> _home;
};

}  // namespace Talvera
