#pragma once

#include <functional>

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/switches/IContextSwitches.h"

namespace Havrel {

class NavigationManager;

/// Changes the root's one child: home, battle or cinematic.
class ContextSwitches final : public Trackable, public IContextSwitches {
public:
    ContextSwitches(Ref<Context> root, Ref<NavigationManager> navigation)
        : _root(std::move(root)), _navigation(std::move(navigation)) {}

    void GoToBattleContext(BattleLaunch launch) override;
    void ReloadBattleContext(BattleLaunch launch) override;
    void ReturnFromBattleContext(ContextId contextId, std::shared_ptr<const BattleModel> wonBattle,
                                 bool hasJustWon) override;
    void ReturnFromCinematicContext() override;
    void SwitchToPvPContext() override;
    void ShowCinematicPopup(Context& context, std::shared_ptr<const CinematicData> cinematic,
                            Handler<> videoComplete) override;
    TransitionView* GetTransitionView() override;

private:
    struct Change {
        std::function<Ref<Context>(Context& root)> Create;
        /// Under which the loading is measured, if it is.
        std::string_view LoadingTag;
        bool IsCovered = true;
        bool LiftsCover = true;
    };

    void TransitionFromBattleContext(ContextId contextId, std::shared_ptr<const BattleModel> wonBattle);
    void Start(Change change);
    Routine Run(Change change, int number);
    void UnloadCurrent();

    const Ref<Context> _root;
    const Ref<NavigationManager> _navigation;
    /// The battle or the cinematic.
    Ref<Context> _current;
    /// Of the latest change. One that is overtaken leaves the rest to that.
    int _changes = 0;
};

}  // namespace Havrel
