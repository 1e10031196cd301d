#pragma once

#include "game/services/app-core/contexts/AppContext.h"

namespace Havrel {

/// The scope of all that the player sees outside a battle, as the features know it. It binds itself under
/// this name, with `ITopBar`, `IBottomBar`, `IHomeNavigationController` and `INavigationCommandController`.
class AHomeContext : public Context {
public:
    /// For the services of the root. Empty in a battle and while the game starts.
    static Ref<AHomeContext> Current() {
        const Ref<AppContext> root = AppContext::Binder();
        return root ? root->FindChildContext<AHomeContext>() : nullptr;
    }
    /// One of its services, or empty where there is no home.
    template <class T>
    static Ref<T> TryGet() {
        const Ref<AHomeContext> home = Current();
        return home ? home->TryGetBinding<T>() : nullptr;
    }

    // The player is back. Each does nothing unless that is the feature context.
    virtual void OnEnteringLivingWorld() = 0;
    virtual void OnEnteringMainHub() = 0;

    /// Asks the server, at most every three seconds.
    virtual void GetTutorialState() = 0;
    virtual void UpdateTitleAndPortraitReadyToUnlock() = 0;
    /// Follows the link that has waited for the tutorial's end.
    virtual void ConsumeLastReceivedDeeplink() = 0;

    /// From when the map has loaded.
    bool HomeContextLoaded = false;

protected:
    explicit AHomeContext(Context& root) : Context(root) { RegisterBinding<AHomeContext>(this); }
};

}  // namespace Havrel
