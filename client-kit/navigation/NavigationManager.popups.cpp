/*
 * Shows and closes popups, which are clones of a template kept in one pool per type. A show starts
 * loading the template at once, even while it waits in the navigation's queue itself. It then
 * takes a popup, binds it to the handler, pushes it and lets it enter. A close takes the popup off
 * the stack right away, and its routine later plays the leaving and pools the popup. Both share
 * `_model`, whose stack decides which popups are seen and where running shows are found by their
 * handler.
 */
#include "client-kit/navigation/NavigationManager.h"

#include <fmt/core.h>

#include "engine/objects/Instantiate.h"

namespace Brannoc {

NavigationManager::Operation NavigationManager::ShowPopup(std::shared_ptr<IPopupHandler> handler) {
    ThrowIfNull(handler, "handler");
    handler->SetManager(this);
    const Operation pool = GetPopupPool(handler->PopupViewType());
    const Operation show = PrimeAndQueue(DoShowPopup(handler, pool), handler->BypassNavigationQueue());

    _model.ShowPopupJobs.Set(handler.get(), show);
    // Drops the finished jobs rather than this handler's entry: if the same handler is shown again
    // meanwhile, its key holds the newer job, which has to stay.
    const auto forget = [this](const auto&...) {
        _model.ShowPopupJobs.RemoveWhere([](const auto& job) { return job.second->IsDone(); });
    };
    show->AddFulfilled({this, forget})->AddFailed({this, forget})->AddCancelled({this, forget});
    return show;
}

// Null if the popup isn't on the stack, so a second close starts nothing. With [A, B], closing B
// shows A again at once, before B has left.
NavigationManager::Operation NavigationManager::ClosePopup(PopupViewBase& toClose) {
    const bool wasOnTop = _model.CurrentPopup() == &toClose;
    if (std::erase(_model.PopupStack, &toClose) == 0) return nullptr;
    for (const Ref<PopupViewBase>& popup : std::vector(_model.PopupStack)) {
        if (popup && (!wasOnTop || popup == _model.CurrentPopup())) ShowOrHide(*popup);
    }
    return PrimeAndQueue(DoClosePopup(&toClose), toClose.CurrentHandler()->BypassNavigationQueue());
}

void NavigationManager::CancelPopupJob(const IPopupHandler& handler) {
    if (const auto show = _model.ShowPopupJobs.TryGet(&handler)) (*show)->Cancel();
}

NavigationManager::Operation NavigationManager::GetPopupPool(ViewType popupViewType) {
    const auto pool = std::make_shared<NavigationPromise>(DoCreatePopupPool(popupViewType, 0));
    pool->StartProcessing();
    return pool;
}

Routine NavigationManager::DoCreatePopupPool(ViewType popupViewType, int poolSize) {
    const auto isReady = [&] { return _model.PopupPrefabs.TryGet(popupViewType).value_or(nullptr); };
    if (isReady()) co_return;
    for (const Operation preload = PreloadView(popupViewType); !preload->IsDone();)
        co_yield preload->Progress();
    if (isReady()) co_return;  // another request has waited for the same template

    const auto original = _model.PreloadedViews.TryGet(popupViewType).value_or(nullptr).As<PopupViewBase>();
    if (!original) {
        const auto failure =
            fmt::format("Could not load the prefab for the popup view <{}>", popupViewType.ToString());
        Debug::LogError(failure);
        co_yield failure;
        co_return;
    }
    _model.PopupPrefabs.Set(popupViewType, original);
    const auto create = [this, popupViewType] { return CreateNewPopup(popupViewType); };
    // A pool can outlive its template if that is destroyed. It is kept then, as `CreateNewPopup`
    // looks up the new template by type.
    _model.PopupPools.TryAdd(popupViewType, std::make_shared<NavigationModel::PopupPool>(create, poolSize));
}

Ref<PopupViewBase> NavigationManager::CreateNewPopup(ViewType popupViewType) {
    const PopupViewBase& original = *_model.PopupPrefabs[popupViewType];
    // The clone mustn't wake before it has been set up.
    original.GetGameObject()->SetActive(false);
    PopupViewBase* const popup = Instantiate(&original, _model.PopupRoot.Get());
    // The clone stays inactive until `ShowOrHide` wakes it.
    original.GetGameObject()->SetActive(true);
    popup->SetManager(this);
    return popup;
}

Routine NavigationManager::DoShowPopup(std::shared_ptr<IPopupHandler> handler, Operation pool) {
    const ViewType type = handler->PopupViewType();
    while (true) {
        while (!pool->IsDone())
            co_yield pool->Progress();
        // A failed load fails the show for the same reason.
        if (pool->CurrentState() == PromiseBase::State::Failed) co_yield pool->FailReason();
        if (_model.PopupPools.Find(type)) break;
        pool = GetPopupPool(type);  // the caches were dropped while this waited in the queue
    }

    const Ref<PopupViewBase> popup = _model.PopupPools[type]->Get();
    popup->GetGameObject()->SetActive(false);
    popup->GetTransform()->SetAsLastSibling();
    popup->ResetLayer();
    popup->Setup(handler);
    handler->SetView(*popup);

    // Read before the push, which makes the new popup the current one.
    const Ref<PopupViewBase> covered = _model.CurrentPopup();
    _model.PopupStack.push_back(popup);
    if (covered) ShowOrHide(*covered);
    OnWillShowPopup(*popup, handler->CanDisplayBlur());
    co_yield NextFrame;  // the caller fills the handler meanwhile

    // Another popup may have been pushed above it during that frame, so it isn't simply activated.
    ShowOrHide(*popup);
    co_yield popup->OnEnterView();
}

Routine NavigationManager::DoClosePopup(Ref<PopupViewBase> toClose) {
    // A copy, because `OnLeaveView` resets the popup's own pointer and the pool still needs the
    // type.
    const auto handler = toClose->CurrentHandler();
    // A close that bypasses the queue overtakes its own show, which must not go on with a pooled popup.
    if (const auto show = _model.ShowPopupJobs.TryGet(handler.get())) (*show)->Fulfill();

    // The closing popup is off the stack already, so this is what remains beneath it, if anything.
    const Ref<PopupViewBase> top = _model.CurrentPopup();
    OnWillClosePopup(top && top->CurrentHandler()->CanDisplayBlur());
    co_yield toClose->OnLeaveView();
    if (toClose) PoolPopup(handler->PopupViewType(), *toClose);

    const Ref<NavigationView> view = _model.CurrentView();
    if (view && _model.PopupStack.empty()) co_yield view->OnGainFocus();
}

// With [A, B], B is shown, and A is hidden if its handler has `HideInStack`. A popup that is off
// the stack counts as uncovered, so one that is leaving isn't hidden by those that remain.
void NavigationManager::ShowOrHide(PopupViewBase& popup) const {
    const bool isCovered =
        _model.CurrentPopup() != &popup && std::ranges::count(_model.PopupStack, &popup) > 0;
    popup.GetGameObject()->SetActive(!isCovered || !popup.CurrentHandler()->HideInStack());
}

void NavigationManager::PoolPopup(ViewType popupViewType, PopupViewBase& popup) {
    popup.GetGameObject()->SetActive(false);
    if (auto* const pool = _model.PopupPools.FindObject(popupViewType)) return pool->Pool(&popup);
    Debug::LogError(
        fmt::format("[NavigationManager] Could not pool popup of type {}. Maybe pools were cleaned too soon? "
                    "Current count {}",
                    popupViewType.ToString(), _model.PopupPools.size()));
    Destroy(popup.GetGameObject());
}

}  // namespace Brannoc
