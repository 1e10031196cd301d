#include "client-kit/components/MonoInjector.h"

namespace Havrel {

void MonoInjector::InjectOnComponents(IServiceProvider& provider, const GameObject& target) {
    for (IInjectableComponent* const component : target.GetComponentsInChildren<IInjectableComponent>(true)) {
        component->PreInjection();
        component->Inject(provider);
        component->PostInjection();
    }
}

}  // namespace Havrel
