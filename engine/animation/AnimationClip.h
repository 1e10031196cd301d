#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/animation/PropertyTrack.h"
#include "engine/objects/DataObject.h"

namespace Ostrel {

/// A moment of a clip at which the game has something to do.
struct AnimationEvent {
    float Time = 0;
    std::string Argument;
    /// Gets the object that plays the clip. Empty for an event that is only for the player's listeners.
    std::function<void(GameObject& player, const AnimationEvent& event)> Call;
};

/// Changes of objects over time, in seconds. `ClipBuilder` writes one.
class AnimationClip final : public DataObject {
public:
    float Length = 0;
    bool Loops = false;
    std::vector<PropertyTrack> Tracks;
    /// In the order of their times, none after the end.
    std::vector<AnimationEvent> Events;
};

}  // namespace Ostrel
