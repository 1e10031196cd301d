#pragma once

#include "engine/timelines/TimelineTrack.h"
#include "game/ui/widgets/animation/TargetMaterials.h"
#include "models/battle/abilities/StatusEffect.h"

namespace Havrel {

/// A track of effect clips. Its kind tells whoever plays it what to bind to them.
class VfxTrack final : public TimelineTrack {
public:
    enum class Kind { Cast, Impact, AoeImpact, Source, Mood, CharacterParticles, StatusEffect };

    explicit VfxTrack(Kind kind) noexcept : Is(kind) {}

    const Kind Is;
};

/// A track of `MaterialClip`s.
class CharacterMaterialVfxTrack final : public TimelineTrack, public IMaterialTrack {};

}  // namespace Havrel
