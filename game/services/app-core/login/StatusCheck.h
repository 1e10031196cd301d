#pragma once

#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace Havrel {

class Context;

/// Asks, whenever the player comes back to the game, whether the backend still serves it. If not, he is told
/// so until it does.
class StatusCheck final : public Trackable {
public:
    explicit StatusCheck(Ref<Context> root);

private:
    void OnApplicationFocused(bool focused);
    Task<> Check();

    const Ref<Context> _root;
    Task<> _check = CompletedTask();
};

}  // namespace Havrel
