#pragma once

#include <optional>
#include <string>

#include "engine/animation/PropertyTrack.h"
#include "engine/math/Vector3.h"

namespace Ostrel {

/// The way to one property of one object.
class PropertyChannel {
public:
    /// None when the object has no such property.
    static std::optional<PropertyChannel> Open(GameObject& object, const PropertyTrack& track);

    bool LeadsTo(const GameObject& object, const PropertyTrack& track) const noexcept;
    bool Blends() const noexcept { return _property != AnimatedProperty::Active; }

    // Both do nothing once the object is gone.
    Vector4 Read() const;
    void Write(Vector4 value);

private:
    PropertyChannel(Component& holder, const PropertyTrack& track)
        : _holder(&holder), _property(track.Property), _materialProperty(track.MaterialProperty) {}

    void WriteOffset(Transform& transform, Vector3 offset);

    Ref<Component> _holder;
    AnimatedProperty _property;
    std::string _materialProperty;
    Vector3 _origin;
    Vector3 _offset;
    std::optional<Vector3> _placed;  // where the offset has left the object
};

}  // namespace Ostrel
