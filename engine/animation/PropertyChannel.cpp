/*
 * Reads and writes one animated property of an object as a Vector4, whatever component it lives
 * in. Opening picks that component, and the casts in reading and writing rely on the choice.
 * Single numbers travel in X. An offset also needs memory between writes, to tell its own moves
 * from those of others.
 */
#include "engine/animation/PropertyChannel.h"

#include "engine/graphics/Image.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/SpriteRenderer.h"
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

/// Of a graphic or a sprite renderer.
Color ColorOf(const Component& holder) {
    const auto* const graphic = dynamic_cast<const Graphic*>(&holder);
    // Without a graphic the holder must be a sprite renderer: `HolderOf` picks no other for a
    // color, and for alpha a canvas group is dealt with before this is called.
    return graphic ? graphic->GetColor() : static_cast<const SpriteRenderer&>(holder).GetColor();
}

void SetColor(Component& holder, Color color) {
    if (auto* const graphic = dynamic_cast<Graphic*>(&holder)) return graphic->SetColor(color);
    static_cast<SpriteRenderer&>(holder).SetColor(color);
}

/// Of a graphic or a renderer: one that nothing else is drawn with.
Material& OwnMaterialOf(Component& holder) {
    auto* const graphic = dynamic_cast<Graphic*>(&holder);
    if (!graphic) return *static_cast<Renderer&>(holder).GetMaterial();
    // A count of 0 means no material, and one above 1 that others hold it too. Either way the
    // graphic gets its own, so that a written value doesn't show elsewhere. Reading comes through
    // here as well and can already replace the material.
    if (const auto& shared = graphic->GetMaterial(); shared.use_count() != 1) {
        graphic->SetMaterial(shared ? std::make_shared<Material>(*shared) : std::make_shared<Material>());
    }
    return *graphic->GetMaterial();
}

template <class First, class Second>
Component* Either(const GameObject& object) {
    Component* const first = object.GetComponent<First>();
    return first ? first : object.GetComponent<Second>();
}

Component* HolderOf(GameObject& object, AnimatedProperty property) {
    switch (property) {
        case AnimatedProperty::Alpha:
            if (Component* const holder = Either<CanvasGroup, SpriteRenderer>(object)) return holder;
            // With neither at hand the object gets a canvas group, so a graphic fades through the
            // group and not through its color.
            return object.AddComponent<CanvasGroup>();
        case AnimatedProperty::Color:
            return Either<Graphic, SpriteRenderer>(object);
        case AnimatedProperty::Fill:
            return object.GetComponent<Image>();
        case AnimatedProperty::MaterialValue:
            return Either<Graphic, Renderer>(object);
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
    // The material property must match too, as one material can have several values. A channel
    // whose holder is gone matches nothing, so `Pose` opens a new one.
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
            // The offset itself and not the place, so that writing back the original removes the
            // offset but keeps what layout has done.
            return Widen(_offset);
        case AnimatedProperty::Scale:
            return Widen(transform.LocalScale());
        case AnimatedProperty::Rotation:
            return Widen(transform.LocalRotation().EulerAngles());
        case AnimatedProperty::Alpha:
            if (const auto* const group = dynamic_cast<const CanvasGroup*>(_holder.Get()))
                return {group->Alpha};
            return {ColorOf(*_holder).A};
        case AnimatedProperty::Color: {
            const Color color = ColorOf(*_holder);
            return {color.R, color.G, color.B, color.A};
        }
        case AnimatedProperty::Fill:
            return {static_cast<const Image&>(*_holder).FillAmount()};
        case AnimatedProperty::MaterialValue:
            return {OwnMaterialOf(*_holder).GetFloat(_materialProperty)};
    }
    return {};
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
            // Degrees stay plain numbers until here: halfway from 0 to 360 is 180, so two keys can
            // describe a full turn.
            return transform.SetLocalRotation(Quaternion::Euler(Narrow(value)));
        case AnimatedProperty::Alpha:
            if (auto* const group = dynamic_cast<CanvasGroup*>(_holder.Get())) {
                // An ease can overshoot: OutBack from 0 to 1 gives 1.0875 at half the time, which
                // becomes 1 here.
                group->Alpha = Clamp01(value.X);
                return;
            }
            return SetColor(*_holder, ColorOf(*_holder).WithAlpha(Clamp01(value.X)));
        case AnimatedProperty::Color:
            return SetColor(*_holder, {value.X, value.Y, value.Z, value.W});
        case AnimatedProperty::Fill:
            return static_cast<Image&>(*_holder).SetFillAmount(value.X);
        case AnimatedProperty::MaterialValue:
            return OwnMaterialOf(*_holder).SetFloat(_materialProperty, value.X);
    }
}

// With the object at 10, an offset of 5 puts it at 15. An offset of 2 then finds it still at 15,
// keeps the origin 10 and gives 12. If layout moves it to 40, that becomes the origin and the
// offset of 2 gives 42. The first write has nothing to compare with and takes the present place as
// origin.
void PropertyChannel::WriteOffset(Transform& transform, Vector3 offset) {
    // Whoever has moved the object meanwhile knew nothing of the offset.
    const Vector3 place = PlaceOf(transform);
    if (place != _placed) _origin = place;
    _offset = offset;
    Place(transform, _origin + offset);
    // Read back rather than computed: a rect drops Z, so with an offset in Z the sum would never
    // equal the place, and each write would add the offset anew.
    _placed = PlaceOf(transform);
}

}  // namespace Ostrel
