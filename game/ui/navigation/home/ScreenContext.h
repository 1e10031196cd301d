#pragma once

#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/home/ScreenRequest.h"

namespace Havrel {

/// A screen that is one view and one controller. The controller is a `TController(context, view)`, and begins
/// with `Open(request)`, in which it may already leave.
template <AView TView, class TController>
class ScreenContext final : public Context {
public:
    ScreenContext(Context& home, ScreenRequest request) : Context(home), _request(std::move(request)) {}

    Routine LoadContext() override {
        co_yield GoToAndRegisterView<TView>(this);
        CreateAndBind<TController>(Ref<Context>(this), GetBinding<TView>())->Open(_request);
        co_yield Context::LoadContext();
    }

private:
    const ScreenRequest _request;
};

}  // namespace Havrel
