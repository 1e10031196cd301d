#pragma once

#include "game/features/strongholds/list/StrongholdRosterTab.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/ui/puppets/LoadedShowroom.h"

namespace Havrel {

class Context;

/// The logic of the roster's tab of strongholds. It keeps the scene from one opening of a stronghold to the
/// next.
class StrongholdRosterController final : public Trackable, public IDisposable {
public:
    StrongholdRosterController(Ref<Context> roster, Ref<StrongholdRosterTab> view);

    void Dispose() override { _scene.Unload(); }

private:
    void RefreshView() const;
    void GoToStronghold(const Ref<StrongholdModel>& stronghold);
    void OnElementButtonPressed(const Ref<StrongholdModel>& stronghold) const;

    const Ref<Context> _context;
    const Ref<StrongholdRosterTab> _view;
    LoadedShowroom _scene;
};

}  // namespace Havrel
