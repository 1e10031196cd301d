#pragma once

#include <optional>

#include "client-kit/navigation/INavigationManager.h"
#include "client-kit/navigation/ViewType.h"
#include "data/presentation/sounds/Music.h"
#include "engine/objects/Component.h"
#include "engine/ui/SortingLayer.h"

namespace Ostrel {
class Canvas;
}

namespace Brannoc {

/// Base of every screen. The navigation's queue steps the routines below, not the frame loop: they may yield
/// routines, promises and operations, but `WaitForSeconds` waits only one frame there (take a
/// `WaitForSecondsEnumerator`). The first two may yield their progress; a text from the others fails the
/// operation.
class NavigationView : public Component {
public:
    /// Whether it is kept for its next use when it leaves the stack.
    virtual bool CacheView() const { return true; }
    /// Whether the views below can be hidden.
    virtual bool FullyOccludes() const { return true; }

    /// Once for a new instance, before it is pushed.
    virtual Routine OnResolveView();
    virtual Routine OnEnterView();
    /// Before another view is pushed over it.
    virtual Routine OnLoseFocus();
    /// When it is on top again, or the last popup has closed; not after it has entered.
    virtual Routine OnGainFocus();
    virtual void OnOcclusionStateChanged(bool occluded);
    /// After it has been taken off the stack.
    virtual Routine OnLeaveView();
    /// The back key. It leaves unless it has other ideas.
    virtual void OnBackOut();

    /// That of its own object, or none.
    Canvas* GetCanvas() const;
    void SetLayer(SortingLayer newLayer);
    /// Back to the layer that the canvas had at first.
    void ResetLayer();

    void SetManager(Ref<INavigationManager> manager) { _manager = std::move(manager); }

    /// What goes with the view. The application plays it.
    Havrel::Music Music = Havrel::Music::Unchanged;

protected:
    NavigationView() = default;

    const Ref<INavigationManager>& Manager() const noexcept { return _manager; }

private:
    Ref<INavigationManager> _manager;
    std::optional<SortingLayer> _initialLayer;
};

}  // namespace Brannoc
