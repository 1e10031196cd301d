#pragma once

#include <functional>

#include "core/events/Event.h"
#include "core/routines/Routine.h"
#include "engine/math/Vector2.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {

class NavigationManager;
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
    /// The view in front, and how many there are, but for the overlay itself.
    Ref<NavigationView> Screen() const;
    std::size_t Depth() const;
    bool IsScreenChanging() const;

    Routine ShowTutorialView();
    /// It stays, and swallows all touches until the next step is shown.
    void KeepBlocking();
    void Remove();
    /// Until the same step is shown again: its pointer then has its place back.
    void PutAside();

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
    /// What the press does that ends the step, however often the overlay has to come for it.
    struct {
        TutorialModel::Step Step;
        std::function<void()> Action;
    } _pressed;
};

}  // namespace Havrel
