#pragma once

#include "core/events/Handler.h"
#include "core/routines/Routine.h"

namespace Ostrel {

/// One play of a clip, for a routine to yield. It always ends, however the play does.
class ClipWait final : public WaitObject {
public:
    explicit ClipWait(Handler<> onEnded) noexcept : _onEnded(std::move(onEnded)) {}

    bool KeepWaiting() override { return !_hasEnded; }

private:
    friend class ClipPlayer;

    void End() {
        _hasEnded = true;
        std::exchange(_onEnded, nullptr)();
    }

    Handler<> _onEnded;
    bool _hasEnded = false;
};

}  // namespace Ostrel
