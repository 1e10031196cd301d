/*
 * Takes a test from the opening of a battle to the way out of it. The battle is looked up through
 * its context whenever it is needed, since it comes and goes with that context. WaitForBattle
 * leads to the player's turn, from where the battle is decided at once or left to autoplay, and
 * both end in WaitForResults. LeaveResults then waits until context and transition are gone.
 */
#include "tests/app/kit/PlayBattle.h"

#include "battle/rules/BattleController.h"
#include "data/BattleResults.h"
#include "engine/ui/controls/Button.h"
#include "game/features/battle/RuntimeBattleContext.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/battle/BattleModel.h"

namespace Havrel {

namespace {

// At 0.1 seconds a frame, this allows a battle 6,000 seconds of game time.
constexpr int MostFramesABattle = 60'000;
/// Longer than a player's, for whole battles would take their time otherwise.
constexpr double AutoplayFrameSeconds = 0.1;

// Null while no battle is open, and also while its context has no play yet.
BattlePlay* FindBattle() {
    const auto context = AppContext::Binder()->FindChildContext<RuntimeBattleContext>();
    return context ? context->Play() : nullptr;
}

// Does nothing where neither is shown, so the waits can call it at every check. A line may come up
// at any moment and would hold up the battle.
void TapLinesAway(TestGame& game) {
    if (game.Play().Sees("SkipBubble")) game.Play().TapAt(game.Play().CenterOf("SkipBubble"));
    constexpr auto StrongEnemies = "ModalTwoChoicesTwoTextsPopupView/Secondary";
    if (game.Play().Sees(StrongEnemies)) game.Play().Tap(StrongEnemies);
}

void Decide(TestGame& game, bool isWon) {
    WaitForBattle(game).Battle.Decide(isWon);
    WaitForResults(game);
}

}  // namespace

BattlePlay& WaitForBattle(TestGame& game) {
    game.Play().WaitUntil("the player may move", [&] {
        TapLinesAway(game);
        const BattlePlay* const battle = FindBattle();
        // While autoplay is off, the battle must also be ready for it, because AutoplayBattle taps
        // its button right after this wait.
        return battle && battle->HasPlayStarted() && battle->Playback().CanPlayerMoveOnBoard() &&
               (battle->Model.AutoPlayEnabled || battle->Playback().CanAutoplay());
    });
    return *FindBattle();
}

void WinBattle(TestGame& game) { Decide(game, true); }
void LoseBattle(TestGame& game) { Decide(game, false); }

bool AutoplayBattle(TestGame& game) {
    game.Play().WaitUntil("the battle has begun", [&] {
        TapLinesAway(game);
        return FindBattle() && FindBattle()->HasPlayStarted();
    });
    // Used until the results have been read, which works because the battle's context stays until
    // they are left.
    BattlePlay& battle = *FindBattle();
    // Where it is still on from the last battle, the player never gets a turn.
    if (!battle.Model.AutoPlayEnabled) {
        WaitForBattle(game);
        game.Play().Tap("AutoPlay");
    }
    for (int frame = 0; frame < MostFramesABattle && !battle.Model.HasBattleEnded(); ++frame) {
        game.Frames().Step(AutoplayFrameSeconds);
        TapLinesAway(game);
    }
    // BattleResults is read only after this wait, and it also covers a loop that ran out of
    // frames.
    WaitForResults(game);
    return battle.Model.BattleResults->BattleWon;
}

void WaitForResults(TestGame& game) {
    game.Play().WaitUntil("the results show",
                          [] { return FindBattle() && FindBattle()->View.Results().IsShowing(); });
}

void FleeBattle(TestGame& game) {
    game.Play().Tap("BattleView/Pause");
    game.Play().Tap("PauseMenu/Flee");
    game.Play().Tap("ModalTwoChoicesPopupView/Secondary");
}

void PressOnResults(TestGame& game, const std::string& button) {
    const auto* const shown = game.Play().WaitFor("Results/" + button).GetComponent<Button>();
    // The button may be there before it can be used, and a tap would be lost on it then.
    game.Play().WaitUntil("the button is enabled", [&] { return shown->IsInteractable(); });
    game.Play().Tap("Results/" + button);
}

void LeaveResults(TestGame& game) {
    // Looks just once which button there is, so the results have to be showing already.
    PressOnResults(game, game.Play().Sees("Results/Exit") ? "Exit" : "Continue");
    WaitUntilBattleIsLeft(game);
}

void WaitUntilBattleIsLeft(TestGame& game) {
    game.Play().WaitUntil("the battle is left", [&] {
        return !AppContext::Binder()->ContainChildContext<RuntimeBattleContext>() &&
               !game.Get<NavigationManager>()->GetTransitionView().IsActive();
    });
}

}  // namespace Havrel
