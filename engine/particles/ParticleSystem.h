#pragma once

#include <vector>

#include "engine/objects/NotCloned.h"
#include "engine/particles/ParticleSettings.h"
#include "engine/rendering/Renderer.h"
#include "engine/textures/Sprite.h"

namespace Ostrel {

enum class ParticleStop { Emitting, EmittingAndClear };

/// Emits small sprites that fly and fade, in game time. What it is told it passes on to the active systems
/// below it, unless told not to.
class ParticleSystem final : public Renderer {
public:
    ParticleSettings Settings;
    /// A soft dot for none.
    std::shared_ptr<const Sprite> Picture;
    /// The share of the particles that are mirrored, by axis.
    Vector3 Flip;

    /// Begins a round, or goes on with the one that runs or was paused.
    void Play(bool withChildren = true);
    void Stop(bool withChildren = true, ParticleStop what = ParticleStop::Emitting);
    void Clear(bool withChildren = true);
    /// Jumps that far ahead, and pauses.
    void Simulate(float seconds, bool withChildren = true, bool restart = true);

    bool IsEmitting() const noexcept { return _state.IsEmitting; }
    bool IsPlaying() const { return !_state.IsPaused && IsAlive(false); }
    /// Whether particles are there or still to come.
    bool IsAlive(bool withChildren = true) const;
    int ParticleCount() const noexcept { return static_cast<int>(_state.Particles.size()); }

    void OnEnabled() override;
    void OnDisabled() override { Stop(false, ParticleStop::EmittingAndClear); }
    void OnAnimate() override;
    void AddTriangles(VertexList& mesh, const Projection& camera) const override;
    const Texture* MainTexture() const override { return ShownSprite().GetTexture().get(); }

private:
    struct Particle {
        Vector3 Position;
        Vector3 Velocity;
        /// Negative where it is mirrored.
        Vector2 Size;
        Color Tint;
        float Spin;
        float Lifetime;
        float Age = 0;
    };

    struct State {
        std::vector<Particle> Particles;
        bool IsEmitting = false;
        bool IsPaused = false;
        bool HasBurst = false;
        float Time = 0;
        /// The part of a particle that was due and not yet emitted.
        float Owed = 0;
    };

    template <class Function>
    void ForEach(bool withChildren, Function function);

    void Begin() noexcept;
    void Advance(float seconds);
    void Emit(float count);
    Particle NewParticle() const;
    const Sprite& ShownSprite() const;

    NotCloned<State> _state;
};

}  // namespace Ostrel
