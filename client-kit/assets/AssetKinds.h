#pragma once

#include <concepts>
#include <type_traits>

#include "engine/objects/DataObject.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {
class AnimationClip;
class AnimatorController;
class Material;
class Sprite;
class SpriteAtlas;
class TimelineAsset;
}  // namespace Ostrel

namespace Havrel {
struct AnimationClipDataRef;
struct AssetDataReference;
struct GameObjectDataRef;
struct MaterialDataRef;
struct MeshDataRef;
struct RuntimeAnimatorControllerDataRef;
struct ScriptableObjectDataRef;
struct SpriteAtlasDataRef;
struct SpriteDataRef;
struct TimelineAssetDataRef;
}  // namespace Havrel

namespace Brannoc {

namespace Kinds {
// Only their types count.
AnimationClip* Of(const Havrel::AnimationClipDataRef*);
Object* Of(const Havrel::AssetDataReference*);
GameObject* Of(const Havrel::GameObjectDataRef*);
Material* Of(const Havrel::MaterialDataRef*);
DataObject* Of(const Havrel::MeshDataRef*);
AnimatorController* Of(const Havrel::RuntimeAnimatorControllerDataRef*);
DataObject* Of(const Havrel::ScriptableObjectDataRef*);
SpriteAtlas* Of(const Havrel::SpriteAtlasDataRef*);
Sprite* Of(const Havrel::SpriteDataRef*);
TimelineAsset* Of(const Havrel::TimelineAssetDataRef*);
}  // namespace Kinds

/// The class of the assets that a design record's reference of that class names.
template <class DataRef>
using AssetKindOf = std::remove_pointer_t<decltype(Kinds::Of(std::declval<DataRef*>()))>;

/// Whether such a reference can name a T. A template counts as each of its components.
template <class DataRef, class T>
concept MayName = std::derived_from<T, AssetKindOf<DataRef>> || std::same_as<T, Object> ||
    (std::same_as<AssetKindOf<DataRef>, GameObject>&& std::derived_from<T, Component>);

}  // namespace Brannoc
