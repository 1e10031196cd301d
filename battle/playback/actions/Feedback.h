#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "battle/playback/payloads/BattleVfxPayload.h"
#include "battle/playback/payloads/TileProjectilePayload.h"
#include "battle/rules/damage/DamageInfo.h"
#include "data/DataReference.h"
#include "data/presentation/sounds/Sound.h"
#include "match3/board/TileMove.h"
#include "match3/board/TileSwap.h"
#include "models/battle/enemies/EnemyPosition.h"

// What the feedback facade shows. Each holds the values of the moment when it happened: by the time that it
// plays, models and tiles are further on.

namespace Havrel {

class IBattleCharacterModel;
class IEnemyElementModel;
class IEnemyModel;
class StatusEffect;
struct SpriteDataRef;

// The board

struct SpawnBoardAction {
    std::vector<TileMove> AddedTiles;
};
/// A swap, a shuffle, or tiles that fall.
struct MoveAndCreateTilesAction {
    std::vector<TileMove> MovedTiles;
    std::vector<TileMove> AddedTiles;
    bool IsSwap;
    float CascadeSpeedModifier;
};
struct ResetSwapBoardAction {
    TileSwap Swap;
};
struct ActivateTileAction {
    TilePtr Tile;
    float AnimationSpeedModifier;
    /// Of the tiles that it hits.
    std::vector<Vector2Int> AdditionalCoordinates;
    bool PlaySpecialVfxAtSameTime;
};
struct RemoveTileAction {
    TilePtr Tile;
    float AnimationSpeedModifier;
};
/// The tile takes the place of the one with its uid.
struct ConvertTileAction {
    TilePtr Tile;
    Vector2Int NewCoord;
    float AnimationSpeedModifier;
};
/// Of clones, which stay where they stood.
struct ReplaceTilesAction {
    std::vector<TilePtr> Tiles;
    std::vector<TilePtr> NewTiles;
};
/// The impact shares the payload, in which the flight leaves where it has ended.
struct TileProjectileAction {
    std::shared_ptr<TileProjectilePayload> Payload;
};
struct ProjectileImpactAction {
    std::shared_ptr<TileProjectilePayload> Payload;
};
struct ChargeTrailAction {
    Vector2Int FromTile;
    ColorType Color;
    IBattleCharacterModel* DestinationModel;
};
struct TileMatchAction {
    Sound CascadeSound;
};
struct TileComboAction {
    int ComboNumber;
};
struct UpdateMatchAmountAction {
    ColorType ColorMatch;
    TileType TileMatch;
};

// Characters

/// What a bar shows once a hit or a cure has landed. They land in another order than the rules have dealt
/// them: a hit that is late doesn't raise the bar, nor does healing lower it.
constexpr int BarAfter(int shown, int value, bool heals) {
    return heals ? std::max(shown, value) : std::min(shown, value);
}

/// The bars go to the `TargetHealth` and `TargetArmor` of the attack.
struct ChangeHealthAndArmorAction {
    IBattleCharacterModel* Target;
    Havrel::DamageInfo DamageInfo;
    bool PlayNumberAnimation = true;
    bool PlayLabelAnimation = true;
};
/// Only target, damage and health are set. Healing is negative damage.
struct ChangeHealthAction {
    IBattleCharacterModel* Target;
    Havrel::DamageInfo DamageInfo;
};
struct UpdateHealthAction {
    IBattleCharacterModel* Target;
    int TargetValue;
};
struct ChangeArmorAction {
    IBattleCharacterModel* Target;
    int TargetValue;
    bool Gain;
};
struct UpdateSpecialAction {
    IBattleCharacterModel* Target;
    double TargetValue;
    bool CanUseAbility;
};
/// One that is removed may never have been shown.
struct ChangeStatusEffectAction {
    IBattleCharacterModel* Target;
    std::shared_ptr<StatusEffect> Effect;
    bool Add;
    double CurrentSpecialValue;
    bool CanUseAbility;
};
/// Playback counts the enemies down by itself, and waits for this before the next wave.
struct DefeatCharacterAction {
    IBattleCharacterModel* Target;
    BattleVfxPayload VfxPayload;
    /// It is equipment, or a body that somebody leaves for another.
    bool IgnoreCount;
};
struct ReviveCharacterAction {
    IBattleCharacterModel* Target;
    BattleVfxPayload VfxPayload;
};
struct ReplacePlayerCharacterWithAction {
    IBattleCharacterModel* CharacterToReplace;
    IBattleCharacterModel* CharacterTakingThePlace;
};
struct PrepareAbilityForCharacterAction {
    IBattleCharacterModel* Target;
};
struct PostAbilityForCharacterAction {
    IBattleCharacterModel* Target;
};
/// Or no longer ready: the portrait shows what holds when this plays.
struct ShowAbilityReadyAction {
    IBattleCharacterModel* CharacterModel;
};
struct PassiveAbilityLabelAction {
    IBattleCharacterModel* Target;
    std::string Label;  // a text's key
    std::shared_ptr<const Havrel::SpriteDataRef> SpriteDataRef;
    bool IsGroupBonus;
    bool SoftCompleteAtStart;
};
struct BattleVfxAction {
    BattleVfxPayload VfxPayload;
};

// Enemies and the stage

struct SpawnEnemyAction {
    IEnemyElementModel* Model;
    EnemyPosition SpawnPosition;
    /// It stays hidden until `IBattleActionProvider::ShowCharacter`.
    bool HasSpawnEffect;
    bool StartRaidbossInIdle;
};
struct MoveEnemyAction {
    IEnemyElementModel* EnemyElementModel;
    Havrel::EnemyPosition EnemyPosition;  // where it arrives
    int RowDelta;
    bool IsInitialPhase;
};
struct EnemyHitAction {
    IBattleCharacterModel* Target;
};
struct UpdateEnemyTurnCountdownAction {
    IEnemyModel* Target;
    std::string NewTurnCountdown;
    bool HasElapsed;
};
struct UpdateGridArrowsAction {
    std::vector<IEnemyModel*> Enemies;
};
struct BossIntroAction {
    IEnemyModel* Enemy;
};
/// In the initial phase at the scene's speed for that.
struct MoveCameraAction {
    int MoveCount;
    bool IsInitialPhase;
};
struct ResetCameraAction {
    bool IsInitialPhase;
    bool IsStaticPhase;
};
struct WaveTransitionAction {
    bool IsFinal;
};
struct InBattleNarrativeSequenceAction {
    DataReference NarrativeSequence;
};

using Feedback =
    std::variant<SpawnBoardAction, MoveAndCreateTilesAction, ResetSwapBoardAction, ActivateTileAction,
                 RemoveTileAction, ConvertTileAction, ReplaceTilesAction, TileProjectileAction,
                 ProjectileImpactAction, ChargeTrailAction, TileMatchAction, TileComboAction,
                 UpdateMatchAmountAction, ChangeHealthAndArmorAction, ChangeHealthAction, UpdateHealthAction,
                 ChangeArmorAction, UpdateSpecialAction, ChangeStatusEffectAction, DefeatCharacterAction,
                 ReviveCharacterAction, ReplacePlayerCharacterWithAction, PrepareAbilityForCharacterAction,
                 PostAbilityForCharacterAction, ShowAbilityReadyAction, PassiveAbilityLabelAction,
                 BattleVfxAction, SpawnEnemyAction, MoveEnemyAction, EnemyHitAction,
                 UpdateEnemyTurnCountdownAction, UpdateGridArrowsAction, BossIntroAction, MoveCameraAction,
                 ResetCameraAction, WaveTransitionAction, InBattleNarrativeSequenceAction>;

}  // namespace Havrel
