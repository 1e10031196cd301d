#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/objects/DataObject.h"

// What the views of a battle play: timelines, and templates of effects. A field named `...Player` is for
// targets on the stage, `...Enemy` for those in the interface, `Secondary...` for the follow-up attack of a
// move.

namespace Havrel {

class FadeSettingsAsset;
struct GameObjectDataRef;
struct TimelineAssetDataRef;

class BattleVfxData : public DataObject {
public:
    using Timeline = std::shared_ptr<const TimelineAssetDataRef>;
    using Effect = std::shared_ptr<const GameObjectDataRef>;

    /// Where on the stage an effect lands, also in several places.
    enum class VfxTargetType : std::uint32_t {
        None = 0,
        PuppetHead = 1,
        PuppetChest = 2,
        PuppetFloor = 4,
        RowFront = 8,
        RowMiddle = 16,
        RowBack = 32,
        AllRows = 56,
        Grid = 64,
    };

    std::string FriendlyName;
};

/// Of an ability that is used.
class BattleAbilityVfxData final : public BattleVfxData {
public:
    enum class VfxBehaviourType { PerTarget, Ricochet, Aoe };
    enum class VfxSourceType { Top, Bottom, Left, Right, Portrait, Front };
    enum class VfxFlipType { NoFlip, FlipIfEnemyIsRight, FlipIfEnemyIsLeft };
    enum class VfxUiTargetType { SinglePortrait, AllPortraits, Tile, Grid };

    Timeline TimelineSequence;
    Timeline TimelineSequenceEnemyOverride;  // when an enemy uses the ability
    VfxBehaviourType BehaviourType{};
    float ProjectileDelay = 0;  // seconds between the projectiles for several targets
    bool UseCharacterTargetForAOEImpact = false;

    Effect CastVfxPlayer;
    Effect ImpactVfxPlayer;
    Effect SourceVfxPlayer;
    VfxSourceType CameraSource{};
    VfxTargetType PlayerTarget{};
    VfxFlipType PlayerVfxFlipType{};

    Effect CastVfxEnemy;
    Effect ImpactVfxEnemy;
    Effect SourceVfxEnemy;
    VfxUiTargetType EnemyTarget{};
    VfxFlipType EnemyVfxFlipType{};

    Timeline SecondaryTimelineSequence;
    Timeline SecondaryTimelineSequenceEnemyOverride;
    int LowerBoundRotationRandomness = 0;  // about the axis into the screen, drawn for each effect
    int HigherBoundRotationRandomness = 0;
    Effect SecondaryCastVfxPlayer;
    Effect SecondaryImpactVfxPlayer;
    Effect SecondarySourceVfxPlayer;
    Effect SecondaryCastVfxEnemy;
    Effect SecondaryImpactVfxEnemy;
    Effect SecondarySourceVfxEnemy;

    Effect GlobalMoodVfxAsset;
    std::shared_ptr<const FadeSettingsAsset> GlobalMoodFadeInfo;
    Effect TimelineMoodVfxAsset;
    bool IsStaticMood = false;

    VfxTargetType AoeCastTarget{};
    VfxTargetType AoeImpactPlayerTarget{};
    VfxUiTargetType AoeImpactEnemyTarget{};
    Effect AoeVfxPlayerAsset;
    Effect AoeVfxEnemyAsset;
};

/// Of what happens to a character.
class BattleCharacterVfxData final : public BattleVfxData {
public:
    VfxTargetType SceneTargetType{};
    Timeline SceneTimelineSequence;
    Timeline UiTimelineSequence;
    Effect MaterialVfxSceneAsset;
    Effect MaterialVfxUiAsset;
    Effect ParticlesVfxSceneAsset;
    Effect ParticlesVfxUiAsset;
};

/// Of a status effect that begins.
class BattleStatusEffectVfxData final : public BattleVfxData {
public:
    VfxTargetType ParticleSystemSceneTargetType{};
    VfxTargetType IconSceneTargetType{};
    Timeline SceneTimelineSequence;
    Timeline UiTimelineSequence;
    Effect ParticlesVfxSceneAsset;
    Effect ParticlesVfxUiAsset;
    Effect IconVfxAsset;
};

/// Of a status effect while it lasts.
class BattleLingeringStatusEffectVfxData final : public BattleVfxData {
public:
    VfxTargetType SceneTargetType{};
    Effect VfxSceneAsset;
    Effect VfxUiAsset;
};

/// Of what an enemy does.
class EnemyActionVfxData final : public BattleVfxData {
public:
    Timeline TimelineSequence;
};

}  // namespace Havrel
