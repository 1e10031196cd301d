#pragma once

#include <optional>
#include <vector>

#include "data/NarrativeSceneObjectPosition.h"
#include "engine/math/AnimationCurve.h"
#include "engine/math/Color.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {
class Animator;
class ParticleSystem;
class SpriteRenderer;
}  // namespace Ostrel

namespace Havrel {

enum class SceneCharacterPosition { Front, Back, Out };

/// A puppet on the stage of a dialogue, which is on its way to at most one place.
class SceneCharacter {
public:
    struct Move {
        Ref<Transform> Destination;
        Color NewColor;
        const AnimationCurve* Curve;
        float Duration;
    };

    SceneCharacter(NarrativeSceneObjectPosition side, GameObject& puppet);

    void Begin(SceneCharacterPosition position, Move move);
    void Advance(float seconds);
    /// Puts it where it is going.
    void Arrive();

    void ToggleAnimation(bool focused, bool shouldAnimate);
    void ToggleParticles(bool visible) const;

    NarrativeSceneObjectPosition Side;
    SceneCharacterPosition CurrentPosition = SceneCharacterPosition::Out;

private:
    Color CurrentColor() const;
    void SetColor(Color color) const;

    Ref<Transform> _puppet;
    std::vector<Ref<SpriteRenderer>> _partRenderers;
    std::vector<Ref<ParticleSystem>> _particleSystems;
    std::vector<Ref<Animator>> _animators;

    std::optional<Move> _move;
    Color _oldColor;
    float _moved = 0;

    double _lastAnimationToggleTime;
    double _totalAnimationRuntime = 0;
    float _currentAnimationSpeed = 1;
};

}  // namespace Havrel
