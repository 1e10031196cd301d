#pragma once

#include <memory>
#include <string>

#include "engine/animation/AnimationClip.h"
#include "engine/math/Color.h"
#include "engine/timelines/TimelineAsset.h"

namespace Havrel {

// The timelines that puppets and effects play. Each has a soft-complete marker.

/// The tint of a part of a boss that takes no part for a while.
inline constexpr Color Dormant = Color::Hex(0x60607A, 0.6f);

/// A clip on a character.
std::shared_ptr<TimelineAsset> Posing(std::shared_ptr<const AnimationClip> clip);
/// Changes a character's tint for good.
std::shared_ptr<TimelineAsset> Tinting(std::string name, Color from, Color to);
/// Particles on a character, beside whatever the timeline does.
std::shared_ptr<TimelineAsset> WithParticles(std::shared_ptr<TimelineAsset> timeline);
/// Nothing but its marker.
std::shared_ptr<TimelineAsset> Pause(float seconds);

// Of abilities
std::shared_ptr<TimelineAsset> ShotTimeline();
std::shared_ptr<TimelineAsset> BeamTimeline();
std::shared_ptr<TimelineAsset> RicochetTimeline();
std::shared_ptr<TimelineAsset> BlastTimeline();
std::shared_ptr<TimelineAsset> StatusTimeline();

}  // namespace Havrel
