/*
 * Shows what happens on the tile board, with one Show overload for each kind of action. Each
 * passes the action's data to the grid, projectiles, effects or HUD and returns the routine to
 * wait for, or an empty one when there is nothing to wait for. Soft completion lets playback go on
 * before that routine ends. Tile activation hands it to the grid, while tile removal and charge
 * trails report it straight away.
 */
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/feedback/FeedbackControllers.h"
#include "game/features/battle-view/hud/HudSound.h"

namespace Havrel::FeedbackControllers {

namespace {

// Steps the second routine only after the first has ended. Either may be empty and is then
// skipped.
Routine ProcessInQueue(Routine first, Routine second) {
    if (first) co_yield first;
    if (second) co_yield second;
}

Sound GetImpactSound(ImpactType impact) noexcept {
    switch (impact) {
        case ImpactType::Neutral:
            return Sound::ImpactNeutral;
        case ImpactType::Weak:
            return Sound::ImpactWeak;
        case ImpactType::Strong:
            return Sound::ImpactStrong;
        case ImpactType::Critical:
            return Sound::ImpactCritical;
        case ImpactType::Dodged:
            return Sound::ImpactDodge;
        // Impacts without a sound of their own stay silent.
        default:
            return Sound::None;
    }
}

}  // namespace

Routine Show(BattleScreen& screen, const SpawnBoardAction& spawn, Soft) {
    return screen.Scene.GetGridView().PlayBoardSpawn(spawn.AddedTiles);
}

Routine Show(BattleScreen& screen, const MoveAndCreateTilesAction& move, Soft) {
    return screen.Scene.GetGridView().MoveAndCreateTiles(move.MovedTiles, move.AddedTiles, move.IsSwap,
                                                         move.CascadeSpeedModifier);
}

Routine Show(BattleScreen& screen, const ResetSwapBoardAction& reset, Soft) {
    PlayHudSound(Sound::InvalidMatch);
    return screen.Scene.GetGridView().ResetSwapPositions(reset.Swap);
}

// Both routines are made up front, and the flag only decides whether they are stepped together or
// one after the other. The soft callback belongs to the tile's routine, not to the effect's.
Routine Show(BattleScreen& screen, const ActivateTileAction& activation, Soft soft) {
    GridView& board = screen.Scene.GetGridView();
    Routine effect = board.PlayActivateVfx(activation.Tile, activation.AdditionalCoordinates,
                                           activation.AnimationSpeedModifier);
    Routine tile = board.ActivateTile(*activation.Tile, soft, activation.AnimationSpeedModifier);
    return activation.PlaySpecialVfxAtSameTime ? Together({effect, tile}) : ProcessInQueue(effect, tile);
}

Routine Show(BattleScreen& screen, const RemoveTileAction& removal, Soft soft) {
    Routine process = screen.Scene.GetGridView().RemoveTile(*removal.Tile, removal.AnimationSpeedModifier);
    // Reported as soon as the removal has been requested, so whoever waits for soft completion is
    // not held up by the animation.
    soft();
    return process;
}

Routine Show(BattleScreen& screen, const ConvertTileAction& conversion, Soft) {
    return screen.Scene.GetGridView().ConvertTile(conversion.Tile, conversion.NewCoord,
                                                  conversion.AnimationSpeedModifier);
}

Routine Show(BattleScreen& screen, const ReplaceTilesAction& replacement, Soft) {
    return screen.Scene.GetGridView().ReplaceTiles(replacement.Tiles, replacement.NewTiles);
}

Routine Show(BattleScreen& screen, const TileProjectileAction& projectile, Soft) {
    return screen.Projectiles.FireProjectile(projectile.Payload);
}

Routine Show(BattleScreen& screen, const ProjectileImpactAction& impact, Soft) {
    // Without a target, or with one on the player's team, there is neither sound nor impact
    // effect.
    if (!impact.Payload->Target || impact.Payload->Target->IsOnPlayerTeam()) return {};
    PlayHudSound(GetImpactSound(impact.Payload->ImpactType));
    return screen.Projectiles.PlayImpact(impact.Payload);
}

Routine Show(BattleScreen& screen, const ChargeTrailAction& trail, Soft soft) {
    // Called ahead of the portrait check, so playback is released even when no trail can be shown.
    soft();
    const PlayerCharacterUi* const portrait = screen.View.PlayerTeam().GetUiForModel(trail.DestinationModel);
    if (!portrait) return {};
    // The trail runs from the tile's place on the board to the hero's charge bar, in the tile
    // set's colour for that tile.
    const GridView& board = screen.Scene.GetGridView();
    return screen.Effects.PlayChargeTrail(board.GetPositionForCoordinates(trail.FromTile),
                                          board.Settings.TileSet.GetProjectileColor(trail.Color),
                                          portrait->GetChargeBarWorldPosition());
}

Routine Show(BattleScreen&, const TileMatchAction& match, Soft) {
    // The sound comes with the action, so the cascade step is already settled by the time it gets
    // here.
    PlayHudSound(match.CascadeSound);
    return {};
}

Routine Show(BattleScreen& screen, const TileComboAction& combo, Soft) {
    screen.View.Combos().PlayComboClip(combo.ComboNumber);
    return {};
}

Routine Show(BattleScreen& screen, const UpdateMatchAmountAction& match, Soft) {
    screen.View.Header().IncrementTileMatchCountForColor(match.ColorMatch, match.TileMatch);
    return {};
}

}  // namespace Havrel::FeedbackControllers
