/*
 * Moves a puppet from anchor to anchor while its colour changes, and keeps the clock by which its
 * particles follow its animation. Begin stores a move, Advance carries it on by the seconds that
 * have passed, and Arrive ends it and hangs the puppet on its new anchor. ToggleAnimation sums up
 * the played time that ToggleParticles reads.
 */
#include "game/ui/narrative/SceneCharacter.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/loop/Time.h"
#include "engine/objects/Transform.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/rendering/SpriteRenderer.h"

namespace Havrel {
namespace {

template <class T>
std::vector<Ref<T>> PartsOf(const GameObject& puppet) {
    const auto parts = puppet.GetComponentsInChildren<T>(true);
    return {parts.begin(), parts.end()};
}

}  // namespace

SceneCharacter::SceneCharacter(NarrativeSceneObjectPosition side, GameObject& puppet)
    : Side(side),
      _puppet(puppet.GetTransform()),
      _partRenderers(PartsOf<SpriteRenderer>(puppet)),
      _particleSystems(PartsOf<ParticleSystem>(puppet)),
      _animators(PartsOf<Animator>(puppet)),
      _lastAnimationToggleTime(Time::Now()) {}

// The new position counts at once, while the puppet is still on its way. A move that is under way
// is replaced, not finished, so call Arrive first or the puppet starts from its old anchor.
void SceneCharacter::Begin(SceneCharacterPosition position, Move move) {
    CurrentPosition = position;
    _move = std::move(move);
    _oldColor = CurrentColor();
    _moved = 0;
}

void SceneCharacter::Advance(float seconds) {
    if (!_move) return;
    _moved += seconds;
    // Checked before the division below, so a move with a duration of 0 arrives at once.
    if (_moved >= _move->Duration || !_puppet) return Arrive();

    const float share = _move->Curve->Evaluate(_moved / _move->Duration);
    // The start is the parent, the anchor of the last arrival, since the parent changes only in
    // Arrive. After 0.125 of 0.5 seconds the curve is read at 0.25.
    _puppet->SetPosition(Lerp(_puppet->Parent()->Position(), _move->Destination->Position(), share));
    SetColor(Lerp(_oldColor, _move->NewColor, share));
}

void SceneCharacter::Arrive() {
    // Taken out first, so a second call finds nothing to do.
    const auto move = std::exchange(_move, std::nullopt);
    if (!move || !_puppet) return;
    _puppet->SetParent(move->Destination.Get());
    _puppet->SetPosition(move->Destination->Position());
    SetColor(move->NewColor);
}

void SceneCharacter::ToggleAnimation(bool focused, bool shouldAnimate) {
    const double now = Time::Now();
    // The time since the last toggle passed at the old speed, so it is added before the speed
    // changes: 4 seconds at 0.5 add 2.
    _totalAnimationRuntime += _currentAnimationSpeed * (now - std::exchange(_lastAnimationToggleTime, now));
    _currentAnimationSpeed = !shouldAnimate ? 0 : focused ? 1 : 0.5f;
    for (const auto& animator : _animators) {
        if (animator) animator->Speed = _currentAnimationSpeed;
    }
}

// Particles go on from where the puppet's animation is, so that the two stay in step.
void SceneCharacter::ToggleParticles(bool visible) const {
    const auto played = static_cast<float>(_totalAnimationRuntime + Time::Now() - _lastAnimationToggleTime);
    for (const auto& particles : _particleSystems) {
        if (!particles) continue;
        particles->GetGameObject()->SetActive(visible);
        // Only the place within the round matters: 7 seconds played in a round of 3 give 1. A
        // round of 0 would have no remainder.
        if (const float round = particles->Settings.Duration; round > 0)
            particles->Simulate(std::fmod(played, round));
        particles->Play();
    }
}

// The first part speaks for the whole puppet, as SetColor gives all parts one colour.
Color SceneCharacter::CurrentColor() const {
    return !_partRenderers.empty() && _partRenderers.front() ? _partRenderers.front()->GetColor()
                                                             : Color::White();
}

void SceneCharacter::SetColor(Color color) const {
    for (const auto& part : _partRenderers) {
        if (part) part->SetColor(color);
    }
}

}  // namespace Havrel
