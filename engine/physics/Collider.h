#pragma once

#include <optional>

#include "engine/math/Bounds.h"
#include "engine/objects/Component.h"

namespace Ostrel {

/// A body that rays can hit while it is enabled. It is always where its object is; nothing collides or falls.
class Collider : public Component {
public:
    /// In its object's space.
    Vector3 Center;

    /// How far along the ray it is entered. A ray that begins within it doesn't hit it.
    std::optional<float> Raycast(const Ray& ray) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    /// Around the origin, and in lengths of the ray's direction.
    virtual std::optional<float> Enter(const Ray& ray) const = 0;
};

/// May be flat, to stand for a floor.
class BoxCollider final : public Collider {
public:
    Vector3 Size = Vector3::One();

private:
    std::optional<float> Enter(const Ray& ray) const override { return Bounds{{}, Size}.Raycast(ray); }
};

class SphereCollider final : public Collider {
public:
    float Radius = 0.5f;

private:
    std::optional<float> Enter(const Ray& ray) const override;
};

}  // namespace Ostrel
