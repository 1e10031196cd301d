#pragma once

#include <concepts>
#include <memory>
#include <vector>

#include "client-kit/navigation/NavigationModel.h"
#include "core/events/Event.h"
#include "runtime-kit/hook/AggregatePromise.h"

namespace Brannoc {

/// A popup on its way: `navigation.ShowPopup<ConfirmHandler>()->Initialize(title, text)`.
template <class THandler>
struct PopupShow {
    THandler* operator->() const noexcept { return Handler.get(); }

    std::shared_ptr<THandler> Handler;
    /// Fulfilled once the popup has entered.
    std::shared_ptr<NavigationPromise> Shown;
};

/// Keeps the screens on one stack and the dialogs on another. Every change is an operation that may take many
/// frames; they run one after the other, and one that finds the queue empty takes its first step at once. The
/// application derives from it to say where templates come from, and calls `Update` once a frame.
class NavigationManager : public INavigationManager, public Trackable {
public:
    using Operation = std::shared_ptr<NavigationPromise>;

    const NavigationModel& Model() const noexcept { return _model; }

    /// Makes the roots, which outlive scene loads.
    void InitializeManager();
    Operation InitializeViews();
    void Update();

    /// Loads the template beside the queue.
    Operation PreloadView(ViewType viewType);
    /// Puts the view on top, unless it is on the stack already.
    Operation AddView(ViewType viewType);
    /// Removes the views above it, or else adds it.
    Operation GoToView(ViewType viewType);
    /// Ends with the second directly above the first.
    std::shared_ptr<AggregatePromise> GoToViewFrom(ViewType fromViewType, ViewType toViewType);
    /// With all above it.
    Operation RemoveView(ViewType viewType);
    /// The same for one that may be gone by its turn.
    Operation RemoveViewIfLoaded(ViewType viewType);
    Operation RemoveTopView() override;
    /// Destroys it wherever it is on the stack. No hook runs.
    Operation DiscardView(ViewType viewType);

    /// Closes all popups and removes all views.
    Operation ClearContext() { return ClearContextAndCache(false); }
    /// May also drop all templates, pools and cached views, but for the views of the protected types.
    Operation ClearContextAndCache(bool clearCache, std::vector<ViewType> protectedViews = {});

    template <AView TView>
    Operation PreloadView() {
        return PreloadView(ViewType::Of<TView>());
    }
    template <AView TView>
    ViewPromise<TView> AddView() {
        return {AddView(ViewType::Of<TView>())};
    }
    template <AView TView>
    ViewPromise<TView> GoToView() {
        return {GoToView(ViewType::Of<TView>())};
    }
    template <AView TFrom, AView TTo>
    std::shared_ptr<AggregatePromise> GoToViewFrom() {
        return GoToViewFrom(ViewType::Of<TFrom>(), ViewType::Of<TTo>());
    }
    template <AView TView>
    Operation RemoveView() {
        return RemoveView(ViewType::Of<TView>());
    }
    template <AView TView>
    Operation DiscardView() {
        return DiscardView(ViewType::Of<TView>());
    }

    /// The handler's `OnShow` comes in a later frame, so it can be filled after this call.
    Operation ShowPopup(std::shared_ptr<IPopupHandler> handler);
    template <std::derived_from<IPopupHandler> THandler>
    PopupShow<THandler> ShowPopup() {
        const auto handler = std::make_shared<THandler>();
        return {handler, ShowPopup(handler)};
    }
    Operation ClosePopup(PopupViewBase& toClose) override;
    void CancelPopupJob(const IPopupHandler& handler) override;

    /// Hands the back key to the current popup, or else to the current view.
    void BackOut();
    /// Whether there was a popup.
    bool BackOutPopup();
    void BackOutView();

    void ViewGotFocus(NavigationView& /*view*/) override {}

    Event<> Initialized;

protected:
    /// Loads the view's template and hands it to `StorePreloaded`. It may yield its progress, or a text to
    /// fail.
    virtual Routine DoPreloadView(ViewType viewType) = 0;
    void StorePreloaded(ViewType viewType, Ref<NavigationView> viewTemplate);

    /// Whoever has asked for the view may have gone while it was loading. It doesn't enter then.
    virtual bool IsStillWanted(ViewType) const { return true; }

    virtual Routine DoInitializeViews();
    /// Once it has been pushed, before it enters.
    virtual void ViewWillShow(NavigationView& /*view*/) {}
    virtual void OnWillShowPopup(PopupViewBase& /*view*/, bool /*showBlur*/) {}
    /// With the wish of the popup that is on top then.
    virtual void OnWillClosePopup(bool /*keepsBlur*/) {}

    /// Makes the pool with so many popups in it.
    template <AView TPopupView>
    Routine InitializePopupPool(int poolSize) {
        return DoCreatePopupPool(ViewType::Of<TPopupView>(), poolSize);
    }

private:
    Operation PrimeAndQueue(Routine routine, bool addFirst = false);

    Routine DoAddView(ViewType viewType);
    Ref<NavigationView> InstantiatePreloaded(ViewType viewType);
    void Push(ViewType viewType, NavigationView& view);
    void UpdateOcclusionState(bool occlude) const;
    Routine DoRemoveTopView(bool forceDestroy);
    Routine DoGoToView(ViewType viewType);
    Routine DoRemoveView(ViewType viewType);
    Routine DoRemoveViewIfLoaded(ViewType viewType);
    Routine DoDiscardView(ViewType viewType);
    Routine DoClearContext(bool clearCache, std::vector<ViewType> protectedViews);
    void DropCaches(const std::vector<ViewType>& protectedViews);

    Operation GetPopupPool(ViewType popupViewType);
    Routine DoCreatePopupPool(ViewType popupViewType, int poolSize);
    Ref<PopupViewBase> CreateNewPopup(ViewType popupViewType);
    Routine DoShowPopup(std::shared_ptr<IPopupHandler> handler, Operation pool);
    Routine DoClosePopup(Ref<PopupViewBase> toClose);
    void ShowOrHide(PopupViewBase& popup) const;
    void PoolPopup(ViewType popupViewType, PopupViewBase& popup);

    NavigationModel _model;
};

}  // namespace Brannoc
