/*
 * Declares one overload set that FeedbackFacade::Register enters through std::visit, so the type
 * held by the action's variant picks the function. An empty Routine means that nothing is left to
 * wait for, and the facade then completes the action within Register. A Routine with work in it is
 * kept and stepped once a frame until it ends. An action type in that variant without a usable
 * overload stops the build at the visit.
 */
#pragma once

#include "battle/playback/actions/Feedback.h"
#include "game/features/battle-view/feedback/BattleScreen.h"

// One function for each kind of feedback. It does at once what has to be done at once, and returns what takes
// time, if anything. It calls `soft` when what follows may begin although it still animates.

namespace Havrel::FeedbackControllers {

using Soft = const std::function<void()>&;

// BoardFeedback.cpp
Routine Show(BattleScreen&, const SpawnBoardAction&, Soft);
// Both the action and `soft` come by reference. A coroutine keeps reference parameters as
// references, so one that needs the action's values after it has suspended must copy them or be
// sure that the action outlives it.
Routine Show(BattleScreen&, const MoveAndCreateTilesAction&, Soft);
Routine Show(BattleScreen&, const ResetSwapBoardAction&, Soft);
Routine Show(BattleScreen&, const ActivateTileAction&, Soft);
Routine Show(BattleScreen&, const RemoveTileAction&, Soft);
Routine Show(BattleScreen&, const ConvertTileAction&, Soft);
Routine Show(BattleScreen&, const ReplaceTilesAction&, Soft);
Routine Show(BattleScreen&, const TileProjectileAction&, Soft);
Routine Show(BattleScreen&, const ProjectileImpactAction&, Soft);
Routine Show(BattleScreen&, const ChargeTrailAction&, Soft);
Routine Show(BattleScreen&, const TileMatchAction&, Soft);
Routine Show(BattleScreen&, const TileComboAction&, Soft);
Routine Show(BattleScreen&, const UpdateMatchAmountAction&, Soft);

// CharacterFeedback.cpp
Routine Show(BattleScreen&, const ChangeHealthAndArmorAction&, Soft);
Routine Show(BattleScreen&, const ChangeHealthAction&, Soft);
Routine Show(BattleScreen&, const UpdateHealthAction&, Soft);
Routine Show(BattleScreen&, const ChangeArmorAction&, Soft);
Routine Show(BattleScreen&, const UpdateSpecialAction&, Soft);
Routine Show(BattleScreen&, const ChangeStatusEffectAction&, Soft);
Routine Show(BattleScreen&, const ReplacePlayerCharacterWithAction&, Soft);
Routine Show(BattleScreen&, const PrepareAbilityForCharacterAction&, Soft);
Routine Show(BattleScreen&, const PostAbilityForCharacterAction&, Soft);
Routine Show(BattleScreen&, const ShowAbilityReadyAction&, Soft);
Routine Show(BattleScreen&, const PassiveAbilityLabelAction&, Soft);
Routine Show(BattleScreen&, const UpdateEnemyTurnCountdownAction&, Soft);

// DefeatFeedback.cpp
Routine Show(BattleScreen&, const DefeatCharacterAction&, Soft);
Routine Show(BattleScreen&, const ReviveCharacterAction&, Soft);

// StageFeedback.cpp
Routine Show(BattleScreen&, const BattleVfxAction&, Soft);
Routine Show(BattleScreen&, const SpawnEnemyAction&, Soft);
Routine Show(BattleScreen&, const MoveEnemyAction&, Soft);
Routine Show(BattleScreen&, const EnemyHitAction&, Soft);
Routine Show(BattleScreen&, const UpdateGridArrowsAction&, Soft);
Routine Show(BattleScreen&, const BossIntroAction&, Soft);
Routine Show(BattleScreen&, const MoveCameraAction&, Soft);
Routine Show(BattleScreen&, const ResetCameraAction&, Soft);
Routine Show(BattleScreen&, const WaveTransitionAction&, Soft);
// Comes back empty when the screen has no PlayNarrativeSequence, so the battle does not wait for a
// dialogue that cannot be shown.
Routine Show(BattleScreen&, const InBattleNarrativeSequenceAction&, Soft);

}  // namespace Havrel::FeedbackControllers
