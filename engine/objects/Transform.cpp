/*
 * Holds an object's place relative to its parent and works out world values by walking up the
 * parents on each call; nothing is cached, so moving a parent moves what hangs below it. An object
 * is owned by one list, its parent's children or the scene's top objects, and only a top object
 * knows its scene. SetParent moves it between lists with Detach and Attach, updates its activity
 * and then tells the components concerned.
 */
#include "engine/objects/Transform.h"

#include <algorithm>
#include <utility>

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {

Transform::Transform() noexcept = default;

Transform::Transform(const Transform& original) noexcept
    : Component(original),
      _localPosition(original._localPosition),
      _localRotation(original._localRotation),
      _localScale(original._localScale) {}

Transform::~Transform() = default;

std::unique_ptr<Transform> Transform::Clone() const {
    return std::unique_ptr<Transform>(new Transform(*this));
}

void Transform::SetParent(Transform* parent, bool keepWorldPlacement) {
    // An ending parent counts as none: the object goes to the top of its scene instead of being
    // destroyed along with it.
    if (parent && parent->IsEnding()) parent = nullptr;
    if (parent == _parent || IsEnding()) return;
    if (parent && parent->IsChildOf(this))
        throw InvalidOperationException("An object can't hang below itself.");

    // Read before the move, as all of these, the scene included, are found through the old parent.
    const Vector3 position = Position();
    const Quaternion rotation = Rotation();
    const Vector3 scale = WorldScale();
    Scene& scene = SceneAbove();
    const Transform* const former = _parent;
    // Detach still needs the old parent to find the owning list; Attach then sets the new one.
    Attach(Detach(), parent, &scene);
    FollowParent();
    if (keepWorldPlacement) {
        // These convert to the new parent's space. A world scale of 2 under a parent of scale 4
        // becomes a local 0.5.
        SetPosition(position);
        SetRotation(rotation);
        _localScale = parent ? Unscale(scale, parent->WorldScale()) : scale;
    }
    Engine::Current().Objects.UpdateActivation(*GetGameObject());
    if (former) former->GetGameObject()->TellComponents(&Component::OnChildrenChanged);
    if (parent) parent->GetGameObject()->TellComponents(&Component::OnChildrenChanged);
    TellParentChanged();
}

void Transform::TellParentChanged() const {
    if (!IsActive()) return;
    GetGameObject()->TellComponents(&Component::OnParentChanged);
    // By index, with the count read anew each time, as a callback may change the children.
    for (int i = 0; i < ChildCount(); ++i)
        Child(i)->TellParentChanged();
}

Transform* Transform::Child(int index) const {
    if (index < 0 || index >= ChildCount()) throw IndexOutOfRangeException();
    return _children[static_cast<std::size_t>(index)]->GetTransform();
}

bool Transform::IsChildOf(const Transform* ancestor) const noexcept {
    return this == ancestor || (_parent && _parent->IsChildOf(ancestor));
}

int Transform::SiblingIndex() const noexcept {
    const auto& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, GetGameObject(), &std::unique_ptr<GameObject>::get) -
                            siblings.begin());
}

void Transform::SetSiblingIndex(int index) {
    if (IsEnding()) return;
    auto& siblings = Siblings();
    const auto from = siblings.begin() + SiblingIndex();
    const auto to =
        index < 0 || index >= std::ssize(siblings) ? siblings.end() - 1 : siblings.begin() + index;
    if (from == to) return;
    // The siblings in between shift by one and keep their order. In A, B, C, D, moving B to 3
    // gives A, C, D, B, and moving D to 1 gives A, D, B, C.
    if (from < to) {
        std::rotate(from, from + 1, to + 1);
    } else {
        std::rotate(to, from, from + 1);
    }
    if (_parent) _parent->GetGameObject()->TellComponents(&Component::OnChildrenChanged);
}

Transform* Transform::Find(std::string_view path) const {
    const auto end = path.find('/');
    const std::string_view name = path.substr(0, end);
    const auto found =
        std::ranges::find_if(_children, [name](const auto& child) { return child->Name() == name; });
    if (found == _children.end()) return nullptr;
    Transform* const child = (*found)->GetTransform();
    // For "a/b" the child a looks for b. Only the first child of a name is searched, even if a
    // later namesake holds the rest.
    return end == std::string_view::npos ? child : child->Find(path.substr(end + 1));
}

Vector3 Transform::Position() const noexcept {
    return _parent ? _parent->TransformPoint(LocalPosition()) : LocalPosition();
}

void Transform::SetPosition(Vector3 position) noexcept {
    _localPosition = _parent ? _parent->InverseTransformPoint(position) : position;
}

Quaternion Transform::Rotation() const noexcept {
    return _parent ? _parent->Rotation() * _localRotation : _localRotation;
}

void Transform::SetRotation(Quaternion rotation) noexcept {
    // Takes away the parent's turn on the left, where Rotation puts it.
    _localRotation = _parent ? _parent->Rotation().Inverse() * rotation : rotation;
}

void Transform::LookAt(Vector3 point, Vector3 up) noexcept {
    SetRotation(Quaternion::LookRotation(point - Position(), up));
}

Vector3 Transform::TransformPoint(Vector3 point) const noexcept {
    // Scales, turns, then moves: with scale 2 and position 5, unturned, 1 becomes 7.
    // InverseTransformPoint goes backwards, 7 - 5 = 2 and 2 / 2 = 1, after the parents have undone
    // their share.
    point = LocalPosition() + _localRotation * Scale(point, _localScale);
    return _parent ? _parent->TransformPoint(point) : point;
}

Vector3 Transform::InverseTransformPoint(Vector3 point) const noexcept {
    if (_parent) point = _parent->InverseTransformPoint(point);
    return Unscale(_localRotation.Inverse() * (point - LocalPosition()), _localScale);
}

Matrix Transform::LocalToWorld() const noexcept {
    return _parent ? _parent->LocalToWorld() * LocalToParent() : LocalToParent();
}

Vector3 Transform::WorldScale() const noexcept {
    return _parent ? Scale(_parent->WorldScale(), _localScale) : _localScale;
}

Scene& Transform::SceneAbove() const noexcept {
    return _parent ? _parent->SceneAbove() : *GetGameObject()->_scene;
}

std::vector<std::unique_ptr<GameObject>>& Transform::Siblings() const noexcept {
    return _parent ? _parent->_children : GetGameObject()->_scene->_objects;
}

std::unique_ptr<GameObject> Transform::Detach() {
    auto& siblings = Siblings();
    const auto own = std::ranges::find(siblings, GetGameObject(), &std::unique_ptr<GameObject>::get);
    // From here on the returned pointer owns the object, which dies unless it is stored. The old
    // parent link stays until Attach.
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
