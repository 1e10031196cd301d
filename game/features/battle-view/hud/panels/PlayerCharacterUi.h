#pragma once

#include "client-kit/assets/LatestLoad.h"
#include "game/features/battle-view/hud/panels/CharacterUi.h"
#include "game/ui/widgets/input/InteractiveButton.h"

namespace Havrel {

enum class PortraitState { Normal, PowerMoveReady, SynergyReady };

/// The portrait of a hero, with which the player casts its power move. Each kind of motion has a layer of its
/// own, so that a hero can be hit while it is ready and steps forward.
class PlayerCharacterUi final : public CharacterUi {
public:
    using Callback = std::function<void()>;
    static constexpr Vector2 Size{196, 262};

    static void Build(Builder<PlayerCharacterUi>& ui);

    Event<IBattleCharacterModel*> OnTap;
    Event<IBattleCharacterModel*> OnDoubleTap;
    Event<IBattleCharacterModel*> OnCharacterInspected;

    void Init(IBattleCharacterModel& model, std::shared_ptr<const StatusEffectConfig> config) override;
    void SetInteractable(bool isInteractable) const;

    PortraitState State() const noexcept { return _state; }
    /// False when it is in that state already.
    bool SwapTo(PortraitState state, bool playFeedback);
    bool IsPlayingIntro() const { return _stateAnimation->IsPlaying("Intro"); }
    void PlaySynergyIntro() const { _flashAnimation->Play("Synergy"); }
    void PlayActivation() const { _flashAnimation->Play("Activation"); }

    Routine PlayMovePortraitUp(Callback softComplete) { return Move("Up", std::move(softComplete)); }
    Routine PlayMovePortraitDown(Callback softComplete) { return Move("Down", std::move(softComplete)); }
    void PlayHitReact() const;
    void PlayHealReact() const { _flashAnimation->Play("Heal"); }
    void PlayArmorGain();
    void PlayArmorDestroy();
    void PlayLockdown(bool isLockdown) const { _lockdownOverlay->SetActive(isLockdown); }
    Routine PlayDeath();
    Routine PlayRevive() override;
    void StopDeathAnimation() override { _deathAnimation->Stop(); }

    void ShowSynergyUnlinked(bool isUnlinked) const { _unlinkedSynergyIcon->SetActive(isUnlinked); }
    void ToggleDarkOverlay(bool enable) const;
    void ClearVfx() const;

    /// Effects on the portrait live under it.
    RectTransform& VfxSource() const { return *_vfxSource; }
    /// Its upper edge, for labels and speech bubbles.
    RectTransform& DamageIndicatorVfxAnchor() const { return *_topAnchor; }
    /// Null until it has loaded.
    Image* Portrait() const { return _portrait.Get(); }

private:
    Routine Move(const char* clip, Callback softComplete);
    void OnPortraitLoaded(const GameObject* picture);
    void Tap() { OnTap(Model()); }
    void DoubleTap();
    void Inspect() { OnCharacterInspected(Model()); }

    Wired<InteractiveButton> _button;
    Wired<RectTransform> _portraitParent;
    Wired<RectTransform> _vfxSource;
    Wired<RectTransform> _topAnchor;
    Wired<Image> _gemIcon;
    Wired<Image> _readyGlow;
    Wired<Image> _darkOverlay;
    Wired<GameObject> _unlinkedSynergyIcon;
    Wired<GameObject> _armorOverlay;
    Wired<GameObject> _lockdownOverlay;
    Wired<ClipPlayer> _moveAnimation;
    Wired<ClipPlayer> _stateAnimation;
    Wired<ClipPlayer> _shakeAnimation;
    Wired<ClipPlayer> _flashAnimation;
    Wired<ClipPlayer> _deathAnimation;

    Ref<Image> _portrait;
    LatestLoad _portraitLoad;
    PortraitState _state = PortraitState::Normal;
};

}  // namespace Havrel
