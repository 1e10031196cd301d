#pragma once

#include <memory>

#include "core/errors/TypeName.h"
#include "game/services/app-core/contexts/Context.h"
#include "runtime-kit/injection/Injector.h"

namespace Havrel {

/// The backend's own service, whatever contexts have bound in its place. Empty when it has none.
template <class T>
Ref<T> ResolveService(Context& context) {
    const auto provider = context.TryGetBinding<IServiceProvider>();
    if (!provider) {
        throw ContextException("ServiceProvider has not been registered! in this Context (" +
                               ShortTypeName(typeid(context)) + ")");
    }
    return GetService<T>(provider);
}

/// Makes an object with what it needs from the context, for the caller to own. Nobody else finds it.
///
///     _popup = InstantiateAndInject<RewardPopup, NavigationManager, ResourceModel>(*context);
template <class T, class... Needs>
std::unique_ptr<T> InstantiateAndInject(Context& context) {
    const ServiceDefinition row = Service<T, Needs...>();
    auto descriptors = Injector::CreateDescriptors({&row, 1}, Ref<IServiceProvider>(&context));
    InjectedServices made = Injector::Instantiate(descriptors);
    return std::unique_ptr<T>(static_cast<T*>(made.Objects.front().release()));
}

}  // namespace Havrel
