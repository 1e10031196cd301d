#pragma once

#include <memory>

#include "core/life/Ref.h"
#include "data/presentation/timelines/BattleShakeable.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineDirector.h"

// What the game does along the timelines of its effects and cinematics.

namespace Havrel {

class ShakeSettingsAsset;

/// Shakes a part of the battle's stage, which depends on the side that the effect is aimed at.
class CamShakeMarker final : public TimelineMarker {
public:
    std::shared_ptr<const ShakeSettingsAsset> ShakeSettings;
    BattleShakeable PlayerShakeFlags = BattleShakeable::None;
    BattleShakeable EnemyShakeFlags = BattleShakeable::None;
};

/// Stops a director that has shown what matters.
class SkipToEndMarker final : public TimelineMarker {
public:
    explicit SkipToEndMarker(Ref<TimelineDirector> director) : Director(std::move(director)) {}

    const Ref<TimelineDirector> Director;
};

/// From here on, whoever waits for the timeline may go on.
class SoftCompleteMarker final : public TimelineMarker {};

}  // namespace Havrel
