/*
 * Writes the values of clips into the objects of a player and can put the earlier ones back. The
 * first use of a clip binds its tracks to properties, each of which notes its original value when
 * opened; later calls find that binding again. `Hold` comes before a blend, since a share below 1
 * starts from what it has noted.
 */
#include "engine/animation/Pose.h"

#include <algorithm>

namespace Ostrel {

void Pose::Show(const Clip& clip, GameObject& player, float time, float share) {
    if (!clip) return;
    const Binding& binding = Bind(clip, player);
    for (std::size_t i = 0; i < binding.Properties.size(); ++i) {
        if (Property* const property = binding.Properties[i])
            property->Show(binding.Clip->Tracks[i].Evaluate(time), share);
    }
}

// What both clips change is skipped here and left to `Show` for the next clip.
void Pose::Leave(const Clip& left, const Clip& next, GameObject& player, float share) {
    if (!left) return;
    const Binding* const kept = next ? &Bind(next, player) : nullptr;
    for (Property* const property : Bind(left, player).Properties) {
        const bool isKept = kept && std::ranges::find(kept->Properties, property) != kept->Properties.end();
        if (property && !isKept) property->Show(property->Original, share);
    }
}

void Pose::Hold(const Clip& clip, GameObject& player) {
    if (!clip) return;
    for (Property* const property : Bind(clip, player).Properties) {
        if (property) property->Held = property->Channel.Read();
    }
}

void Pose::Restore() {
    for (Property& property : _properties)
        property.Channel.Write(property.Original);
}

// Held 0, value 10 and share 0.25 write 2.5. Active can't be halfway and changes at once.
void Pose::Property::Show(Vector4 value, float share) {
    Channel.Write(share < 1 && Channel.Blends() ? Blend(Held, value, share) : value);
}

const Pose::Binding& Pose::Bind(const Clip& clip, GameObject& player) {
    // The binding holds the clip, so no other clip can come to lie at its address and be mistaken
    // for it.
    if (const auto found = std::ranges::find(_bindings, clip, &Binding::Clip); found != _bindings.end()) {
        return *found;
    }
    Binding binding{clip, {}};
    for (const PropertyTrack& track : clip->Tracks)
        binding.Properties.push_back(Open(track, player));
    return _bindings.emplace_back(std::move(binding));
}

Pose::Property* Pose::Open(const PropertyTrack& track, GameObject& player) {
    GameObject* const object = track.Target.Find(player);
    if (!object) return nullptr;
    // Clips that change the same property share one entry. Otherwise a second clip would take the
    // first one's value for the original.
    for (Property& property : _properties) {
        if (property.Channel.LeadsTo(*object, track)) return &property;
    }
    auto channel = PropertyChannel::Open(*object, track);
    if (!channel) return nullptr;
    const Vector4 original = channel->Read();
    return &_properties.emplace_back(Property{*std::move(channel), original, original});
}

}  // namespace Ostrel
