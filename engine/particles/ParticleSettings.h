#pragma once

#include "engine/math/Gradient.h"
#include "engine/math/MinMaxCurve.h"
#include "engine/math/Vector3.h"

namespace Ostrel {

enum class EmitterShape { Box, Disc };

/// Something that each particle draws for itself, between two values.
template <class T>
struct Between {
    T Min;
    T Max = Min;
};

/// How particles come, move and go. Times are in seconds, lengths in the space of the emitter.
struct ParticleSettings {
    /// Of one round of emitting.
    float Duration = 1;
    bool Loops = true;
    bool PlaysOnActivation = true;
    float SimulationSpeed = 1;

    float RateOverTime = 10;
    /// So many at once at the beginning of each round.
    int Burst = 0;
    int MaxParticles = 200;
    EmitterShape Shape = EmitterShape::Disc;
    Vector3 ShapeScale;

    MinMaxCurve Lifetime = 1;
    MinMaxCurve StartSpeed = 1;
    /// Upwards, give or take so many degrees: 180 is all around.
    float Spread = 180;
    Between<Vector3> StartSize{{0.3f, 0.3f, 0.3f}};
    Between<Color> StartColor{Color::White()};

    Vector3 Gravity;
    /// The share of its speed that a particle loses in a moment, by the second.
    float Drag = 0;
    /// In degrees a second.
    MinMaxCurve Spin;
    /// Times its first size.
    float EndSize = 0.4f;
    Gradient ColorOverLifetime{.AlphaKeys = {{0, 0}, {0.1f, 1}, {0.5f, 0.9f}, {1, 0}}};
    /// Particles stay behind when the emitter moves, as those of a trail do.
    bool IsInWorld = false;
};

}  // namespace Ostrel
