#pragma once

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class IntroCinematicHandler;

/// Stands between a new player's first battle and home, and plays the opening film.
class CinematicContext final : public Context {
public:
    explicit CinematicContext(Context& root) : Context(root) {}

    Routine LoadContext() override;
    void OnLoadingViewFinished() override { Play(); }

private:
    void Play();
    void Done();

    Ref<IntroCinematicHandler> _introCinematicHandler;
};

}  // namespace Havrel
