/*
 * Ties the layers of one battle to its scene and holds two shared helpers, one for the target
 * marker and one for running routines in parallel.
 */
#include "game/features/battle-view/feedback/BattleScreen.h"

#include "battle/rules/BattleController.h"
#include "models/battle/BattleModel.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"

namespace Havrel {

BattleScreen::BattleScreen(const BattleController& battle, BattleView& view, BattleScene& scene)
    : Battle(battle),
      View(view),
      Scene(scene),
      Effects(scene, battle.Model()->StatusEffectConfig),
      Projectiles(scene) {}

void BattleScreen::UpdateTargetFocus() const {
    // In autoplay it is the heroes' own choice.
    IEnemyModel* const enemy = Model().AutoPlayEnabled ? nullptr : Model().FocusedEnemy;
    // Clears whichever enemy the scene still marks.
    if (!enemy) return Scene.UnfocusEnemy(Scene.FocusedEnemy());
    Scene.UpdateFocusedCharacterState(enemy, Battle.GetTargetFocusArrowState(*enemy),
                                      enemy != Scene.FocusedEnemy());
}

Routine Together(std::vector<Routine> routines) {
    // Dropping empty routines lets callers pass optional steps unchecked: of {effect, empty, tile}
    // two remain.
    std::erase(routines, Routine());
    // Wrapped so that routines yielded by these are stepped too.
    for (Routine& routine : routines)
        routine = ToRecursive(std::move(routine));
    return WaitForAll(routines);
}

}  // namespace Havrel
