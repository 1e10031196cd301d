/*
 * Plays the effect's single clip, and tints the sprites and particle systems gathered once at
 * creation, inactive ones too.
 */
#include "game/features/battle-view/board/BattleVfxInstance.h"

namespace Havrel {

void BattleVfxInstance::OnCreated() {
    _spriteRenderers = GetGameObject()->GetComponentsInChildren<SpriteRenderer>(true);
    _particleSystems = GetGameObject()->GetComponentsInChildren<ParticleSystem>(true);
}

Routine BattleVfxInstance::PlayAnimation(bool skip, float speed, Handler<> onEnded) {
    if (skip || !Clip) return nullptr;
    // The instance is reused, so the last play's mark is cleared before the clip starts again.
    _softCompleted = false;
    Player->Speed = speed > 0 ? speed : 1;
    return Player->Play(Clip, std::move(onEnded));
}

void BattleVfxInstance::ApplySpriteColorOverride(Color color) const {
    for (SpriteRenderer* sprite : _spriteRenderers)
        sprite->SetColor(color.WithAlpha(sprite->GetColor().A));
    for (ParticleSystem* particles : _particleSystems)
        particles->Settings.StartColor = {color};
}

}  // namespace Havrel
