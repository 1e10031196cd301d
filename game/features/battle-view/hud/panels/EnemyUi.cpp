/*
 * Drives an enemy's panel: its turn counter, the icon of its coming attack and the glow of a ready
 * power move. RefreshAttackState picks a state from the enemy's condition and the last counter
 * value, and SetAttackState turns it into icons. A state set while the panel is inactive is kept
 * in _deferred until OnEnabled applies it. PlayAbilityReady needs the Ability state to be in place
 * already. Touches are passed on as events that carry the enemy.
 */
#include "game/features/battle-view/hud/panels/EnemyUi.h"

#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "models/battle/characters/EnemyWithoutBasicAttackCountdown.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel {

void EnemyUi::Init(IBattleCharacterModel& model, std::shared_ptr<const StatusEffectConfig> config) {
    CharacterUi::Init(model, std::move(config));
    _enemy = model.AsEnemy();
    // Back to None, so that the SetAttackState at the end sees a basic attack as a change and
    // draws its icon, even if the previous enemy had one too.
    _attackState = AttackType::None;
    _isAbilityReady = false;
    const auto* const part = dynamic_cast<const RaidBossPartModel*>(_enemy);
    // Loses the counter only if it is the main part of a raid boss and cannot use a basic attack.
    _hasTurnCounter = !part || !part->IsMainPart() || part->CanUseBasicAttack();
    _gemIcon->SetSprite(HudLayout::GemOf(model.Color()));
    TryStopPowerMoveReadyAnimations();
    EnableAttackIcons(false, false);
    RemoveTargetableMarker();

    const ICountdown& countdown = _enemy->TurnCountdown();
    const bool attacks = !dynamic_cast<const EnemyWithoutBasicAttackCountdown*>(&countdown);
    _turnCounterBackground->SetAlpha(attacks ? 1 : 0.5f);
    SetTurnCounterValue(countdown.DisplayText(), countdown.Elapsed());
    SetAttackState(attacks && countdown.Elapsed() ? AttackType::Basic : AttackType::None);
}

void EnemyUi::SetActive(bool isActive) const {
    // The outer object stays active in either case; hiding affects the root alone.
    GetGameObject()->SetActive(true);
    _root->SetActive(isActive);
    if (isActive && _isAbilityReady) _readyAnimation->Play("In");
}

void EnemyUi::UpdateStatusEffectsShown(int row) const {
    constexpr std::size_t ByRow[] = {7, 5, 2};
    // Rows 0, 1 and 2 show up to 7, 5 and 2 effects. Raid bosses and other rows get the usual 4.
    const bool isByRow = !_enemy->IsRaidBoss() && row >= 0 && row < std::ssize(ByRow);
    StatusEffects().SetMostShown(isByRow ? ByRow[row] : UsualStatusEffectCount);
}

void EnemyUi::SetTurnCounterValue(std::string_view text, bool hasElapsed) {
    _turnCounterText->SetText(text);
    _hasCountdownElapsed = hasElapsed;
}

Routine EnemyUi::PlayTurnCounterUpdate() {
    // With an attack icon up, the tick is skipped and the routine ends at once.
    if (_attackState == AttackType::None) co_yield _counterAnimation->Play();
}

AttackType EnemyUi::RefreshAttackState(bool canUseAbility, bool keepBackground) {
    if (_enemy->Health().IsEmpty() || _enemy->IsDying) {
        HideAttackIcons(false);
        return AttackType::None;
    }
    const bool isBlocked = _enemy->IsStunned() || _enemy->IsLockdown();
    // A stun or lockdown has just taken away a fully charged power move. The background then goes
    // even if the caller wanted to keep it, and the counter returns.
    const bool isBlockedWhileReady = isBlocked && IsInPowerMoveReadyState() && _enemy->Special().IsFull();
    keepBackground = keepBackground && !isBlockedWhileReady;

    if (canUseAbility && !isBlocked) {
        SetAttackState(AttackType::Ability);
    } else if (_hasCountdownElapsed) {
        const auto* const part = dynamic_cast<const RaidBossPartModel*>(_enemy);
        SetAttackState(part && !part->CanUseBasicAttack() ? AttackType::None : AttackType::Basic,
                       keepBackground);
    } else {
        SetAttackState(AttackType::None, keepBackground);
        // Comes after the change to None, because the tick checks that state.
        if (isBlockedWhileReady) StartCoroutine(PlayTurnCounterUpdate());
    }
    return _attackState;
}

void EnemyUi::SetAttackState(AttackType type, bool keepBackground) {
    // The latest request wins, even if it turns out to change nothing.
    _deferred.reset();
    // An earlier None may have kept the background. A second None without that wish must get past
    // the equality check to remove it.
    const bool dropsBackground =
        type == AttackType::None && !keepBackground && _aboutToAttackAddonBG->IsActiveSelf();
    if (type == _attackState && !dropsBackground) return;
    if (!IsActive()) {
        _deferred = {type, keepBackground};
        return;
    }

    const bool wasReady = std::exchange(_attackState, type) == AttackType::Ability;
    if (type != AttackType::Ability) _isAbilityReady = false;
    // A basic attack cuts the glow off at once, whereas a change from Ability to None lets it fade
    // below.
    if (type == AttackType::Basic) TryStopPowerMoveReadyAnimations();
    if (type != AttackType::None) {
        _aboutToAttack->SetSprite(Theme::IconSprite(type == AttackType::Ability ? "bolt" : "swords"));
        EnableAttackIcons(true, false);
        return;
    }
    if (wasReady) PlayPowerMoveReadyOutAnimations();
    EnableAttackIcons(false, keepBackground);
}

