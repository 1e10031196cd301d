#pragma once

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class MainHubScene;

/// The hub, for as long as it is the home screen's feature context.
class MainHubContext final : public Context {
public:
    explicit MainHubContext(Context& home) : Context(home) {}

    Routine LoadContext() override;
    /// For a screen that closes over the hub. Nothing happens while the hub loads.
    void OnEnteringMainHub();

private:
    void OnContextDispose() override;
    void Enter();

    Ref<MainHubScene> _scene;
    bool _isLoaded = false;
};

}  // namespace Havrel
