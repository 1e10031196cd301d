#pragma once

#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A button that shows one of two objects, and changes over with each press.
class ToggleComponent : public Component {
public:
    /// A box with a tick, unless the node holds something: then the template sets `On` and `Off`.
    static void Build(Builder<ToggleComponent>& ui);

    Linked<GameObject> On;
    Linked<GameObject> Off;
    bool SetDefaultStateOnAwake = true;
    bool DefaultState = false;

    Event<bool> Toggled;

    bool CurrentState() const noexcept { return _currentState; }
    void SetState(bool active, bool notify);
    /// A press then runs this, and changes nothing. An empty one ends that.
    void OverrideToggleAction(Handler<> action) { _overrideToggleAction = std::move(action); }

    void OnCreated() override;

private:
    void OnPressed();

    bool _currentState = false;
    NotCloned<Handler<>> _overrideToggleAction;
};

}  // namespace Havrel
