#pragma once

#include <memory>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "models/battle-definitions/BattleDataWrapper.h"

namespace Havrel {

class Context;
class NavigationManager;
struct BattleDetailsBase;

/// The screen on which the player picks a team and starts the battle.
class IPreBattleScreen {
public:
    /// Has it ready when it is to open.
    virtual void Preload(NavigationManager& navigation) = 0;
    /// Its `LoadContext` opens the screen. Empty when it is open already. The action may be none.
    virtual Ref<Context> AddPreBattleContext(Context& parent,
                                             std::shared_ptr<const BattleDetailsBase> details,
                                             BattleType battleType, Handler<> battleStartAction) = 0;

protected:
    ~IPreBattleScreen() = default;
};

}  // namespace Havrel
