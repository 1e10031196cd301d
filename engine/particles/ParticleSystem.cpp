/*
 * Simulates particles and turns them into quads for drawing. OnAnimate advances a playing system:
 * Advance ages, moves and removes particles, then, while the system emits, has Emit add new ones
 * from NewParticle. Play, Stop and Simulate steer this through the flags in _state, and Begin
 * starts a fresh round without touching the particles. Calls that include children reach them
 * through the tree walk of AnySystem, which skips inactive branches.
 */
#include "engine/particles/ParticleSystem.h"

#include "engine/art/PaintSprite.h"
#include "engine/cameras/Projection.h"
#include "engine/drawing/VertexList.h"
#include "engine/loop/Time.h"
#include "engine/math/GlobalRandom.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "support/text/Numbers.h"

namespace Ostrel {

namespace {

float Chance() { return GlobalRandom::Range(0, 1); }

/// Whether the test holds for one of the systems on the object or on the active ones below.
template <class Test>
bool AnySystem(const GameObject& object, Test test) {
    if (auto* const system = object.GetComponent<ParticleSystem>(); system && test(*system)) return true;
    return std::ranges::any_of(object.GetTransform()->Children(), [&](const auto& child) {
        return child->IsActiveSelf() && AnySystem(*child, test);
    });
}

/// Within a shape of size 1.
Vector3 PointWithin(EmitterShape shape) {
    if (shape == EmitterShape::Box) return Vector3{Chance(), Chance(), Chance()} - Vector3::One() / 2;
    // The root spreads points evenly over the disc: a quarter of the draws give a radius up to
    // 0.25, which encloses a quarter of the area.
    return Quaternion::Euler(0, 0, 360 * Chance()) * Vector3::Up() * (std::sqrt(Chance()) / 2);
}

}  // namespace

template <class Function>
void ParticleSystem::ForEach(bool withChildren, Function function) {
    if (!withChildren) return function(*this);
    // Answering false keeps AnySystem from stopping at the first system.
    AnySystem(*GetGameObject(), [&](ParticleSystem& system) {
        function(system);
        return false;
    });
}

void ParticleSystem::Play(bool withChildren) {
    ForEach(withChildren, [](ParticleSystem& system) {
        const bool wasPaused = std::exchange(system._state.IsPaused, false);
        // A paused system that is still alive just resumes. One that was stopped begins a new
        // round, and its old particles stay.
        if (!system.IsActiveAndEnabled() || system.IsEmitting() || (wasPaused && system.IsAlive(false)))
            return;
        system.Begin();
    });
}

void ParticleSystem::Stop(bool withChildren, ParticleStop what) {
    ForEach(withChildren,
            [](ParticleSystem& system) { system._state.IsEmitting = system._state.IsPaused = false; });
    if (what == ParticleStop::EmittingAndClear) Clear(withChildren);
}

void ParticleSystem::Clear(bool withChildren) {
    ForEach(withChildren, [](ParticleSystem& system) { system._state.Particles.clear(); });
}

void ParticleSystem::Simulate(float seconds, bool withChildren, bool restart) {
    if (restart) Clear(withChildren);
    ForEach(withChildren, [=](ParticleSystem& system) {
        if (restart) system.Begin();
        // Thirty steps a second, at most 600: 2 seconds make 60 steps, 60 seconds make 600 of 0.1
        // each.
        const int steps = std::clamp(SaturatingCast<int>(seconds * 30), 1, 600);
        for (int step = 0; seconds > 0 && step < steps; ++step)
            system.Advance(seconds / static_cast<float>(steps));
        system._state.IsPaused = true;
    });
}

bool ParticleSystem::IsAlive(bool withChildren) const {
    const auto isAlive = [](const ParticleSystem& system) {
        return system.IsEmitting() || system.ParticleCount() > 0;
    };
    return withChildren ? AnySystem(*GetGameObject(), isAlive) : isAlive(*this);
}

void ParticleSystem::OnEnabled() {
    if (Settings.PlaysOnActivation) Play(false);
}

void ParticleSystem::OnAnimate() {
    if (IsPlaying()) Advance(Time::FrameTime() * std::max(Settings.SimulationSpeed, 0.f));
}

void ParticleSystem::AddTriangles(VertexList& mesh, const Projection& camera) const {
    const Matrix toWorld = GetTransform()->LocalToWorld();
    // Particles kept in the world skip the emitter's matrix, as NewParticle has applied it
    // already.
    const Matrix toView = Settings.IsInWorld ? camera.WorldToView() : camera.WorldToView() * toWorld;
    const auto uvs = ShownSprite().UvArea().Corners();
    for (const Particle& particle : _state.Particles) {
        const float age = particle.Age / particle.Lifetime;
        // With an EndSize of 0.4, a particle halfway through its life has 0.7 of its first size.
        const Vector2 size = particle.Size * (Lerp(1.f, Settings.EndSize, age) * toWorld.AxisY.Length());
        const auto offsets = Rect::Around({}, size).Corners();
        const auto turn = Quaternion::AroundAxis(Vector3::Forward(), ToRadians(particle.Spin * particle.Age));
        const Vector3 center = toView.MultiplyPoint(particle.Position);
        const Color tint = particle.Tint * Settings.ColorOverLifetime.Evaluate(age);
        Vertex corners[4];
        // The corners are added after the change to view space, so the quad faces the camera
        // however the emitter is turned.
        for (int i = 0; i < 4; ++i)
            corners[i] = {center + turn * ToVector3(offsets[i]), tint, uvs[i]};
        mesh.AddPolygon(corners);
    }
}

void ParticleSystem::Begin() noexcept {
    _state.IsEmitting = true;
    _state.HasBurst = false;
    _state.Time = _state.Owed = 0;
}

void ParticleSystem::Advance(float seconds) {
    // Exponential, so that drag doesn't depend on the step: two half steps keep the same share of
    // speed as a whole one.
    const float keptSpeed = std::exp(-Settings.Drag * seconds);
    for (Particle& particle : _state.Particles) {
        particle.Age += seconds;
        particle.Velocity = particle.Velocity * keptSpeed + Settings.Gravity * seconds;
        particle.Position += particle.Velocity * seconds;
    }
    // Runs before emitting, so that the dead make room under MaxParticles. The negated test also
    // removes a particle whose age is not a number.
    std::erase_if(_state.Particles,
                  [](const Particle& particle) { return !(particle.Age < particle.Lifetime); });
    if (!_state.IsEmitting) return;

    if (!std::exchange(_state.HasBurst, true)) Emit(static_cast<float>(Settings.Burst));
    // Without looping only the rest of the round counts: at 0.9 of 1 second, a step of 0.25 emits
    // for 0.1.
    Emit(Settings.RateOverTime *
         (Settings.Loops ? seconds : std::min(seconds, Settings.Duration - _state.Time)));
    _state.Time += seconds;
    if (_state.Time < Settings.Duration) return;
    // The overshoot carries into the next round, 1.05 of 1 second becoming 0.05, and that round's
    // burst comes with the next call.
    _state.Time = Repeat(_state.Time, Settings.Duration);
    _state.HasBurst = false;
    _state.IsEmitting = Settings.Loops;
}

void ParticleSystem::Emit(float count) {
    if (!(count > 0)) return;
    const float due = _state.Owed + count;
    // The fraction waits for the next call: at 10 a second and steps of 0.05, every second step
    // emits one. What exceeds MaxParticles is dropped, not owed.
    _state.Owed = due - std::floor(due);
    for (int i = std::min(SaturatingCast<int>(due), Settings.MaxParticles - ParticleCount()); i > 0; --i)
        _state.Particles.push_back(NewParticle());
}

ParticleSystem::Particle ParticleSystem::NewParticle() const {
    const float time = InverseLerp(0, Settings.Duration, _state.Time);
    // A share of 0.25 mirrors about one particle in four along that axis; 0 mirrors none.
    const auto mirror = [](float share) { return share > 0 && Chance() <= share ? -1.f : 1.f; };
    const Vector3 direction =
        Quaternion::Euler(0, 0, GlobalRandom::Range(-1, 1) * Settings.Spread) * Vector3::Up();
    const Vector2 size = Lerp(Settings.StartSize.Min, Settings.StartSize.Max, Chance()).XY();
    const Matrix place = Settings.IsInWorld ? GetTransform()->LocalToWorld() : Matrix{};
    return {.Position = place.MultiplyPoint(Scale(PointWithin(Settings.Shape), Settings.ShapeScale)),
            .Velocity = place.MultiplyVector(direction * Settings.StartSpeed.Evaluate(time, Chance())),
            .Size = Scale(size, {mirror(Flip.X), mirror(Flip.Y)}),
            .Tint = Lerp(Settings.StartColor.Min, Settings.StartColor.Max, Chance()),
            .Spin = Settings.Spin.Evaluate(time, Chance()),
            .Lifetime = std::max(Settings.Lifetime.Evaluate(time, Chance()), 1e-3f)};
}

const Sprite& ParticleSystem::ShownSprite() const {
    // Painted once, on first use, and shared by the systems without a Picture.
    static const std::shared_ptr<const Sprite> dot = PaintSprite("light glow");
    return Picture ? *Picture : *dot;
}

}  // namespace Ostrel
