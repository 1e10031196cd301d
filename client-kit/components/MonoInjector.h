#pragma once

#include <utility>

#include "client-kit/components/IInjectableComponent.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Instantiate.h"

namespace Havrel {

/// Hands services to the components that ask for them.
class MonoInjector {
public:
    /// To all on and below the object, inactive ones too, from the top down.
    static void InjectOnComponents(IServiceProvider& provider, const GameObject& target);
    static void InjectOnComponents(IServiceProvider& provider, const Component& target) {
        InjectOnComponents(provider, *target.GetGameObject());
    }

    /// Clones as the engine's `Instantiate` does with these arguments, then injects the clone.
    template <class T, class... Where>
    static T* Instantiate(IServiceProvider& provider, const T* original, const Where&... where) {
        T* const clone = Ostrel::Instantiate(original, where...);
        InjectOnComponents(provider, *clone);
        return clone;
    }
};

}  // namespace Havrel
