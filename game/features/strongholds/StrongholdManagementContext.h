#pragma once

#include <string>

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class LoadedShowroom;

/// A stronghold's screen, for as long as it is open. The scene is lent to it, and outlasts it.
class StrongholdManagementContext final : public Context {
public:
    StrongholdManagementContext(Context& roster, Ref<LoadedShowroom> scene, std::string strongholdUid);

    Routine LoadContext() override;

private:
    void OnContextDispose() override;

    const Ref<LoadedShowroom> _scene;
    const std::string _strongholdUid;
};

}  // namespace Havrel
