#include "engine/objects/Transform.h"

#include <algorithm>
#include <utility>

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {

namespace {

/// Undoes a scaling. What was flattened to nothing stays there.
Vector3 Unscale(Vector3 vector, Vector3 scale) noexcept {
    const auto divide = [](float value, float divisor) { return divisor == 0 ? 0 : value / divisor; };
    return {divide(vector.X, scale.X), divide(vector.Y, scale.Y), divide(vector.Z, scale.Z)};
}

}  // namespace

Transform::~Transform() = default;

void Transform::SetParent(Transform* parent, bool keepWorldPlacement) {
    if (parent && parent->IsEnding()) parent = nullptr;
    if (parent == _parent || IsEnding()) return;
    for (const Transform* above = parent; above; above = above->_parent) {
        if (above == this) throw InvalidOperationException("An object can't hang below itself.");
    }

    const Vector3 position = Position();
    const Quaternion rotation = Rotation();
    const Vector3 scale = WorldScale();
    Scene& scene = SceneAbove();
    Attach(Detach(), parent, &scene);
    if (keepWorldPlacement) {
        SetPosition(position);
        SetRotation(rotation);
        _localScale = parent ? Unscale(scale, parent->WorldScale()) : scale;
    }
    Engine::Current().Objects.UpdateActivation(*GetGameObject());
}

Transform* Transform::Find(std::string_view path) const {
    const auto end = path.find('/');
    const std::string_view name = path.substr(0, end);
    const auto found =
        std::ranges::find_if(_children, [name](const auto& child) { return child->Name() == name; });
    if (found == _children.end()) return nullptr;
    Transform* const child = (*found)->GetTransform();
    return end == std::string_view::npos ? child : child->Find(path.substr(end + 1));
}

Vector3 Transform::Position() const noexcept {
    Vector3 position = _localPosition;
    for (const Transform* above = _parent; above; above = above->_parent)
        position = above->_localPosition + above->_localRotation * Scale(position, above->_localScale);
    return position;
}

void Transform::SetPosition(Vector3 position) noexcept {
    _localPosition = _parent ? _parent->FromWorld(position) : position;
}

Quaternion Transform::Rotation() const noexcept {
    return _parent ? _parent->Rotation() * _localRotation : _localRotation;
}

void Transform::SetRotation(Quaternion rotation) noexcept {
    _localRotation = _parent ? _parent->Rotation().Inverse() * rotation : rotation;
}

Vector3 Transform::FromWorld(Vector3 position) const noexcept {
    if (_parent) position = _parent->FromWorld(position);
    return Unscale(_localRotation.Inverse() * (position - _localPosition), _localScale);
}

Vector3 Transform::WorldScale() const noexcept {
    return _parent ? Scale(_parent->WorldScale(), _localScale) : _localScale;
}

Scene& Transform::SceneAbove() const noexcept {
    return _parent ? _parent->SceneAbove() : *GetGameObject()->_scene;
}

std::unique_ptr<GameObject> Transform::Detach() {
    auto& siblings = _parent ? _parent->_children : GetGameObject()->_scene->_objects;
    const auto own = std::ranges::find(siblings, GetGameObject(), &std::unique_ptr<GameObject>::get);
    auto object = std::move(*own);
    siblings.erase(own);
    return object;
}

void Transform::Attach(std::unique_ptr<GameObject> object, Transform* parent, Scene* scene) {
    _parent = parent;
    object->_scene = parent ? nullptr : scene;
    (parent ? parent->_children : scene->_objects).push_back(std::move(object));
}

}  // namespace Ostrel
