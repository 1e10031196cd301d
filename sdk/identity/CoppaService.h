#pragma once

#include "core/events/Event.h"
#include "sdk/identity/CoppaPersist.h"

namespace Talvera {

/// The player's age state. It only ever moves towards more protection, unless it is reset.
class CoppaService {
public:
    explicit CoppaService(CoppaPersist persist);

    const Talvera::CoppaState& CoppaState() const noexcept { return _state; }

    /// A change that isn't allowed is logged, and nothing else.
    void SetCoppaType(CoppaType type);
    void Reset();

    /// The handler is told the present state at once.
    void AddStateChangeHandler(const Handler<Talvera::CoppaState>& handler);
    void RemoveStateChangeHandler(const Handler<Talvera::CoppaState>& handler) { _stateChange -= handler; }

private:
    CoppaPersist _persist;
    Talvera::CoppaState _state;
    Event<Talvera::CoppaState> _stateChange;
};

}  // namespace Talvera
