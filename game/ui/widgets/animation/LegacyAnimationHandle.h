#pragma once

#include <string>

#include "core/events/Event.h"
#include "engine/animation/AnimationClip.h"
#include "engine/objects/Component.h"

namespace Havrel {

/// Lets code wait for a clip and hear its events. The clip calls it: `.Then(&LegacyAnimationHandle::OnEvent,
/// "End")`.
class LegacyAnimationHandle : public Component {
public:
    /// With the event's argument.
    Event<std::string> AnimationEventTriggered;
    bool IsPlaying = false;

    /// Ends in the frame after an event has cleared `IsPlaying`. Each wait takes a new one.
    Routine Initialize();
    void OnEvent(const AnimationEvent& event);

protected:
    virtual void OnAnimationEvent(const AnimationEvent&) { IsPlaying = false; }
    virtual void OnAnimationEnded() {}
};

}  // namespace Havrel
