#pragma once

#include <memory>

#include "core/events/Handler.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/switches/BattleLaunch.h"

namespace Havrel {

class BattleModel;
class Context;
class TransitionView;
struct CinematicData;

/// The changes between home, a battle and a cinematic, of which the root has one at a time. The shell carries
/// them out behind the transition: it disposes the old one, clears all views and popups, and runs the new
/// one's `LoadContext`. The cover lifts when that ends, and the context then hears `OnLoadingViewFinished`.
class IContextSwitches {
public:
    /// Whoever calls it has told the server that the battle starts.
    virtual void GoToBattleContext(BattleLaunch launch) = 0;
    /// In place of the battle that is open.
    virtual void ReloadBattleContext(BattleLaunch launch) = 0;
    /// To that place where it is one that battles start from, else to the hub. Without a battle, none was
    /// won, neither now nor before a replay. Who has just won may first be asked to rate the game.
    virtual void ReturnFromBattleContext(ContextId contextId, std::shared_ptr<const BattleModel> wonBattle,
                                         bool hasJustWon) = 0;
    virtual void ReturnFromCinematicContext() = 0;
    /// Without the transition.
    virtual void SwitchToPvPContext() = 0;
    virtual void ShowCinematicPopup(Context& context, std::shared_ptr<const CinematicData> cinematic,
                                    Handler<> videoComplete) = 0;

    /// What covers a switch. May be none.
    virtual TransitionView* GetTransitionView() = 0;

protected:
    ~IContextSwitches() = default;
};

}  // namespace Havrel
