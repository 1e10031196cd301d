/*
 * Plays the feedback that concerns the stage: enemies arriving, moving and being hit, the boss
 * introduction, the camera, wave transitions and dialogue. Several overloads hand the work to
 * screen.Scene or screen.Effects and return the Routine they get. The two longer sequences are
 * coroutines that bring stage, camera and HUD panels together across frames. Where no work is
 * left, an overload returns an empty Routine, and `soft` is passed on to the calls that take it.
 */
#include "data/BattleConfig.h"
#include "data/database/IDatabaseService.h"
#include "game/features/battle-view/feedback/FeedbackControllers.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "models/battle/BattleModel.h"
#include "models/battle/enemies/IEnemyModel.h"
#include "runtime-kit/hook/WaitForSecondsEnumerator.h"

namespace Havrel::FeedbackControllers {

namespace {

// Takes the action by value, since the coroutine outlives the call and must not depend on the
// caller's reference.
Routine MoveEnemy(BattleScreen& screen, MoveEnemyAction move) {
    const StageSettings& stage = screen.Scene.Settings;
    // In the initial phase a row takes as long as the movement curve, judged by the time of its
    // last key; otherwise, or with an empty curve, the stage setting counts. With 0.5 seconds a
    // row and a RowDelta of -2, the panel is given 1 second.
    const auto& keys = stage.CameraMovementCurve.Keys();
    const float secondsARow =
        move.IsInitialPhase && !keys.empty() ? keys.back().Time : std::abs(stage.CameraMovementTimeInSecond);
    IEnemyModel* const enemy = move.EnemyElementModel->AsEnemy();

    const Ref<EnemyUi> panel = screen.View.EnemyTeam().GetUiForModel(enemy);
    if (panel && panel->IsInPowerMoveReadyState()) panel->TryStopPowerMoveReadyAnimations();
    Routine walk = Together({screen.Scene.MoveEnemy(move.EnemyElementModel, move.EnemyPosition, move.RowDelta,
                                                    move.IsInitialPhase),
                             screen.View.EnemyTeam().UpdateUiPosition(
                                 enemy, move.EnemyPosition, stage.CameraMovementCurve,
                                 secondsARow * static_cast<float>(std::abs(move.RowDelta)))});
    // Stepped by hand rather than yielded whole, so that the target focus can follow the enemy
    // each frame. The null test keeps an element without an enemy from matching an empty focus.
    while (walk.MoveNext()) {
        if (enemy && screen.Scene.FocusedEnemy() == enemy) screen.UpdateTargetFocus();
        co_yield NextFrame;
    }
    // The state is asked again, as it may have changed while the enemy walked.
    if (panel && panel->IsInPowerMoveReadyState()) panel->PlayPowerMoveReadyInAnimations();
}

Routine IntroduceBoss(BattleScreen& screen, const IEnemyModel* boss) {
    const auto panels = screen.View.EnemyTeam().GetAllUis();
    const auto showPanels = [&](bool isShown) {
        for (const auto& panel : panels) {
            if (panel) panel->SetActive(isShown);
        }
    };
    // The facade steps feedback side by side, so a wave transition may still be running when this
    // starts.
    while (screen.Scene.IsWaveTransitionPlaying())
        co_yield NextFrame;

    showPanels(false);
    screen.View.BossIntro().Show(*boss);
    // The board leaves its place on the screen, and its shade would lie over the boss.
    screen.View.BoardBlockerNode()->GetGameObject()->SetActive(false);
    co_yield screen.Scene.FocusEnemyForBossIntro(boss);
    co_yield std::make_shared<WaitForSecondsEnumerator>(screen.Scene.Settings.BossIntroFocusPauseDuration);
    screen.View.BossIntro().Hide();
    co_yield screen.Scene.ReturnCameraFromBossIntro();
    screen.View.BoardBlockerNode()->GetGameObject()->SetActive(true);
    showPanels(true);
}

}  // namespace

Routine Show(BattleScreen& screen, const BattleVfxAction& effect, Soft soft) {
    return screen.Effects.PlayVfxAction(effect.VfxPayload, soft);
}

Routine Show(BattleScreen& screen, const SpawnEnemyAction& spawn, Soft) {
    if (spawn.HasSpawnEffect) PlayHudSound(Sound::MinionSpawned);
    return screen.Scene.CreateEnemy(spawn.Model, spawn.SpawnPosition, screen.Services, spawn.HasSpawnEffect,
                                    spawn.StartRaidbossInIdle);
}

Routine Show(BattleScreen& screen, const MoveEnemyAction& move, Soft) { return MoveEnemy(screen, move); }

Routine Show(BattleScreen& screen, const EnemyHitAction& hit, Soft soft) {
    if (hit.Target->IsOnPlayerTeam()) return {};
    if (EnemyInstance* const instance = screen.Scene.GetEnemyInstance(hit.Target)) instance->PlayHitReact();
    const auto config = screen.Model().DatabaseService->GetConfig<BattleConfig>();
    // With no Hit entry in the config, the payload carries a null DataRef.
    return screen.Effects.PlayVfxAction(
        {.Is = BattleVfxPayload::Kind::Enemy,
         .DataRef = config->EnemyVfxData.TryGet(BattleEnemyEventType::Hit).value_or(nullptr),
         .CharacterTargets = {hit.Target}},
        soft);
}

Routine Show(BattleScreen& screen, const UpdateGridArrowsAction& arrows, Soft) {
    screen.Scene.UpdateGridArrows(arrows.Enemies);
    return {};
}

Routine Show(BattleScreen& screen, const BossIntroAction& intro, Soft) {
    return intro.Enemy ? IntroduceBoss(screen, intro.Enemy) : Routine();
}

Routine Show(BattleScreen& screen, const MoveCameraAction& move, Soft soft) {
    const float coefficient =
        move.IsInitialPhase ? screen.Scene.Settings.InitialCameraMovementCoefficientSpeed : 1;
    return screen.Scene.MoveCamera(move.MoveCount, coefficient, move.IsInitialPhase, soft);
}

Routine Show(BattleScreen& screen, const ResetCameraAction& reset, Soft) {
    screen.Scene.ResetCameraPosition(reset.IsInitialPhase, reset.IsStaticPhase);
    return {};
}

Routine Show(BattleScreen& screen, const WaveTransitionAction& wave, Soft soft) {
    return screen.Scene.PlayWaveTransition(soft, wave.IsFinal);
}

Routine Show(BattleScreen& screen, const InBattleNarrativeSequenceAction& dialogue, Soft) {
    return screen.PlayNarrativeSequence ? screen.PlayNarrativeSequence(dialogue.NarrativeSequence)
                                        : Routine();
}

}  // namespace Havrel::FeedbackControllers
