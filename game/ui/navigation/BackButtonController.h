#pragma once

#include "core/events/Event.h"
#include "core/life/Ref.h"

namespace Havrel {

class IStartUp;

/// Passes on the back key, once the game has started.
class BackButtonController final : public Trackable {
public:
    explicit BackButtonController(Ref<IStartUp> startUp);

    Event<> OnBackout;

private:
    void Update();

    const Ref<IStartUp> _startUp;
};

}  // namespace Havrel
