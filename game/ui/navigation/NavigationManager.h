#pragma once

#include "client-kit/navigation/NavigationManager.h"
#include "core/tasks/Task.h"
#include "game/ui/navigation/AfterLoad.h"
#include "game/ui/navigation/ILandmarkView.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class BackButtonController;
class Context;
class TransitionView;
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
        _viewInjectors.Remove(ViewType::Of<TView>());
        if (injector) _viewInjectors.Set(ViewType::Of<TView>(), std::move(injector));
        return Base::GoToView<TView>();
    }

    template <std::derived_from<IPopupHandler> THandler, class... Arguments>
    PopupShow<THandler> ShowPopup(Ref<IServiceProvider> injector, Arguments&&... arguments) {
        const auto handler = std::make_shared<THandler>(std::forward<Arguments>(arguments)...);
        std::erase_if(_popupInjectors, [](const auto& entry) { return entry.first.expired(); });
        _popupInjectors.emplace_back(handler, std::move(injector));
        return {handler, Base::ShowPopup(handler)};
    }

    /// Who opens a view, until he has set the bars for it. Whoever comes next waits for that, as he will put
    /// the bars back as he has found them.
    Ref<const Trackable> Opener;
    /// Until the result goes.
    [[nodiscard]] AfterLoad TakeTurn(const Trackable& opener);

    /// The one cover for changes of context, which outlives scene loads.
    TransitionView& GetTransitionView();
    /// Shows it, and ends once it hides the screen. It stays until it is stopped.
    Routine CoverScreen();

    /// Whether that view is on the stack, and not hidden by another.
    bool IsShown(Landmark landmark) const;
    /// Backs out until a landmark is on top. Fails where a popup won't go, or a tutorial speaks.
    Task<> BackOutUntilTopBar();

    void ViewGotFocus(NavigationView& view) override { SetViewMusic(view); }

private:
    Routine DoPreloadView(ViewType viewType) override;
    bool IsStillWanted(ViewType viewType) const override;
    void ViewWillShow(NavigationView& view) override;
    void OnWillShowPopup(PopupViewBase& popup, bool showBlur) override;
    void Inject(const Ref<IServiceProvider>& injector, const NavigationView& view) const;
    void SetViewMusic(const NavigationView& view) const;
    void BackoutButtonPressed();

    const Ref<Context> _root;
    std::shared_ptr<const ViewsManifest> _manifest;
    Ref<TransitionView> _transitionView;
    int _timesCovered = 0;
    /// Of who has asked last. They stay, as a view that is asked for twice may also enter twice.
    OrderedDictionary<ViewType, Ref<IServiceProvider>> _viewInjectors;
    std::vector<std::pair<std::weak_ptr<IPopupHandler>, Ref<IServiceProvider>>> _popupInjectors;
};

}  // namespace Havrel
