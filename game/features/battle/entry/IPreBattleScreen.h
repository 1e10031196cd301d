#pragma once

#include <memory>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "models/battle-definitions/BattleDataWrapper.h"

namespace Havrel {

class Context;
struct BattleDetailsBase;

/// The screen on which the player picks a team and starts the battle.
class IPreBattleScreen {
public:
    /// Its `LoadContext` opens the screen. Empty when it is open already. The action may be none.
    virtual Ref<Context> AddPreBattleContext(Context& parent,
                                             std::shared_ptr<const BattleDetailsBase> details,
                                             BattleType battleType, Handler<> battleStartAction) = 0;

protected:
    ~IPreBattleScreen() = default;
};

}  // namespace Havrel
