#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/Component.h"
#include "engine/timelines/TimelineDirector.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The root of a cinematic's asset: a timeline that is seen through a camera of its own.
class CinematicPrefab final : public Component {
public:
    Wired<TimelineDirector> Director;
    Wired<Button> SkipButton;
    Linked<AudioSource> Soundtrack;
    Wired<Camera> CinematicCamera;
};

}  // namespace Havrel
