#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/NavigationManager.h"

namespace Havrel {

/// Opens a screen of the context's own over what it shows now, as a child that leaves by itself. It waits for
/// what is on its way already, and if that brings another view, nobody expects this one any more. One that
/// fails to load goes at once, so that the next tap may try again.
template <std::derived_from<Context> T, class... Arguments>
Routine OpenOver(Ref<Context> context, Arguments... arguments) {
    const auto navigation = context->GetBinding<NavigationManager>();
    const auto below = navigation->Model().CurrentView();
    while (navigation->Opener)
        co_yield NextFrame;
    if (!context || navigation->Model().CurrentView() != below) co_return;
    const Ref<T> screen = context->AddChildContext<T>(std::move(arguments)...);
    if (!screen) co_return;

    const AfterLoad turn = navigation->TakeTurn(*screen);
    bool hasLoaded = false;
    const AfterLoad unlessItHas{{screen.Get(), [&] {
                                     if (!hasLoaded) screen->UnloadSelf();
                                 }}};
    co_yield screen->LoadContext();
    hasLoaded = true;
}

}  // namespace Havrel
