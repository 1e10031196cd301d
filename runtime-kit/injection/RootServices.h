#pragma once

#include "engine/loop/LoopLocal.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Brannoc {

/// The services of the whole application, for widgets that stand anywhere and that nobody injects.
class RootServices {
public:
    static void Set(Ref<IServiceProvider> provider) {
        LoopLocal<RootServices>()._provider = std::move(provider);
    }

    /// Empty early in the start-up.
    static const Ref<IServiceProvider>& Provider() { return LoopLocal<RootServices>()._provider; }

    /// Empty when there is none.
    template <class T>
    static Ref<T> Find() {
        return GetService<T>(Provider());
    }

private:
    Ref<IServiceProvider> _provider;
};

}  // namespace Brannoc
