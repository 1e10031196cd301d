#pragma once

#include <array>

#include "engine/math/AnimationCurve.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Havrel {

/// Shakes its object for a while each time it is enabled.
class WiggleTransformComponent : public Component {
public:
    struct Channel {
        Vector3 Amplitude;
        /// Over the share of the duration that has passed.
        AnimationCurve Intensity{{{0, 1}}};
        /// How many targets it goes to within the duration. With 0 it stays.
        int Frequency = 0;
        /// After each target, not only after the last.
        bool ReturnsToOrigin = false;
    };

    Channel Position;
    /// In degrees.
    Channel Rotation;
    Channel Scale;
    float Duration = 1;
    float Delay = 0;

    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;

private:
    struct WiggleTransformData {
        Vector3 StartValue;
        Vector3 LastValue;
        Vector3 NewValue;
        float CurrentFrequencyTime = 0;
        int CurrentFrequency = 0;

        void Restart(const Channel& channel);
        void Randomize(const Channel& channel, float progress);
        Vector3 Advance(const Channel& channel, float progress, float duration);
    };

    void Place(Vector3 position, Vector3 degrees, Vector3 scale) const;

    WiggleTransformData _positionData;
    WiggleTransformData _rotationData;
    WiggleTransformData _scaleData;
    double _startTime = 0;
    float _delayTime = 0;
};

}  // namespace Havrel