void EnemyUi::OnEnabled() {
    // Both values are passed as copies, so the reset inside SetAttackState can't disturb them.
    if (_deferred) SetAttackState(_deferred->Type, _deferred->KeepBackground);
    if (_isAbilityReady) PlayPowerMoveReadyInAnimations();
}

Routine EnemyUi::RemoveAttackState() {
    // The glow fades first, then the icons and the counter text go.
    if (IsInPowerMoveReadyState()) co_yield PlayPowerMoveReadyOutAnimations();
    HideAttackIcons(false);
}

void EnemyUi::HideAttackIcons(bool keepAttackBg) {
    _turnCounterText->SetText({});
    EnableAttackIcons(false, keepAttackBg);
}

void EnemyUi::EnableAttackIcons(bool display, bool keepBackground) const {
    const bool hasBackground = display || (keepBackground && _aboutToAttackAddonBG->IsActiveSelf());
    Activate(_aboutToAttack, display);
    _aboutToAttackAddonBG->SetActive(hasBackground);
    // Background and counter exclude each other, as they share the badge.
    _turnCounterAddonBG->SetActive(!hasBackground && _hasTurnCounter);
}

Routine EnemyUi::PlayAbilityReady(bool isReady) {
    // Announcing "ready" twice plays nothing the second time, while "not ready" plays its sweep on
    // every call in the Ability state.
    if (!IsInPowerMoveReadyState() || (isReady && _isAbilityReady)) return {};
    _isAbilityReady = isReady;
    if (isReady) PlayPowerMoveReadyInAnimations();
    return _sweepAnimation->Play(isReady ? "Ready" : "Normal");
}

ClipPlayer& EnemyUi::ReadyContour() const {
    // The list is indexed by span minus one: with three contours, 2 columns take index 1 and 5
    // columns take index 2.
    return *_powerMoveReadyContours[std::clamp<std::size_t>(_columns, 1, _powerMoveReadyContours.size()) - 1];
}

ClipPlayer::Wait EnemyUi::PlayPowerMoveReadyOutAnimations() {
    ReadyContour().Play("Out");
    // Callers wait for the frame's clip, not for the contour's.
    return _readyAnimation->Play("Out");
}

void EnemyUi::PlayPowerMoveReadyInAnimations() {
    // Clears all contours first, since the span may have changed since the last glow.
    TryStopPowerMoveReadyAnimations();
    ReadyContour().GetGameObject()->SetActive(true);
    ReadyContour().Play("In");
    Activate(_powerMoveReadyFrame);
    TrySwitchPowerReadyVisual(TargetValue(UIStat::Armor) > 0);
    _readyAnimation->Play("In");
}

void EnemyUi::TryStopPowerMoveReadyAnimations() {
    Activate(_powerMoveReadyFrame, false);
    for (const auto& contour : _powerMoveReadyContours)
        Activate(contour, false);
}

void EnemyUi::TrySwitchPowerReadyVisual(bool withArmor) const {
    _powerMoveReadyFrame->SetColor(withArmor ? Theme::Info : Theme::Accent);
}

Routine EnemyUi::PlayDeathAnimation() { co_yield _deathAnimation->Play(); }

void EnemyUi::StopDeathAnimation() {
    _deathAnimation->Stop();
    _deathAnimation->RestoreOriginals();
}

Routine EnemyUi::PlayRevive() {
    // The death clip ends with the root at alpha 0, so activating it alone would leave it unseen.
    StopDeathAnimation();
    SetActive(true);
    PlayHudSound(Sound::VfxAbilitiesRevive);
    co_return;
}

void EnemyUi::CreateRaidBossWeakSpot(int columnOffset, int hitsToStun) {
    // Over the middle of its column, where the gems arrive.
    const float x =
        (static_cast<float>(columnOffset) + 0.5f) / static_cast<float>(std::max(_enemy->Position.Span, 1));
    _raidBossWeakSpotUi->GetRectTransform()->SetAnchors({x, 0}, {x, 0});
    _raidBossWeakSpotUi->SetHitsToStun(hitsToStun);
    Activate(_raidBossWeakSpotUi);
}

void EnemyUi::HitRaidBossWeakSpot() {
    if (!_raidBossWeakSpotUi->GetGameObject()->IsActiveSelf()) return;
    _raidBossWeakSpotUi->Hit();
    if (_raidBossWeakSpotUi->ShouldBeRemoved()) RemoveRaidBossWeakSpot();
}

void EnemyUi::OnCharacterInspected() { CharacterInspected(_enemy); }
void EnemyUi::OnTargetSelected() { EnemySelected(_enemy); }

}  // namespace Havrel
