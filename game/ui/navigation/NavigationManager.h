#pragma once

#include "client-kit/navigation/NavigationManager.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class BackButtonController;
class Context;
class ViewsManifest;

/// The game's one navigator. It knows where templates come from, whose services a view gets, which music goes
/// with it, and what the back key does. Each popup's opener stands beside its handler.
class NavigationManager final : public Brannoc::NavigationManager {
public:
    using Base = Brannoc::NavigationManager;

    NavigationManager(Ref<Context> root, Ref<BackButtonController> backButton);

    /// Makes the roots, and runs the queue from now on.
    void InitializeNavigation();

    // Without an injector, a view gets the services of the root.

    template <AView TView>
    ViewPromise<TView> GoToView(Ref<IServiceProvider> injector = nullptr) {
        // One that is open already isn't injected, and the next to open it has a context of its own.
        if (!Model().IsViewLoaded<TView>()) _viewInjectors.Set(ViewType::Of<TView>(), std::move(injector));
        return Base::GoToView<TView>();
    }

    template <std::derived_from<IPopupHandler> THandler, class... Arguments>
    PopupShow<THandler> ShowPopup(Ref<IServiceProvider> injector, Arguments&&... arguments) {
        const auto handler = std::make_shared<THandler>(std::forward<Arguments>(arguments)...);
        std::erase_if(_popupInjectors, [](const auto& entry) { return entry.first.expired(); });
        _popupInjectors.emplace_back(handler, std::move(injector));
        return {handler, Base::ShowPopup(handler)};
    }

    void ViewGotFocus(NavigationView& view) override { SetViewMusic(view); }

private:
    Routine DoPreloadView(ViewType viewType) override;
    void ViewWillShow(NavigationView& view) override;
    void OnWillShowPopup(PopupViewBase& popup, bool showBlur) override;
    void Inject(const Ref<IServiceProvider>& injector, const NavigationView& view) const;
    void SetViewMusic(const NavigationView& view) const;
    void BackoutButtonPressed();

    const Ref<Context> _root;
    std::shared_ptr<const ViewsManifest> _manifest;
    OrderedDictionary<ViewType, Ref<IServiceProvider>> _viewInjectors;
    std::vector<std::pair<std::weak_ptr<IPopupHandler>, Ref<IServiceProvider>>> _popupInjectors;
};

}  // namespace Havrel
