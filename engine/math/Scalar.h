#pragma once

#include <algorithm>
#include <numbers>

#include "core/Namespaces.h"

namespace Ostrel {

inline constexpr float Pi = std::numbers::pi_v<float>;

constexpr float ToRadians(float degrees) noexcept { return degrees * (Pi / 180); }
constexpr float ToDegrees(float radians) noexcept { return radians * (180 / Pi); }

constexpr float Clamp01(float value) noexcept { return std::clamp(value, 0.f, 1.f); }

/// Goes on beyond the ends, which `Lerp` doesn't. For numbers, vectors and colours.
template <class T>
constexpr T LerpUnclamped(T from, T to, float share) noexcept {
    return from * (1 - share) + to * share;  // in this form both ends are met exactly
}

constexpr float Lerp(float from, float to, float share) noexcept {
    return LerpUnclamped(from, to, Clamp01(share));
}

/// How far the value has come from one end to the other, from 0 to 1. It is 0 when the ends are the same.
constexpr float InverseLerp(float from, float to, float value) noexcept {
    return from == to ? 0 : Clamp01((value - from) / (to - from));
}

/// Like `Lerp`, but starts and arrives gently.
constexpr float SmoothStep(float from, float to, float share) noexcept {
    share = Clamp01(share);
    return LerpUnclamped(from, to, share * share * (3 - 2 * share));
}

constexpr float MoveTowards(float current, float target, float maxStep) noexcept {
    return current < target ? std::min(current + maxStep, target) : std::max(current - maxStep, target);
}

/// What is left of the value above the last whole multiple of the length; never negative.
float Repeat(float value, float length) noexcept;

/// Whether two numbers differ by no more than rounding explains.
bool Approximately(float a, float b) noexcept;

/// One step of a spring that reaches the target in about that time and never overshoots it. The caller keeps
/// the velocity from step to step.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float seconds) noexcept;

}  // namespace Ostrel
