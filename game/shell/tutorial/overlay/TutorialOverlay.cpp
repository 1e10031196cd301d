/*
 * Loads the tutorial's view through navigation, hands it what was asked for before it was there,
 * and takes it away again. The press action is kept here with the step it was set for, and the
 * pointer's place is kept in the model, so that a view loaded later can be given both.
 * ShowTutorialView is a routine and has to run to its end before View() can be relied on. Each
 * removal of a flow clears the place in the model, which is why PutAside saves it.
 */
#include "game/shell/tutorial/overlay/TutorialOverlay.h"

#include "data/logging/HvLogger.h"
#include "game/shell/tutorial/overlay/TutorialView.h"
#include "game/ui/navigation/NavigationManager.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {

TutorialOverlay::TutorialOverlay(Ref<NavigationManager> navigation, Ref<TutorialModel> model,
                                 Handler<bool> setBottomBarInteractable)
    : _navigation(std::move(navigation)),
      _model(std::move(model)),
      _setBottomBarInteractable(std::move(setBottomBarInteractable)) {}

bool TutorialOverlay::IsShown() const { return _view && _view->IsActive(); }

// Searches from the top of the stack down and skips the tutorial's view. Null when nothing else is
// there.
Ref<NavigationView> TutorialOverlay::Screen() const {
    const auto views = _navigation->Model().ViewStack | std::views::reverse;
    const auto screen =
        std::ranges::find_if(views, [](const auto& view) { return !view.template As<TutorialView>(); });
    return screen == views.end() ? nullptr : *screen;
}

std::size_t TutorialOverlay::Depth() const {
    const NavigationModel& views = _navigation->Model();
    // The bool counts as 1 or 0: a stack of three with the overlay loaded gives 2.
    return views.ViewStack.size() - views.IsViewLoaded<TutorialView>();
}

bool TutorialOverlay::IsScreenChanging() const { return !_navigation->Model().NavigationQueue.empty(); }

Routine TutorialOverlay::ShowTutorialView() {
    // A second call waits for the load under way instead of adding a second view.
    while (_isLoading)  // for a step that is over by now
        co_yield NextFrame;
    if (!_view) {
        _isLoading = true;
        _setBottomBarInteractable(false);
        const auto adding = _navigation->AddView<TutorialView>();
        while (!adding->IsDone())
            co_yield NextFrame;
        _isLoading = false;
        _view = adding.View();
        if (!_view) {
            HvLogger::LogError("Null tutorial view");
            co_return _setBottomBarInteractable(true);
        }
        // An action set for an earlier step is not handed on, or this step's press would run it.
        if (_pressed.Step == _model->GetCurrentTutorialStep()) _view->SetForcedFlowAction(_pressed.Action);
        _view->ForcedFlowInstantiated += Bind<&TutorialOverlay::OnForcedFlowInstantiated>(this);
        _view->ForcedFlowDestroyed += Bind<&TutorialOverlay::OnForceFlowDestroyed>(this);
    }
    // A view that is already there comes straight here, so its listeners are not bound twice.
    Activate(_view);
    _setBottomBarInteractable(true);
}

void TutorialOverlay::KeepBlocking() {
    if (_view) {
        _view->BlockInput(true);
        _view->RemoveForcedFlow();
    }
    _setBottomBarInteractable(false);
}

void TutorialOverlay::Remove() {
    // The member is emptied first, so whatever runs while the flow is removed finds no view here.
    if (const auto view = std::exchange(_view, nullptr)) view->RemoveForcedFlow();
    // Navigation is asked, and not the member, which is still empty while a view is being loaded.
    const NavigationModel& views = _navigation->Model();
    if (!views.IsViewLoaded<TutorialView>()) return;

    // To remove a view is to remove all above it, such as the screen that the forced press has just opened.
    if (views.NavigationQueue.empty() && views.CurrentView().As<TutorialView>()) {
        _navigation->RemoveView<TutorialView>();
    } else {
        _navigation->DiscardView<TutorialView>();
    }
}

void TutorialOverlay::PutAside() {
    if (!_view) return;
    // Remove destroys the flow, and OnForceFlowDestroyed then resets the position. Hence the copy,
    // put back afterwards.
    const auto place = _model->ForcedFlowDynamicPosition;
    Remove();
    _model->ForcedFlowDynamicPosition = place;
}

void TutorialOverlay::SetForcedFlowAction(std::function<void()> action) {
    _pressed = {_model->GetCurrentTutorialStep(), std::move(action)};
    if (_view) _view->SetForcedFlowAction(_pressed.Action);
}

void TutorialOverlay::SetOnNextOpenAction(std::function<void()> action) {
    // The view at hand is not given the action. It gets it when ShowTutorialView next loads a view
    // for the same step.
    _pressed = {_model->GetCurrentTutorialStep(), std::move(action)};
    if (_navigation->Model().CurrentView().As<TutorialView>()) Remove();
}

void TutorialOverlay::ForceRepositionDynamicElement(Vector2 position) {
    // Stored even when no flow is there yet: OnForcedFlowInstantiated applies it to the next one.
    _model->ForcedFlowDynamicPosition = position;
    const auto flow = _view ? _view->CurrentForcedFlow() : nullptr;
    if (flow && flow->DynamicElement) flow->RepositionDynamicElement(position);
}

void TutorialOverlay::OnForcedFlowInstantiated() {
    if (_view && _model->ForcedFlowDynamicPosition)
        _view->CurrentForcedFlow()->RepositionDynamicElement(*_model->ForcedFlowDynamicPosition);
}

void TutorialOverlay::OnForceFlowDestroyed() { _model->ForcedFlowDynamicPosition.reset(); }

}  // namespace Havrel
