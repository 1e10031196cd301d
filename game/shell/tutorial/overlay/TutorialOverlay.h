#pragma once

#include <functional>

#include "core/events/Event.h"
#include "core/routines/Routine.h"
#include "engine/math/Vector2.h"

namespace Havrel {

class NavigationManager;
class TutorialModel;
class TutorialView;

/// Brings the tutorial's view onto the screen and takes it away, and keeps for it what screens ask of it
/// before it is there.
class TutorialOverlay final : public Trackable {
public:
    TutorialOverlay(Ref<NavigationManager> navigation, Ref<TutorialModel> model,
                    Handler<bool> setBottomBarInteractable);

    /// Empty while there is none, and after `ShowTutorialView` has failed.
    const Ref<TutorialView>& View() const noexcept { return _view; }
    bool IsLoading() const noexcept { return _isLoading; }
    bool IsShown() const;

    Routine ShowTutorialView();
    /// It stays, and swallows all touches until the next step is shown.
    void KeepBlocking();
    void Remove();

    void SetForcedFlowAction(std::function<void()> action);
    void SetOnNextOpenAction(std::function<void()> action);
    void ForceRepositionDynamicElement(Vector2 position);

private:
    void OnForcedFlowInstantiated();
    void OnForceFlowDestroyed();

    const Ref<NavigationManager> _navigation;
    const Ref<TutorialModel> _model;
    const Handler<bool> _setBottomBarInteractable;
    Ref<TutorialView> _view;
    bool _isLoading = false;
    std::function<void()> _onOpenViewAction;
};

}  // namespace Havrel
