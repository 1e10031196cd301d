#pragma once

#include "core/errors/TypeName.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/ui/navigation/NavigationManager.h"

namespace Havrel {

namespace Detail {

/// Takes a view off the stack when the context that has opened it goes.
template <AView TView>
class OpenedView final : public Trackable, public IDisposable {
public:
    explicit OpenedView(Ref<NavigationManager> navigation) : _navigation(std::move(navigation)) {}

    void Dispose() override {
        if (_navigation) _navigation->RemoveViewIfLoaded(ViewType::Of<TView>());
    }

private:
    const Ref<NavigationManager> _navigation;
};

}  // namespace Detail

/// Opens a view with the context's services, for as long as the context lives, and binds it there, unseen by
/// the context's children. Once for each class of view and context.
template <AView TView>
Routine GoToAndRegisterView(Ref<Context> context) {
    const auto navigation = context->GetBinding<NavigationManager>();
    context->CreateAndBind<Detail::OpenedView<TView>>(navigation);
    const auto opening = navigation->GoToView<TView>(context);
    while (!opening->IsDone())
        co_yield opening->Progress() / 2;
    if (!context) co_return;
    const Ref<TView> view = opening.View();
    if (!view) throw ContextException("Null '" + ShortTypeName(typeid(TView)) + "'");
    context->RegisterBinding(view, false);
}

}  // namespace Havrel
