/*
 * Holds a feedback back until the actions in After are soft-completed, then hands it to the facade
 * once. The constructor derives from its kind whether it blocks the board or changes health bars.
 * After registration its own steps do nothing more.
 */
#include "battle/playback/actions/FeedbackBattleAction.h"

#include <algorithm>
#include <utility>

#include "battle/playback/IFeedbackFacade.h"
#include "models/battle/characters/IBattleCharacterModel.h"

namespace Havrel {
namespace {

template <class... Kinds>
bool IsAnyOf(const Feedback& feedback) noexcept {
    return (std::holds_alternative<Kinds>(feedback) || ...);
}

}  // namespace

FeedbackBattleAction::FeedbackBattleAction(Havrel::Feedback feedback, IFeedbackFacade& facade)
    : Feedback(std::move(feedback)), _facade(&facade) {
    // The end of an ability blocks the board only for a target that isn't on the player's team.
    const auto* const post = As<PostAbilityForCharacterAction>();
    IsBoardBlocker =
        (post && !post->Target->IsOnPlayerTeam()) ||
        IsAnyOf<SpawnBoardAction, MoveAndCreateTilesAction, ResetSwapBoardAction, ActivateTileAction,
                RemoveTileAction, ConvertTileAction, ReplaceTilesAction, TileProjectileAction,
                TileComboAction, SpawnEnemyAction, MoveEnemyAction, MoveCameraAction>(Feedback);
    IsHealthBarModifier =
        IsAnyOf<ChangeHealthAction, ChangeHealthAndArmorAction, UpdateSpecialAction,
                UpdateEnemyTurnCountdownAction, DefeatCharacterAction, MoveEnemyAction>(Feedback);
}

void FeedbackBattleAction::InternalProcess() {
    if (!_facade || !std::ranges::all_of(After, &BattleAction::IsSoftCompleted)) return;
    // Cleared before anything below can throw or call back, so the feedback is never registered
    // twice.
    IFeedbackFacade& facade = *std::exchange(_facade, nullptr);
    if (IsAnyOf<ProjectileImpactAction, TileMatchAction, TileComboAction, ShowAbilityReadyAction,
                ResetCameraAction>(Feedback))
        Complete();
    // It runs after the wait, so it can still adjust Feedback before the facade gets it.
    if (BeforeRegister) BeforeRegister();
    facade.Register(std::static_pointer_cast<FeedbackBattleAction>(shared_from_this()));
}

}  // namespace Havrel
