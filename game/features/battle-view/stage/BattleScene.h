#pragma once

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <unordered_set>
#include <vector>

#include "client-kit/assets/AssetType.h"
#include "core/events/Event.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "data/AbilityData.h"
#include "data/presentation/ShakeSettingsAsset.h"
#include "data/presentation/timelines/BattleShakeable.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/Camera.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/textures/Sprite.h"
#include "game/features/battle-view/effects/BattleChargeTrail.h"
#include "game/features/battle-view/pools/TemplatePools.h"
#include "game/features/battle-view/stage/AbstractRaidBossInstance.h"
#include "game/features/battle-view/stage/AttackType.h"
#include "game/features/battle-view/stage/BattleEnemyHitzone.h"
#include "game/features/battle-view/stage/BattleTargetComponent.h"
#include "game/features/battle-view/stage/EnemyInstance.h"
#include "game/features/battle-view/stage/IBattleHud.h"
#include "game/features/battle-view/stage/PowerMovesBannerVfx.h"
#include "game/features/battle-view/stage/StageSettings.h"
#include "game/features/battle-view/stage/WaveTransitionView.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/battle/enemies/EnemyPosition.h"
#include "models/battle/enemies/IEnemyElementModel.h"
#include "models/battle/enemies/IEnemyModel.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class BattleModel;
class GridInput;
class GridView;

/// The stage of a battle: camera, background, board, and the enemies in their rows. It knows by itself who is
/// on stage and where, as the models are further on. `CreateBattleScene` builds one.
class BattleScene final : public Component {
public:
    using Enemies = std::span<IBattleCharacterModel* const>;

    /// The objects that it is built of.
    struct Parts {
        Ref<Camera> SceneCamera;
        Ref<GridView> Grid;
        Ref<Transform> GridAnchor, SpecialEffectAnchor, EnemyContainer, HitzoneContainer;
        Ref<Transform> BgAnchor, BackgroundDolly, BgOffset, BgMoodVfxTarget, BossIntroCameraTarget;
        Ref<Transform> VfxSourceTop, VfxSourceBottom, VfxSourceLeft, VfxSourceRight, VfxSourceFront;
        Ref<Transform> VfxTargetFrontRow, VfxTargetMiddleRow, VfxTargetBackRow, VfxTargetAllRows,
            VfxTargetGrid;
        /// By row; the last is for a miss.
        std::array<float, 4> ProjectileTargetHeights{};
        Ref<SpriteRenderer> BackgroundSprite;
        Ref<Animator> BackgroundLight;
        Ref<BattleTargetComponent> FocusTarget;
        std::vector<Ref<Animator>> GridArrows;
        Ref<WaveTransitionView> WaveTransition;

        // Templates
        Ref<ParticleSystem> VfxAttackReadyPrefab, VfxPowerMoveReadyPrefab;
        Ref<BattleEnemyHitzone> HitzonePrefab;
        Ref<GameObject> BattleItemTargetMarker;
        Ref<BattleChargeTrail> ChargeTrailPrefab;
    };

    BattleScene() = default;
    BattleScene(const BattleScene&) = delete;

    Parts Objects;
    StageSettings Settings;
    Event<IEnemyModel*> OnEnemyFocusChanged;
    /// The window has got another shape, and the stage has followed.
    Event<> FittedToScreen;
    /// When the camera is back from a boss, and when the focus marker has landed. Set before `Initialize`.
    Handler<> FocusAnimEnd;

    /// Background and view may be none.
    void Initialize(std::shared_ptr<const Sprite> background, Ref<IBattleHud> hud);
    void OnUpdate() override;
    void InitializeZOffset(GridInput& input) const;
    Camera& SceneCamera() const { return *Objects.SceneCamera; }
    GridView& GetGridView() const;
    const Ref<IBattleHud>& Hud() const noexcept { return _hud; }

    // Geometry
    Vector3 GetPosition(const EnemyPosition& position) const;
    Vector3 GetHitPosition(float columnOffset) const;
    Vector3 GetHitPositionWithHeightOverriden(int column, const IEnemyElementModel* model,
                                              bool isHoming) const;
    float GetProjectileTargetHeight(std::optional<int> row) const;

    // Who is on stage. None for anybody else.
    GameObject* GetEnemyView(const IBattleCharacterModel* model) const;
    EnemyInstance* GetEnemyInstance(const IBattleCharacterModel* model) const;
    AbstractRaidBossInstance* GetRaidBossInstance(const IBattleCharacterModel* model) const;
    std::vector<IEnemyElementModel*> GetEnemyElementModels() const;
    /// Where it is shown; that of the model for one who isn't on stage.
    EnemyPosition ShownPosition(const IEnemyElementModel& model) const;
    /// Its `CreateEnemy` has ended once, even if without a puppet.
    bool HasArrived(const IBattleCharacterModel* model) const { return _arrived.contains(model); }

