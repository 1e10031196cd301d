/*
 * Moves position, rotation and scale through random targets around a resting pose, each on its own
 * channel. OnCreated records that pose, OnEnabled restarts the channels from it, and OnUpdate
 * waits out the delay and then places what each Advance returns. Once the duration has passed, the
 * object is held at rest.
 */
#include "game/ui/widgets/effects/WiggleTransformComponent.h"

#include "engine/loop/Time.h"
#include "engine/math/GlobalRandom.h"
#include "engine/objects/Transform.h"

namespace Havrel {

void WiggleTransformComponent::OnCreated() {
    // Taken once, not at each enabling: an object disabled in the middle of a shake would
    // otherwise take its shaken pose for the resting one.
    _positionData.StartValue = GetTransform()->LocalPosition();
    _rotationData.StartValue = GetTransform()->LocalEulerAngles();
    _scaleData.StartValue = GetTransform()->LocalScale();
}

void WiggleTransformComponent::OnEnabled() {
    _delayTime = Delay;
    _startTime = Time::Now() + Delay;
    _positionData.Restart(Position);
    _rotationData.Restart(Rotation);
    _scaleData.Restart(Scale);
    Place(_positionData.StartValue, _rotationData.StartValue, _scaleData.StartValue);
}

void WiggleTransformComponent::OnUpdate() {
    if (_delayTime > 0) {
        _delayTime -= Time::FrameTime();
        return;
    }
    // Without a duration the progress counts as complete, which avoids the division and keeps the
    // object at rest.
    const float progress = Duration > 0 ? static_cast<float>(Time::Now() - _startTime) / Duration : 1;
    Place(_positionData.Advance(Position, progress, Duration),
          _rotationData.Advance(Rotation, progress, Duration), _scaleData.Advance(Scale, progress, Duration));
}

void WiggleTransformComponent::Place(Vector3 position, Vector3 degrees, Vector3 scale) const {
    GetTransform()->SetLocalPosition(position);
    GetTransform()->SetLocalEulerAngles(degrees);
    GetTransform()->SetLocalScale(scale);
}

void WiggleTransformComponent::WiggleTransformData::Restart(const Channel& channel) {
    NewValue = StartValue;
    CurrentFrequency = 0;
    // Picks the first target, so the count stands at 1 and LastValue at the resting value before
    // the first Advance.
    Randomize(channel, 0);
}

void WiggleTransformComponent::WiggleTransformData::Randomize(const Channel& channel, float progress) {
    const Vector3 chance{GlobalRandom::Range(-1, 1), GlobalRandom::Range(-1, 1), GlobalRandom::Range(-1, 1)};
    CurrentFrequencyTime = 0;
    ++CurrentFrequency;
    LastValue = NewValue;
    // Measured from the resting value, not from the last target, so the offsets don't add up and
    // drift away.
    NewValue = StartValue + Ostrel::Scale(channel.Amplitude, chance) * channel.Intensity.Evaluate(progress);
}

Vector3 WiggleTransformComponent::WiggleTransformData::Advance(const Channel& channel, float progress,
                                                               float duration) {
    if (channel.Frequency <= 0 || progress >= 1) return StartValue;
    // The time for one target: a duration of 1 with a frequency of 4 gives 0.25 seconds each.
    const float frequencyTime = duration / static_cast<float>(channel.Frequency);
    CurrentFrequencyTime += Time::FrameTime();
    if (CurrentFrequencyTime >= frequencyTime) Randomize(channel, progress);

    const float share = CurrentFrequencyTime / frequencyTime;
    // Between targets that don't return, the whole time goes into one move. The last target is
    // left to the lines below, which also have to bring it home.
    if (!channel.ReturnsToOrigin && CurrentFrequency != channel.Frequency)
        return Slerp(LastValue, NewValue, share);
    // The first half of the time goes out and the second comes back: a share of 0.25 is halfway to
    // the target, 0.75 halfway back.
    if (share >= 0.5f) return Slerp(NewValue, StartValue, 2 * share - 1);
    return Slerp(channel.ReturnsToOrigin ? StartValue : LastValue, NewValue, 2 * share);
}

}  // namespace Havrel
