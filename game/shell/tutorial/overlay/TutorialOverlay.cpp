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

Routine TutorialOverlay::ShowTutorialView() {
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
        if (_onOpenViewAction) _view->SetForcedFlowAction(std::exchange(_onOpenViewAction, nullptr));
        _view->ForcedFlowInstantiated += Bind<&TutorialOverlay::OnForcedFlowInstantiated>(this);
        _view->ForcedFlowDestroyed += Bind<&TutorialOverlay::OnForceFlowDestroyed>(this);
    }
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
    if (const auto view = std::exchange(_view, nullptr)) view->RemoveForcedFlow();
    const NavigationModel& views = _navigation->Model();
    if (!views.IsViewLoaded<TutorialView>()) return;

    // To remove a view is to remove all above it, such as the screen that the forced press has just opened.
    if (views.NavigationQueue.empty() && views.CurrentView().As<TutorialView>()) {
        _navigation->RemoveView<TutorialView>();
    } else {
        _navigation->DiscardView<TutorialView>();
    }
}

void TutorialOverlay::SetForcedFlowAction(std::function<void()> action) {
    if (_view) return _view->SetForcedFlowAction(std::move(action));
    _onOpenViewAction = std::move(action);
}

void TutorialOverlay::SetOnNextOpenAction(std::function<void()> action) {
    _onOpenViewAction = std::move(action);
    if (_navigation->Model().CurrentView().As<TutorialView>()) Remove();
}

void TutorialOverlay::ForceRepositionDynamicElement(Vector2 position) {
    const auto flow = _view ? _view->CurrentForcedFlow() : nullptr;
    if (flow && flow->DynamicElement) return flow->RepositionDynamicElement(position);
    _model->ForcedFlowDynamicPosition = position;
}

void TutorialOverlay::OnForcedFlowInstantiated() {
    if (_view && _model->ForcedFlowDynamicPosition)
        _view->CurrentForcedFlow()->RepositionDynamicElement(*_model->ForcedFlowDynamicPosition);
}

void TutorialOverlay::OnForceFlowDestroyed() { _model->ForcedFlowDynamicPosition.reset(); }

}  // namespace Havrel
