#pragma once

#include "core/events/Handler.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"

namespace Havrel {

/// Calls its owner once in each real second, for as long as its object is shown, and at once when that is
/// shown again.
class Ticker final : public Component {
public:
    /// In place of what it has called so far. The first call is made at once.
    void Run(Handler<> tick);
    void Stop() { _tick = Handler<>(); }

    void OnEnabled() override { _next = 0; }
    void OnUpdate() override;

private:
    void Tick();

    NotCloned<Handler<>> _tick;
    double _next = 0;
};

}  // namespace Havrel
