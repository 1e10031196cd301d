#pragma once

#include "core/errors/TypeName.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/NavigationManager.h"

namespace Havrel {

/// Opens a view with the context's services, and binds it there, unseen by the context's children.
template <AView TView>
Routine GoToAndRegisterView(Ref<Context> context) {
    const auto opening = context->GetBinding<NavigationManager>()->GoToView<TView>(context);
    while (!opening->IsDone())
        co_yield opening->Progress() / 2;
    const Ref<TView> view = opening.View();
    if (!view) throw ContextException("Null '" + ShortTypeName(typeid(TView)) + "'");
    context->RegisterBinding(view, false);
}

}  // namespace Havrel
