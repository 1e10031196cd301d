#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/math/Matrix.h"
#include "engine/objects/Component.h"

namespace Ostrel {

class RectTransform;
class Scene;

/// The place of a scene object: in the scene's tree and, relative to its parent, in space. Every scene object
/// has one, for as long as it lives.
class Transform : public Component {
public:
    ~Transform() override;

    /// None for an object at the top of a scene.
    Transform* Parent() const noexcept { return _parent; }
    const std::vector<std::unique_ptr<GameObject>>& Children() const noexcept { return _children; }

    /// Moves the object with all below it under the parent, as its last child; for none to the top of its
    /// scene. It keeps its place in the world, or else its place relative to its parent.
    void SetParent(Transform* parent, bool keepWorldPlacement = true);

    int ChildCount() const noexcept { return static_cast<int>(_children.size()); }
    Transform* Child(int index) const;
    /// Also true for the object itself.
    bool IsChildOf(const Transform* ancestor) const noexcept;

    /// Of two siblings in an interface, the later one is drawn in front. An index out of range is the last.
    int SiblingIndex() const noexcept;
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(-1); }

    /// None unless it is a rectangle.
    virtual RectTransform* AsRect() noexcept { return nullptr; }

    /// The child of that name, or what lies further down at a path of names joined by "/". None if there is
    /// no such object.
    Transform* Find(std::string_view path) const;

    Vector3 LocalPosition() const noexcept { return _localPosition; }
    void SetLocalPosition(Vector3 position) noexcept { _localPosition = position; }
    Quaternion LocalRotation() const noexcept { return _localRotation; }
    void SetLocalRotation(Quaternion rotation) noexcept { _localRotation = rotation; }
    Vector3 LocalScale() const noexcept { return _localScale; }
    void SetLocalScale(Vector3 scale) noexcept { _localScale = scale; }

    Vector3 Position() const noexcept;
    void SetPosition(Vector3 position) noexcept;
    Quaternion Rotation() const noexcept;
    void SetRotation(Quaternion rotation) noexcept;
    /// The scales from here to the top, multiplied axis by axis.
    Vector3 WorldScale() const noexcept;

    /// In degrees, as `Quaternion::Euler` takes them.
    Vector3 EulerAngles() const noexcept { return Rotation().EulerAngles(); }
    void SetEulerAngles(Vector3 degrees) noexcept { SetRotation(Quaternion::Euler(degrees)); }
    Vector3 LocalEulerAngles() const noexcept { return LocalRotation().EulerAngles(); }
    void SetLocalEulerAngles(Vector3 degrees) noexcept { SetLocalRotation(Quaternion::Euler(degrees)); }

    /// Its own axes in the world.
    Vector3 Right() const noexcept { return Rotation() * Vector3::Right(); }
    Vector3 Up() const noexcept { return Rotation() * Vector3::Up(); }
    Vector3 Forward() const noexcept { return Rotation() * Vector3::Forward(); }
    /// Turns its forward axis to a point of the world.
    void LookAt(Vector3 point, Vector3 up = Vector3::Up()) noexcept;

    /// From its own space to the world, and back.
    Vector3 TransformPoint(Vector3 point) const noexcept;
    Vector3 InverseTransformPoint(Vector3 point) const noexcept;
    /// The same for many points.
    Matrix LocalToWorld() const noexcept;
    Matrix LocalToParent() const noexcept {
        return Matrix::Place(LocalPosition(), _localRotation, _localScale);
    }

protected:
    Transform() noexcept;
    /// Takes the place relative to the parent, but neither parent nor children.
    Transform(const Transform& original) noexcept;

private:
    friend class Cloning;
    friend class GameObject;
    friend class Lifecycle;

    virtual std::unique_ptr<Transform> Clone() const;
    /// Lets a place that depends on the parent follow a new one.
    virtual void FollowParent() {}
    void TellParentChanged() const;

    std::vector<std::unique_ptr<GameObject>>& Siblings() const noexcept;
    Scene& SceneAbove() const noexcept;
    std::unique_ptr<GameObject> Detach();
    void Attach(std::unique_ptr<GameObject> object, Transform* parent, Scene* scene);

    Transform* _parent = nullptr;
    std::vector<std::unique_ptr<GameObject>> _children;
    Vector3 _localPosition;
    Quaternion _localRotation;
    Vector3 _localScale = Vector3::One();
};

}  // namespace Ostrel
