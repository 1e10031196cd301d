#pragma once

#include <memory>

#include "core/events/Handler.h"
#include "game/ui/navigation/ContextId.h"
#include "game/ui/navigation/switches/BattleLaunch.h"

namespace Havrel {

class BattleModel;
class Context;
class TransitionView;
struct CinematicData;

/// The changes between home, a battle and a cinematic, of which the root has one at a time. The shell carries
/// them out.
class IContextSwitches {
public:
    /// Whoever calls it has told the server that the battle starts.
    virtual void GoToBattleContext(BattleLaunch launch) = 0;
    /// In place of the battle that is open.
    virtual void ReloadBattleContext(BattleLaunch launch) = 0;
    /// There is no model of a battle that has failed to load.
    virtual void ReturnFromBattleContext(ContextId contextId, std::shared_ptr<const BattleModel> battle) = 0;
    virtual void ShowCinematicPopup(Context& context, std::shared_ptr<const CinematicData> cinematic,
                                    Handler<> videoComplete) = 0;

    /// What covers a switch. The context that has loaded stops it. May be none.
    virtual TransitionView* GetTransitionView() = 0;

protected:
    ~IContextSwitches() = default;
};

}  // namespace Havrel
