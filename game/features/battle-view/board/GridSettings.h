#pragma once

#include <vector>

#include "battle/playback/payloads/GridDelays.h"
#include "data/presentation/RandomFloat.h"
#include "engine/math/AnimationCurve.h"
#include "game/features/battle-view/board/TileSet.h"

namespace Havrel {

/// How fast the board moves. Distances are in cells, times in seconds.
struct GridSettings {
    Havrel::TileSet TileSet;
    /// What playback needs to time a cascade.
    GridDelays Delays;

    float BoardSpawnOffset = 1;
    float BoardSpawnSpeed = 16;
    std::vector<float> ColumnDelay;
    float InvalidSwapSpeed = 7;
    float SwapSpeed = 8;
    /// Without keys it counts as no curve.
    AnimationCurve SwapSpeedInterpolation;
    // How long an activation goes on once its beams are under way
    RandomFloat HorizontalGemInitialDelay;
    RandomFloat VerticalGemInitialDelay;
    RandomFloat CrossGemInitialDelay;
    float CollapseSpeed = 13;
    float SpawnOffset = 1;
    float SpawnSpeed = 15;
    AnimationCurve GemStopBounce;
    float SecondsBeforeHint = 2.5f;
};

}  // namespace Havrel
