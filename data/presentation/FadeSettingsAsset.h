#pragma once

#include "engine/math/AnimationCurve.h"
#include "engine/objects/DataObject.h"

namespace Havrel {

/// How something appears and goes again. Durations are in seconds.
class FadeSettingsAsset final : public DataObject {
public:
    AnimationCurve FadeInCurve;
    float FadeInDuration = 0;
    AnimationCurve FadeOutCurve;
    float FadeOutDuration = 0;
};

}  // namespace Havrel
