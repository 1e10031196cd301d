#include "engine/animation/PropertyChannel.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace Ostrel {

namespace {

Vector4 Widen(Vector3 value) { return {value.X, value.Y, value.Z}; }
Vector3 Narrow(Vector4 value) { return {value.X, value.Y, value.Z}; }

Vector3 PlaceOf(Transform& transform) {
    const RectTransform* const rect = transform.AsRect();
    if (!rect) return transform.LocalPosition();
    return {rect->AnchoredPosition().X, rect->AnchoredPosition().Y};
}

void Place(Transform& transform, Vector3 place) {
    if (RectTransform* const rect = transform.AsRect()) return rect->SetAnchoredPosition({place.X, place.Y});
    transform.SetLocalPosition(place);
}

Component* HolderOf(GameObject& object, AnimatedProperty property) {
    switch (property) {
        case AnimatedProperty::Alpha:
            if (auto* const group = object.GetComponent<CanvasGroup>()) return group;
            return object.AddComponent<CanvasGroup>();
        case AnimatedProperty::Color:
        case AnimatedProperty::Fill:
        case AnimatedProperty::MaterialValue:
            return nullptr;
        default:
            return object.GetTransform();
    }
}

}  // namespace

std::optional<PropertyChannel> PropertyChannel::Open(GameObject& object, const PropertyTrack& track) {
    Component* const holder = HolderOf(object, track.Property);
    return holder ? std::optional(PropertyChannel(*holder, track)) : std::nullopt;
}

bool PropertyChannel::LeadsTo(const GameObject& object, const PropertyTrack& track) const noexcept {
    return _holder && _holder->GetGameObject() == &object && _property == track.Property &&
           _materialProperty == track.MaterialProperty;
}

Vector4 PropertyChannel::Read() const {
    if (!_holder) return {};
    Transform& transform = *_holder->GetTransform();
    switch (_property) {
        case AnimatedProperty::Active:
            return {_holder->GetGameObject()->IsActiveSelf() ? 1.0f : 0.0f};
        case AnimatedProperty::Position:
            return Widen(PlaceOf(transform));
        case AnimatedProperty::Offset:
            return Widen(_offset);
        case AnimatedProperty::Scale:
            return Widen(transform.LocalScale());
        case AnimatedProperty::Rotation:
            return Widen(transform.LocalRotation().EulerAngles());
        case AnimatedProperty::Alpha:
            return {static_cast<const CanvasGroup&>(*_holder).Alpha};
        default:
            return {};
    }
}

void PropertyChannel::Write(Vector4 value) {
    if (!_holder) return;
    Transform& transform = *_holder->GetTransform();
    switch (_property) {
        case AnimatedProperty::Active:
            if (value != Read()) _holder->GetGameObject()->SetActive(value.X != 0);
            return;
        case AnimatedProperty::Position:
            return Place(transform, Narrow(value));
        case AnimatedProperty::Offset:
            return WriteOffset(transform, Narrow(value));
        case AnimatedProperty::Scale:
            return transform.SetLocalScale(Narrow(value));
        case AnimatedProperty::Rotation:
            return transform.SetLocalRotation(Quaternion::Euler(Narrow(value)));
        case AnimatedProperty::Alpha:
            static_cast<CanvasGroup&>(*_holder).Alpha = Clamp01(value.X);
            return;
        default:
            return;
    }
}

void PropertyChannel::WriteOffset(Transform& transform, Vector3 offset) {
    // Whoever has moved the object meanwhile knew nothing of the offset.
    const Vector3 place = PlaceOf(transform);
    if (place != _placed) _origin = place;
    _offset = offset;
    Place(transform, _origin + offset);
    _placed = PlaceOf(transform);
}

}  // namespace Ostrel
