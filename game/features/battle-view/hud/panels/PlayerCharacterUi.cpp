/*
 * Binds one portrait to a hero, loads its picture, keeps its readiness state and starts clips on
 * separate layers. Init comes first and may run again on the same portrait for another hero; it
 * resets the marks that depend on the model but leaves _state, so a caller that exchanges heroes
 * follows it with SwapTo. Presses leave as events that carry the model of the moment.
 */
#include "game/features/battle-view/hud/panels/PlayerCharacterUi.h"

#include "core/errors/EnumName.h"
#include "data/GameObjectDataRef.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "engine/objects/Instantiate.h"
#include "engine/rendering/Material.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "models/battle/characters/IBattleCharacterModel.h"

namespace Havrel {

namespace {

void DestroyChildren(const Transform& parent) {
    for (const auto& child : parent.Children())
        Destroy(child.get());
}

}  // namespace

void PlayerCharacterUi::Init(IBattleCharacterModel& model, std::shared_ptr<const StatusEffectConfig> config) {
    CharacterUi::Init(model, std::move(config));
    _gemIcon->SetSprite(HudLayout::GemOf(model.Color()));
    _armorOverlay->SetActive(!model.Armor().IsEmpty());
    PlayLockdown(model.IsLockdown());
    ShowSynergyUnlinked(false);
    InitParticleSystem(1);
    _portraitLoad.Start(this, GameObjectBundledRef(model.RosterPortrait()),
                        [this](const AssetPtr<GameObject>& picture) { OnPortraitLoaded(picture.Get()); });
}

void PlayerCharacterUi::OnPortraitLoaded(const GameObject* picture) {
    // A failed load leaves the previous picture standing, because its children are cleared after
    // this check.
    if (!picture) return HvLogger::LogError("Bad character portrait prefab for " + Model()->FriendlyName());
    DestroyChildren(*_portraitParent);
    GameObject* const shown = Instantiate(picture, _portraitParent.Get());
    if (RectTransform* const rect = shown->GetRectTransform()) rect->FillParent();
    _portrait = shown->GetComponentInChildren<Image>(true);
    if (!_portrait) return;

    // Its own, so that an effect on one hero leaves the others alone.
    const auto& shared = _portrait->GetMaterial();
    // A picture without a material gets a new default one, so the image leaves here with one
    // either way.
    _portrait->SetMaterial(shared ? std::make_shared<Material>(*shared) : std::make_shared<Material>());
}

void PlayerCharacterUi::SetInteractable(bool isInteractable) const { _button->Interactable = isInteractable; }

void PlayerCharacterUi::DoubleTap() {
    // Without a tie to a synergy, present or unlinked, a double tap counts as a plain tap.
    const bool concernsSynergy = Model()->IsInSynergyGroup() || Model()->IsUnlinked();
    (concernsSynergy ? OnDoubleTap : OnTap)(Model());
}

bool PlayerCharacterUi::SwapTo(PortraitState state, bool playFeedback) {
    // Stores the new state and compares the old one in a single step. Asking again for the same
    // state ends here, so neither glow nor clip restarts.
    if (std::exchange(_state, state) == state) return false;
    Activate(_readyGlow, state != PortraitState::Normal);
    if (state == PortraitState::Normal) {
        if (playFeedback) _stateAnimation->Play("PostPowerMove");
        return true;
    }

    // Color tells the two ready states apart: the hero's own for a synergy, the accent for a power
    // move.
    _readyGlow->SetColor(
        state == PortraitState::SynergyReady
            ? ColorSwatches::CharacterPortrait::GetCharacterPortraitSynergyColorFg(EnumName(Model()->Color()))
            : Theme::Accent);
    PlaySpecialFull();
    if (state == PortraitState::SynergyReady) _specialBar->PlaySynergyReady();
    if (playFeedback) _stateAnimation->Play("Intro");
    return true;
}

Routine PlayerCharacterUi::Move(const char* clip, Callback softComplete) {
    co_yield _moveAnimation->Play(clip);
    // The callback may be empty; otherwise it runs once the clip's wait is over.
    if (softComplete) softComplete();
}

void PlayerCharacterUi::PlayHitReact() const {
    // Reads the overlay and not the model, so a hit on armor has to be played before
    // PlayArmorDestroy hides it. Armor gives the shorter shake and no flash.
    const bool hasArmor = _armorOverlay->IsActiveSelf();
    _shakeAnimation->Play(hasArmor ? "ArmorHit" : "Hit");
    if (!hasArmor) _flashAnimation->Play("Hit");
}

void PlayerCharacterUi::PlayArmorGain() { _armorOverlay->SetActive(true); }

void PlayerCharacterUi::PlayArmorDestroy() {
    // With no armor showing, a repeated call makes neither flash nor sound.
    if (!_armorOverlay->IsActiveSelf()) return;
    _armorOverlay->SetActive(false);
    PlayActivation();
    PlayHudSound(Sound::ArmorDestroyed);
}

Routine PlayerCharacterUi::PlayDeath() {
    _specialBar->SetNextTargetValue(0);
    _armorOverlay->SetActive(false);
    co_yield _deathAnimation->Play("Death");
}

Routine PlayerCharacterUi::PlayRevive() {
    // The bar is emptied at once, before the clip uncovers the card again.
    _specialBar->SetPercentageImmediate(0);
    PlayHudSound(Sound::VfxAbilitiesRevive);
    co_yield _deathAnimation->Play("Revive");
}

void PlayerCharacterUi::ToggleDarkOverlay(bool enable) const {
    constexpr float DarkOverlayTime = 0.15f;
    _darkOverlay->CrossFadeAlpha(enable ? 1 : 0, DarkOverlayTime);
}

void PlayerCharacterUi::ClearVfx() const { DestroyChildren(*_vfxSource); }

}  // namespace Havrel
