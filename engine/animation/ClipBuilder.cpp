/*
 * Gathers tracks and events into one clip. The track methods turn their values into `Vector4` keys
 * and hand them to the `Add` template, which spreads them over time and appends them to the track
 * of the same target and property. Events go through the other `Add`, which keeps them in order of
 * time. Both measure against the clip's length, which the constructor sets once. `Build` copies
 * the clip, so further calls on the builder leave a clip already built as it was.
 */
#include "engine/animation/ClipBuilder.h"

#include <algorithm>
#include <fmt/core.h>

#include "core/errors/TypeName.h"

namespace Ostrel {

namespace {

// Also takes the booleans of `Active`, which arrive here as 1 or 0.
Vector4 OfNumber(float value) { return {value}; }
Vector4 OfVector(Vector3 value) { return {value.X, value.Y, value.Z}; }

}  // namespace

ClipBuilder::ClipBuilder(std::string name, float seconds) {
    _clip.SetName(std::move(name));
    _clip.Length = seconds;
}

template <class T, class Convert>
ClipBuilder& ClipBuilder::Add(PropertyTrack track, Values<T> values, Timing timing, Convert convert) {
    // Checked first because the size minus one would wrap round for an empty list.
    if (values.size() == 0) throw ArgumentException("A track needs a value.", "values");
    // Several calls for one target and property feed one track, so a movement can be written in
    // pieces, each with its own timing and ease.
    const auto same = std::ranges::find_if(_clip.Tracks, [&](const PropertyTrack& other) {
        return other.Target == track.Target && other.Property == track.Property &&
               other.MaterialProperty == track.MaterialProperty;
    });
    auto& keys = (same == _clip.Tracks.end() ? _clip.Tracks.emplace_back(std::move(track)) : *same).Keys;

    const auto last = static_cast<float>(values.size() - 1);
    for (float index = 0; const T& value : values) {
        // The index becomes a share of the way from `From` to `To`. Three values in a clip of 0.5
        // s get the shares 0, 0.5 and 1 and so the times 0, 0.25 and 0.5; with `From` at 0.2, two
        // values lie at 0.2 and 0.5.
        const float time = Lerp(timing.From, timing.To.value_or(_clip.Length), InverseLerp(0, last, index++));
        keys.push_back({time, convert(value), timing.Ease});
    }
    // A later call may cover an earlier part of the clip, hence the sort. It is stable so that
    // keys of equal time stay in the order in which they were added.
    std::ranges::stable_sort(keys, {}, &PropertyTrack::Key::Time);
    return *this;
}

ClipBuilder& ClipBuilder::Named(std::string name) {
    _clip.SetName(std::move(name));
    return *this;
}

ClipBuilder& ClipBuilder::Loop() {
    _clip.Loops = true;
    return *this;
}

ClipBuilder& ClipBuilder::Active(AnimationTarget target, Values<bool> values, Timing timing) {
    // Replaces whatever ease the caller gave, as there is nothing between on and off.
    timing.Ease = Ease::Step;
    return Add({std::move(target), AnimatedProperty::Active, {}, {}}, values, timing, OfNumber);
}

ClipBuilder& ClipBuilder::Position(AnimationTarget target, Values<Vector3> values, Timing timing) {
    return Add({std::move(target), AnimatedProperty::Position, {}, {}}, values, timing, OfVector);
}

ClipBuilder& ClipBuilder::Offset(AnimationTarget target, Values<Vector3> values, Timing timing) {
    return Add({std::move(target), AnimatedProperty::Offset, {}, {}}, values, timing, OfVector);
}

// Writes the same property as `Stretch`, so for one target the keys of both end up in one track.
ClipBuilder& ClipBuilder::Scale(AnimationTarget target, Values<float> values, Timing timing) {
    return Add({std::move(target), AnimatedProperty::Scale, {}, {}}, values, timing, [](float scale) {
        return Vector4{scale, scale, scale};
    });
}

ClipBuilder& ClipBuilder::Stretch(AnimationTarget target, Values<Vector3> scales, Timing timing) {
    return Add({std::move(target), AnimatedProperty::Scale, {}, {}}, scales, timing, OfVector);
}

// Fills only Z of the property that `Rotation` writes whole; keys of both for one target share a
// track.
ClipBuilder& ClipBuilder::Turn(AnimationTarget target, Values<float> values, Timing timing) {
    return Add({std::move(target), AnimatedProperty::Rotation, {}, {}}, values, timing,
               [](float degrees) { return Vector4{.Z = degrees}; });
}

ClipBuilder& ClipBuilder::Rotation(AnimationTarget target, Values<Vector3> degrees, Timing timing) {
    return Add({std::move(target), AnimatedProperty::Rotation, {}, {}}, degrees, timing, OfVector);
}

ClipBuilder& ClipBuilder::Tint(AnimationTarget target, Values<Color> values, Timing timing) {
    return Add({std::move(target), AnimatedProperty::Color, {}, {}}, values, timing, [](Color color) {
        return Vector4{color.R, color.G, color.B, color.A};
    });
}

ClipBuilder& ClipBuilder::Alpha(AnimationTarget target, Values<float> values, Timing timing) {
    return Add({std::move(target), AnimatedProperty::Alpha, {}, {}}, values, timing, OfNumber);
}

ClipBuilder& ClipBuilder::Fill(AnimationTarget target, Values<float> values, Timing timing) {
    return Add({std::move(target), AnimatedProperty::Fill, {}, {}}, values, timing, OfNumber);
}

ClipBuilder& ClipBuilder::MaterialValue(AnimationTarget target, std::string property, Values<float> values,
                                        Timing timing) {
    // The property's name is part of what tells tracks apart, so two properties of one target keep
    // separate tracks.
    return Add({std::move(target), AnimatedProperty::MaterialValue, std::move(property), {}}, values, timing,
               OfNumber);
}

ClipBuilder& ClipBuilder::Add(AnimationEvent event) {
    // Both ends are allowed: `Then` places its event exactly at the length. A clip without length
    // takes events only at 0.
    if (event.Time < 0 || event.Time > _clip.Length) throw ArgumentOutOfRangeException("time");
    // Goes behind events of the same time, so these fire in the order in which they were added.
    // `ClipRun` searches the list by time and walks it by index, and relies on this order.
    const auto place = std::ranges::upper_bound(_clip.Events, event.Time, {}, &AnimationEvent::Time);
    _clip.Events.insert(place, std::move(event));
    return *this;
}

// Reached when the event fires, not when the clip is built, since the receiver is looked up anew
// for each call.
void ClipBuilder::ThrowNoReceiver(const GameObject& player, const std::type_info& receiver) {
    throw InvalidOperationException(fmt::format("An animation event of '{}' finds no {} to call.",
                                                player.Name(), ShortTypeName(receiver)));
}

}  // namespace Ostrel
