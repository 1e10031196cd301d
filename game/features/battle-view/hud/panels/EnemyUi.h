#pragma once

#include <optional>

#include "game/features/battle-view/hud/panels/CharacterUi.h"
#include "game/features/battle-view/hud/panels/RaidBossWeakSpotUi.h"
#include "game/features/battle-view/stage/AttackType.h"

namespace Havrel {

class IEnemyModel;

/// The panel at an enemy's feet: its bars, the turns until it attacks, and what it is about to do. It also
/// takes the touches on the enemy.
class EnemyUi final : public CharacterUi {
public:
    static void Build(Builder<EnemyUi>& ui);

    Event<IEnemyModel*> FocusPressed;
    Event<IBattleCharacterModel*> CharacterInspected;
    Event<IBattleCharacterModel*> EnemySelected;

    void Init(IBattleCharacterModel& model, std::shared_ptr<const StatusEffectConfig> config) override;
    void SetActive(bool isActive) const;
    /// On a single column the counter stands above the bars, which would have no room beside it.
    void SetColumns(int columns);
    /// Further back there is room for fewer.
    void UpdateStatusEffectsShown(int row) const;

    /// The enemy's own countdown may be further on.
    void SetTurnCounterValue(std::string_view text, bool hasElapsed);
    Routine PlayTurnCounterUpdate();

    AttackType AttackState() const noexcept { return _attackState; }
    bool IsInPowerMoveReadyState() const noexcept { return _attackState == AttackType::Ability; }
    /// Chooses the state from what the enemy can do, and returns it.
    AttackType RefreshAttackState(bool canUseAbility, bool keepBackground);
    /// A hidden panel takes the state when it is shown.
    void SetAttackState(AttackType type, bool keepBackground = false);
    Routine RemoveAttackState();
    void HideAttackIcons(bool keepAttackBg);

    /// A sweep over the bars when the power move becomes ready, and another when it no longer is.
    Routine PlayAbilityReady(bool isReady);
    void PlayPowerMoveReadyInAnimations();
    void TryStopPowerMoveReadyAnimations();
    void TrySwitchPowerReadyVisual(bool withArmor) const;

    Routine PlayDeathAnimation();
    Routine PlayRevive() override;
    void StopDeathAnimation() override;

    void DisplayTargetMarker() const { _targetMarker->SetActive(true); }
    void RemoveTargetableMarker() const { _targetMarker->SetActive(false); }

    void CreateRaidBossWeakSpot(int columnOffset, int hitsToStun);
    void HitRaidBossWeakSpot();
    void RemoveRaidBossWeakSpot() const { Activate(_raidBossWeakSpotUi, false); }

    void OnEnabled() override;

private:
    struct Request {
        AttackType Type;
        bool KeepBackground;
    };

    void EnableAttackIcons(bool display, bool keepBackground) const;
    /// That of its span. Wider ones share the widest.
    ClipPlayer& ReadyContour() const;
    ClipPlayer::Wait PlayPowerMoveReadyOutAnimations();
    void OnFocusPressed() { FocusPressed(_enemy); }
    void OnCharacterInspected();
    void OnTargetSelected();

    Wired<GameObject> _root;
    Wired<RectTransform> _bars;
    Wired<RectTransform> _badge;
    Wired<Image> _gemIcon;
    Wired<Label> _turnCounterText;
    Wired<GameObject> _turnCounterAddonBG;
    Wired<Image> _turnCounterBackground;
    Wired<Image> _aboutToAttack;
    Wired<GameObject> _aboutToAttackAddonBG;
    Wired<Image> _powerMoveReadyFrame;
    std::vector<Linked<ClipPlayer>> _powerMoveReadyContours;
    Wired<GameObject> _targetMarker;
    Wired<RaidBossWeakSpotUi> _raidBossWeakSpotUi;
    Wired<ClipPlayer> _counterAnimation;
    Wired<ClipPlayer> _readyAnimation;
    Wired<ClipPlayer> _sweepAnimation;
    Wired<ClipPlayer> _deathAnimation;

    IEnemyModel* _enemy = nullptr;
    AttackType _attackState = AttackType::None;
    std::optional<Request> _deferred;
    /// A boss that only ever uses its power moves needs none.
    bool _hasTurnCounter = true;
    int _columns = 1;
    bool _isAbilityReady = false;
    bool _hasCountdownElapsed = false;
};

}  // namespace Havrel
