#pragma once

#include <memory>

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/switches/BattleLaunch.h"

namespace Havrel {

class BattleController;
class BattleExchange;
class BattleInput;
class BattlePlay;
class BattleScene;
class BattleTutorial;
class BattleView;
class NavigationManager;
class PvpBattleLoop;

/// One battle, from its loading until the player leaves its results. A child of the root.
class RuntimeBattleContext final : public Context {
public:
    static void Preload(NavigationManager& navigation);

    RuntimeBattleContext(Context& root, BattleLaunch launch);
    ~RuntimeBattleContext() override;

    /// When it has started.
    Event<> BattleCreated;

    Routine LoadContext() override;
    /// Starts the battle.
    void OnLoadingViewFinished() override;

    /// Null until it has loaded, and after a failure to.
    BattlePlay* Play() const noexcept { return _play.get(); }

    /// Without a place, to where battles of this kind start from. Only the first call counts.
    void LeaveBattle(ContextId nextContextId = ContextId::None);

private:
    Routine LoadScene();
    void CreateBattle();
    void WatchResults();
    void PlayBattleMusic();

    void OnBattleEnded();
    void ShowBattleEndError();
    void ShowBattleEndMissed();
    void AskToFlee();
    void OnFlee();
    void OnDefeatScreenContextualButtonPressed(std::string nextContext);
    Task<> Replay();
    bool HasWon() const;
    /// This one, or that before a replay; null when there is none.
    std::shared_ptr<const BattleModel> WonBattle() const;
    Routine PlayAfterBattleSequence(ContextId nextContextId);
    void ReturnToHome(ContextId nextContextId);

    void OnContextDispose() override;

    const BattleLaunch _launch;
    Ref<BattleView> _view;
    Ref<BattleScene> _scene;
    std::unique_ptr<BattleTutorial> _tutorial;
    std::unique_ptr<BattleController> _battle;
    std::unique_ptr<BattlePlay> _play;
    std::unique_ptr<BattleInput> _input;
    std::unique_ptr<BattleExchange> _exchange;
    std::unique_ptr<PvpBattleLoop> _pvpLoop;
    /// That with which the mission closes: at its first win.
    bool _isStoryTold = false;
    bool _isLeaving = false;
};

}  // namespace Havrel
