/*
 * Adds, removes and caches views on a stack whose top is the current view. The public calls queue
 * routines, so the stack may have changed by the time one runs, and the routines look at it anew.
 * Adding takes a cached view, or else loads and clones a template; removing runs the leave hook
 * and then caches or destroys the view. A view on `ViewStack` also has an entry in `CurrentViews`,
 * through which its type is found. Clearing the context closes the popups, then removes the views,
 * and drops the caches last, since both steps before can fill them.
 */
#include "client-kit/navigation/NavigationManager.h"

#include <algorithm>
#include <fmt/core.h>
#include <ranges>

#include "client-kit/navigation/RunLeaveHook.h"
#include "engine/objects/Instantiate.h"
#include "runtime-kit/extensions/FloatExtensions.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"

namespace Brannoc {

namespace {

/// The parts of adding a view, each a third of its progress.
enum AddStep { Loading, Resolving, Entering, AddSteps };

/// Runs a view's hook, of whose values only the progress gets out.
Routine AsStep(Routine hook, AddStep step) {
    // Progress 0.5 while `Resolving` is half of the second third, thus 0.5 in all. What isn't a
    // float counts as 0, so a text or a view from the hook can't end the whole operation.
    for (hook = ToRecursive(std::move(hook)); hook && hook.MoveNext();)
        co_yield ToStepRange(hook.Current().As<float>().value_or(0), step, AddSteps);
}

// Returns the text so that a routine can log and yield it in one go. It is the yield that fails
// the operation.
std::string Logged(std::string failure) {
    Debug::LogError(failure);
    return failure;
}

}  // namespace

NavigationManager::Operation NavigationManager::AddView(ViewType viewType) {
    return PrimeAndQueue(DoAddView(viewType));
}

NavigationManager::Operation NavigationManager::GoToView(ViewType viewType) {
    return PrimeAndQueue(DoGoToView(viewType));
}

// With [A, B, C]: from A to B goes back to B, from C to D only adds D, from A to D goes back to A
// and adds D. From E, which isn't there, it adds E and then D.
std::shared_ptr<AggregatePromise> NavigationManager::GoToViewFrom(ViewType fromViewType,
                                                                  ViewType toViewType) {
    // A type that isn't loaded gives an empty view, which would match a destroyed one still on the
    // stack.
    _model.DropDestroyed();
    const auto& stack = _model.ViewStack;
    const auto from = std::ranges::find(stack, _model.GetView(fromViewType));
    if (from == stack.end()) return AggregatePromise::Start({AddView(fromViewType), AddView(toViewType)});
    if (std::next(from) == stack.end()) return AggregatePromise::Start({AddView(toViewType)});
    if (*std::next(from) == _model.GetView(toViewType))
        return AggregatePromise::Start({GoToView(toViewType)});
    return AggregatePromise::Start({GoToView(fromViewType), AddView(toViewType)});
}

NavigationManager::Operation NavigationManager::RemoveView(ViewType viewType) {
    return PrimeAndQueue(DoRemoveView(viewType));
}

NavigationManager::Operation NavigationManager::RemoveTopView() {
    // Asked twice while the queue is busy, it mustn't also take the view below.
    const auto removeUnlessGone = [](Ref<NavigationManager> self, Ref<NavigationView> top) -> Routine {
        // An empty `top` means that the stack was empty when asked, or that the view has been
        // destroyed since. Then whatever is on top by now goes.
        if (!top || std::ranges::count(self->_model.ViewStack, top) > 0)
            co_yield self->DoRemoveTopView(false);
    };
    _model.DropDestroyed();
    return PrimeAndQueue(removeUnlessGone(this, _model.CurrentView()));
}

NavigationManager::Operation NavigationManager::DiscardView(ViewType viewType) {
    return PrimeAndQueue(DoDiscardView(viewType));
}

NavigationManager::Operation NavigationManager::ClearContextAndCache(bool clearCache,
                                                                     std::vector<ViewType> protectedViews) {
    return PrimeAndQueue(DoClearContext(clearCache, std::move(protectedViews)));
}

Routine NavigationManager::DoAddView(ViewType viewType) {
    // The yield fulfils the operation, so a view isn't pushed twice, wherever on the stack it is.
    if (const auto loaded = _model.GetView(viewType)) co_yield Yielded::Object(loaded);

    Ref<NavigationView> view = _model.CachedViews.TryGet(viewType).value_or(nullptr);
    if (!view) {
        for (const Operation preload = PreloadView(viewType); !preload->IsDone();)
            co_yield ToStepRange(preload->Progress(), Loading, AddSteps);
    }
    // Comes before the view is taken from the cache, so one that is no longer wanted stays there.
    // The operation then ends without a view.
    if (!IsStillWanted(viewType)) co_return;
    if (view) {
        _model.CachedViews.Remove(viewType);
        view->GetGameObject()->SetActive(true);
    } else {
        view = InstantiatePreloaded(viewType);
        if (!view) co_yield Logged(fmt::format("Null view for type <{}>", viewType.ToString()));
        co_yield AsStep(view->OnResolveView(), Resolving);
    }

    if (const auto covered = _model.CurrentView()) co_yield covered->OnLoseFocus();
    Push(viewType, *view);
    co_yield AsStep(view->OnEnterView(), Entering);
    // The views below are hidden only after the entrance, so they can still be seen while it runs.
    if (view->FullyOccludes()) {
        _model.OccludingViews.push_back(view);
        UpdateOcclusionState(true);
    }
    co_yield Yielded::Object(view);
}

// A template serves one instance: it is taken out of the model, and the next new view needs
// another preload.
Ref<NavigationView> NavigationManager::InstantiatePreloaded(ViewType viewType) {
    const Ref<NavigationView> original = _model.PreloadedViews.TryGet(viewType).value_or(nullptr);
    if (!original) return nullptr;
    _model.PreloadedViews.Remove(viewType);
    NavigationView* const view = Instantiate(original.Get(), _model.ContextRoot.Get());
    view->SetManager(this);
    return view;
}

void NavigationManager::Push(ViewType viewType, NavigationView& view) {
    _model.ViewStack.emplace_back(&view);
    _model.CurrentViews.Set(viewType, &view);
    // Of equal canvases the later is in front: the newest view, and then the popups.
    view.GetTransform()->SetAsLastSibling();
    // Listed from back to front, as each becomes the last sibling in turn.
    for (const auto& root : {_model.PopupRoot, _model.TopBannerRoot, _model.ErrorPopupRoot}) {
        if (root) root->SetAsLastSibling();
    }
    view.ResetLayer();
    ViewWillShow(view);
}

// Goes down from the top as far as the first view that fully occludes, since those below it are
// hidden by that one. When C has entered over [A, B], it starts at B, and reaches A only if B
// doesn't occlude. When C has been popped, B is on top and is where showing starts.
void NavigationManager::UpdateOcclusionState(bool occlude) const {
    // A copy, because a view's override may change the stack.
    const auto stack = _model.ViewStack;
    for (auto view = stack.rbegin() + (occlude && !stack.empty()); view != stack.rend(); ++view) {
        if (*view) (*view)->OnOcclusionStateChanged(occlude);
        if (*view && (*view)->FullyOccludes()) return;
    }
}

Routine NavigationManager::DoRemoveTopView(bool forceDestroy) {
    _model.DropDestroyed();
    const Ref<NavigationView> view = _model.CurrentView();
    if (!view) co_return;
    // Has to be read while the view is still in `CurrentViews`.
    const ViewType viewType = _model.TypeOf(view).value();
    _model.ViewStack.pop_back();
    _model.CurrentViews.Remove(viewType);
    std::erase(_model.OccludingViews, view);
    // Shows the views beneath before the leave hook runs, so they are there behind the view as it
    // goes.
    if (view->FullyOccludes()) UpdateOcclusionState(false);

    co_yield RunLeaveHook([view] { return view->OnLeaveView(); });
    // The hook can take many frames, in which the view may be destroyed. Then there is nothing
    // left to cache.
    if (view && (forceDestroy || !view->CacheView())) {
        Destroy(view->GetGameObject());
    } else if (view) {
        view->GetGameObject()->SetActive(false);
        _model.CachedViews.Set(viewType, view);
    }
    if (const auto uncovered = _model.CurrentView()) co_yield uncovered->OnGainFocus();
}

// With [A, B, C], going to A removes C and then B, and B gains focus in between. `DoAddView` then
// finds A loaded and yields it; if the type wasn't on the stack, nothing is removed and it is
// added.
Routine NavigationManager::DoGoToView(ViewType viewType) {
    while (_model.GetView(viewType) && _model.GetView(viewType) != _model.CurrentView())
        co_yield DoRemoveTopView(false);
    co_yield DoAddView(viewType);
}

Routine NavigationManager::DoRemoveView(ViewType viewType) {
    if (!_model.GetView(viewType)) {
        co_yield Logged(fmt::format("View of type <{}> is not currently loaded", viewType.ToString()));
    }
    co_yield DoRemoveViewIfLoaded(viewType);
}

NavigationManager::Operation NavigationManager::RemoveViewIfLoaded(ViewType viewType) {
    return PrimeAndQueue(DoRemoveViewIfLoaded(viewType));
}

// The views above go too: with [A, B, C], removing B leaves [A]. If the type isn't loaded, this
// ends quietly, where `DoRemoveView` fails.
Routine NavigationManager::DoRemoveViewIfLoaded(ViewType viewType) {
    while (_model.GetView(viewType))
        co_yield DoRemoveTopView(false);
}

// Destroys a view in the middle without its leave hook or the cache. With [A, B, C], discarding B
// leaves [A] for one frame and then [A, C]; C keeps its entry in `CurrentViews` all the while.
Routine NavigationManager::DoDiscardView(ViewType viewType) {
    if (const Ref<NavigationView> view = _model.GetView(viewType)) {
        auto& stack = _model.ViewStack;
        const auto place = std::ranges::find(stack, view);
        const std::vector above(std::next(place), stack.end());
        stack.erase(place, stack.end());
        _model.CurrentViews.Remove(viewType);
        std::erase(_model.OccludingViews, view);
        Destroy(view->GetGameObject());
        co_yield NextFrame;
        stack.insert(stack.end(), above.begin(), above.end());
    }
    co_yield NextFrame;
}

Routine NavigationManager::DoClearContext(bool clearCache, std::vector<ViewType> protectedViews) {
    Debug::Log("[NavigationManager] DoClearContext");
    co_yield NextFrame;

    while (const Ref<PopupViewBase> popup = _model.CurrentPopup()) {
        Debug::Log("[NavigationManager] DoClearContext - Closing Popup " + popup->Name());
        // Its place in the queue is behind this operation, so it has to be stepped from here.
        const Operation closing = ClosePopup(*popup);
        do {
            if (closing) closing->Step();
            co_yield NextFrame;
        } while (closing && !closing->IsDone());
    }
    // Protected views leave the stack as well, but aren't forced to be destroyed: their own
    // `CacheView` decides, as it does for all when `clearCache` is false.
    while (const Ref<NavigationView> view = _model.CurrentView())
        co_yield DoRemoveTopView(clearCache && std::ranges::count(protectedViews, _model.TypeOf(view)) == 0);
    if (clearCache) DropCaches(protectedViews);
}

void NavigationManager::DropCaches(const std::vector<ViewType>& protectedViews) {
    // The map is emptied before the loop, so a job's callback that touches it can't upset the
    // iteration.
    for (const auto& [type, job] : std::exchange(_model.PreloadJobs, {}))
        job->Cancel();
    _model.PreloadedViews.clear();

    _model.CachedViews.RemoveWhere([&](const auto& entry) {
        if (std::ranges::count(protectedViews, entry.first) > 0) return false;
        if (entry.second) Destroy(entry.second->GetGameObject());
        return true;
    });

    for (const auto& [type, pool] : std::exchange(_model.PopupPools, {})) {
        for (const Ref<PopupViewBase>& popup : pool->Clear()) {
            if (popup) Destroy(popup->GetGameObject());
        }
    }
    // Has to go along with the pools. `DoCreatePopupPool` takes a template as the sign that a pool
    // exists, so with one left behind `DoShowPopup` would ask for a pool again and again.
    _model.PopupPrefabs.clear();
}

}  // namespace Brannoc
