#pragma once

#include <utility>

#include "engine/math/AnimationCurve.h"
#include "engine/math/Scalar.h"

namespace Ostrel {

enum class MinMaxCurveMode { Constant, Curve, TwoCurves, TwoConstants };

/// A number that may change over time, and may lie anywhere between a lower and an upper value.
struct MinMaxCurve {
    MinMaxCurve(float constant = 0) noexcept : ConstantMin(constant), ConstantMax(constant) {}
    MinMaxCurve(float min, float max) noexcept
        : Mode(MinMaxCurveMode::TwoConstants), ConstantMin(min), ConstantMax(max) {}
    MinMaxCurve(float multiplier, AnimationCurve curve)
        : Mode(MinMaxCurveMode::Curve), Multiplier(multiplier), CurveMax(std::move(curve)) {}
    MinMaxCurve(float multiplier, AnimationCurve min, AnimationCurve max)
        : Mode(MinMaxCurveMode::TwoCurves),
          Multiplier(multiplier),
          CurveMin(std::move(min)),
          CurveMax(std::move(max)) {}

    /// The share says where between the lower and the upper value, if there are two.
    float Evaluate(float time, float share = 1) const noexcept {
        switch (Mode) {
            case MinMaxCurveMode::Constant:
                return ConstantMax;
            case MinMaxCurveMode::TwoConstants:
                return Lerp(ConstantMin, ConstantMax, share);
            case MinMaxCurveMode::Curve:
                return Multiplier * CurveMax.Evaluate(time);
            case MinMaxCurveMode::TwoCurves:
                return Multiplier * Lerp(CurveMin.Evaluate(time), CurveMax.Evaluate(time), share);
        }
        return 0;
    }

    // With only one constant or curve, it is the upper one.
    MinMaxCurveMode Mode = MinMaxCurveMode::Constant;
    float ConstantMin = 0;
    float ConstantMax = 0;
    float Multiplier = 1;
    AnimationCurve CurveMin;
    AnimationCurve CurveMax;
};

}  // namespace Ostrel
