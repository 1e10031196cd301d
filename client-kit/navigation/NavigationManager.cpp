/*
 * Runs navigation operations from a queue, one at a time, and loads templates beside it.
 * `PrimeAndQueue` adds an operation and takes its first step at once if the queue was empty;
 * `Update` steps the front one each frame until it is done. A step can call back into the manager
 * or end it, so neither the queue nor the manager is taken to be unchanged afterwards.
 */
#include "client-kit/navigation/NavigationManager.h"

#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "support/pools/ListPool.h"

namespace Brannoc {

namespace {

RectTransform* CreateRoot(std::string name, Transform& parent) {
    GameObject* const root = GameObject::CreateRect(std::move(name), &parent);
    root->SetLayer(Layer::UI);
    return root->GetTransform()->AsRect();
}

}  // namespace

void NavigationManager::InitializeManager() {
    GameObject* const context = GameObject::Create("ContextRoot");
    _model.ContextRoot = context->GetTransform();
    _model.PopupRoot = CreateRoot("PopupRoot", *_model.ContextRoot);
    _model.TopBannerRoot = CreateRoot("TopBannerRoot", *_model.ContextRoot);
    _model.ErrorPopupRoot = CreateRoot("ErrorPopupRoot", *_model.ContextRoot);
    context->SurviveSceneLoads();
    // Comes last, so that listeners find the roots in place.
    Initialized();
}

NavigationManager::Operation NavigationManager::InitializeViews() {
    const auto promise = std::make_shared<NavigationPromise>(ToRecursive(DoInitializeViews()));
    promise->StartProcessing();
    return promise;
}

Routine NavigationManager::DoInitializeViews() { co_return; }

void NavigationManager::Update() {
    // A step may end the application's use of the navigation.
    const Ref<NavigationManager> self = this;
    _model.DropDestroyed();

    // Steps a copy, since a job may start another preload and change the dictionary. The loop
    // touches only the copy, so one check of `self` after it is enough.
    auto jobs = ListPool<Operation>::Get();
    for (const auto& [type, job] : _model.PreloadJobs)
        jobs.push_back(job);
    for (const Operation& job : jobs)
        job->Step();
    if (!self) return;
    _model.PreloadJobs.RemoveWhere([](const auto& entry) { return entry.second->IsDone(); });

    while (!_model.NavigationQueue.empty()) {
        const Operation running = _model.NavigationQueue.front();  // its step may put another before it
        // A true step has more to do and waits for the next frame; after a finished one, the next
        // operation starts in the same frame.
        if (running->Step() || !self) return;
        _model.NavigationQueue.remove(running);
    }
}

NavigationManager::Operation NavigationManager::PreloadView(ViewType viewType) {
    _model.DropDestroyed();
    // Requests for a view that is already loading share one promise.
    if (const auto running = _model.PreloadJobs.TryGet(viewType)) return *running;
    const auto job =
        std::make_shared<NavigationPromise>(_model.IsViewKnown(viewType) ? nullptr : DoPreloadView(viewType));
    if (job->Step()) _model.PreloadJobs.Add(viewType, job);
    return job;
}

void NavigationManager::StorePreloaded(ViewType viewType, Ref<NavigationView> viewTemplate) {
    _model.PreloadedViews.Set(viewType, std::move(viewTemplate));
}

void NavigationManager::BackOut() {
    if (!BackOutPopup()) BackOutView();
}

bool NavigationManager::BackOutPopup() {
    const Ref<PopupViewBase> popup = _model.CurrentPopup();
    if (!popup) return false;
    popup->OnBackOut();
    return true;
}

void NavigationManager::BackOutView() {
    if (const Ref<NavigationView> view = _model.CurrentView()) view->OnBackOut();
}

NavigationManager::Operation NavigationManager::PrimeAndQueue(Routine routine, bool addFirst) {
    const auto operation = std::make_shared<NavigationPromise>(ToRecursive(std::move(routine)));
    auto& queue = _model.NavigationQueue;
    const bool isAlone = queue.empty();
    // At the front it goes ahead of a running operation, which pauses until this one is done. It
    // is queued before its first step, so that an operation begun within that step doesn't find
    // the queue empty and start at once.
    queue.insert(addFirst ? queue.begin() : queue.end(), operation);
    if (!isAlone) return operation;

    const Ref<NavigationManager> self = this;
    _model.DropDestroyed();
    // The queue belongs to the manager, so `self` is checked before the removal, which goes by
    // value because the step may have put another in front.
    if (!operation->Step() && self) queue.remove(operation);
    return operation;
}

}  // namespace Brannoc
