#pragma once

#include <array>
#include <vector>

#include "data/presentation/HitzoneScaleSettings.h"
#include "engine/math/AnimationCurve.h"
#include "game/features/battle-view/stage/PowerMovesBannerVfx.h"

namespace Havrel {

/// The measures and timings of the stage.
struct StageSettings {
    /// The camera's way to a boss or back; the curves go by the share of the duration.
    struct Flight {
        float Duration = 1;
        AnimationCurve Interpolation{};
        AnimationCurve YOffset{};
    };

    float CurveLength() const noexcept {
        return CameraMovementCurve.Keys().empty() ? 0 : CameraMovementCurve.Keys().back().Time;
    }
    /// In the first phase the curve runs in its own time.
    float MoveSeconds(float curveLength, int rows, bool isInitialPhase) const noexcept {
        return (isInitialPhase ? curveLength : std::abs(CameraMovementTimeInSecond)) *
               static_cast<float>(std::abs(rows));
    }

    HitzoneScaleSettings HitzoneScales;
    float FirstRowOffset = 2;
    float PerRowOffset = 3;
    std::vector<float> RowScalesMultiplier;
    std::vector<float> BgRowScales;
    float MaxParallax = 1;
    float InitialCameraMovementCoefficientSpeed = 1;
    AnimationCurve CameraMovementCurve;
    float CameraMovementTimeInSecond = 1;
    Flight BossIntroIn;
    Flight BossIntroOut;
    float BossIntroFocusPauseDuration = 2;

    /// By the number of casters, from one. The alternatives for each are used in turn.
    std::array<std::vector<PowerMovesBannerVfx::Entrance>, PowerMovesBannerVfx::MostCasters>
        PowerMovesBanners;
};

}  // namespace Havrel