    /// The services are for a raid boss, and may be none.
    Routine CreateEnemy(IEnemyElementModel* model, EnemyPosition spawnPosition,
                        Ref<IServiceProvider> services, bool hasSpawnEffect, bool startRaidbossInIdle);
    Routine MoveEnemy(IEnemyElementModel* model, EnemyPosition destination, int rowDelta,
                      bool isInitialPhase);
    void DestroyEnemyElement(const IEnemyElementModel* model);
    void DestroyRaidBossElement(const RaidBossPartModel* part);
    void AddPersistentRaidBossPartToDeleteAtNextPhase(const RaidBossPartModel* part) {
        _persistentParts.push_back(part);
    }
    void HandlePersistentRaidBossPartDeletion();

    void RefreshAttackState(IBattleCharacterModel& model, AttackType attackState);
    void HideNotTargetableEnemies(Enemies enemies) const;
    void UnhideNotTargetableCharacters(Enemies enemies) const;
    void DisplayBattleItemTargetOnEnemy(Enemies enemies) const;
    void RemoveBattleItemTargetMarker(Enemies enemies) const;

    // What enemies borrow
    TemplatePools<ParticleSystem> ReadyVfxPools;
    TemplatePools<BattleEnemyHitzone> HitzonePool;

    // Background and camera
    void SetupBackground(const BattleModel& model, int phaseIndex);
    void SetBackgroundSprite(std::shared_ptr<const Sprite> sprite);
    bool IsBackgroundSet() const noexcept { return _isBackgroundSet; }
    void LightenBackground() const { Objects.BackgroundLight->SetBool("Light", true); }
    void DarkenBackground() const { Objects.BackgroundLight->SetBool("Light", false); }
    void ResetCameraPosition(bool isInitialPhase, bool isStaticPhase);
    Routine MoveCamera(int moveCount, float movementCoefficient, bool isInitialPhase, Handler<> softComplete);
    Routine FocusEnemyForBossIntro(const IEnemyModel* enemy);
    Routine ReturnCameraFromBossIntro();
    /// What shakes already is left out. `withBlocker` is for the overlay of the board.
    void Shake(const ShakeSettingsAsset& settings, BattleShakeable what, bool withBlocker = false);

    // Markers and banners
    void UpdateFocusedCharacterState(IEnemyModel* model, bool isActive, bool alwaysPlayAnimation);
    void UnfocusEnemy(const IEnemyModel* model);
    IEnemyModel* FocusedEnemy() const noexcept { return _focusedModel; }
    void UpdateGridArrows(std::span<IEnemyModel* const> enemies) const;
    /// Empty when there is no banner for so many. A synergy needs no ability.
    Routine ShowPowerMovesBanner(std::vector<IBattleCharacterModel*> casters, const AbilityData* ability,
                                 Handler<> onSoftComplete);
    void PrepareOverrideTransition(const GameObject* original);
    Routine PlayWaveTransition(Handler<> callback, bool isFinal);
    bool IsWaveTransitionPlaying() const;

private:
    struct OnStage {
        IEnemyElementModel* Model;
        Ref<GameObject> View;
        EnemyPosition Position;
    };

    const OnStage* Find(const IBattleCharacterModel* model) const;
    void Shift(const OnStage& entry, Vector3 way) const;
    void FitToScreen();
    void ComputeCorners();
    float RowMultiplier(int row) const;
    Vector3 HitzoneScale(const IEnemyElementModel& model, const EnemyPosition& position) const;
    void PlaceHitzone(const IEnemyElementModel& model, Vector3 scale, float frontShare) const;
    Routine InstantiateEnemy(IEnemyElementModel* model, EnemyPosition position, const GameObject& original,
                             const Ref<IServiceProvider>& services, bool startInIdle);
    void ScalePuppet(GameObject& puppet, const IEnemyElementModel& model, const EnemyPosition& position);
    void ShowBackground(std::shared_ptr<const Sprite> sprite) const;
    void FillViewWithBackground() const;
    Routine PreloadNextPhaseBackground(SpriteBundledRef background);
    Vector3 BackgroundScale() const;
    Routine FlyCamera(Vector3 to, const StageSettings::Flight* flight);
    Routine ShowFocusMarker(IEnemyModel* model);
    Routine PlayBanner(PowerMovesBannerVfx::Entrance entrance, std::vector<IBattleCharacterModel*> casters,
                       const AbilityData* ability, Handler<> onSoftComplete);

    Ref<IBattleHud> _hud;
    /// Front left, back left, front right, back right.
    std::array<Vector3, 4> _corners;
    std::vector<OnStage> _enemyViews;
    std::unordered_set<const IBattleCharacterModel*> _arrived;
    std::unordered_set<const IBattleCharacterModel*> _moving;
    std::vector<const RaidBossPartModel*> _persistentParts;
    std::vector<Ref<Transform>> _shaking;
    TemplatePools<PowerMovesBannerVfx> _banners;
    Ref<WaveTransitionView> _overrideTransition;
    std::shared_ptr<const Sprite> _nextBackground;
    IEnemyModel* _focusedModel = nullptr;
    Vector3 _cameraStart;
    bool _isCameraAway = false;
    /// Where the board lies on a screen that isn't tall.
    Vector3 _gridPlace;
    Vector2 _fittedTo;
    int _currentRowIndex = 0;
    bool _isBackgroundSet = false;
};

}  // namespace Havrel
