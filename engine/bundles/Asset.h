#pragma once

#include <concepts>
#include <memory>
#include <type_traits>

#include "engine/objects/DataObject.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {

class Asset;

/// How an asset of that class is held: data is shared and constant, a template belongs to its bundle, and an
/// `Object` may be either.
template <class T>
using AssetPtr = std::conditional_t<std::derived_from<T, DataObject>, std::shared_ptr<const T>,
                                    std::conditional_t<std::same_as<T, Object>, Asset, Ref<T>>>;

/// Something that a bundle has made, of any class; or nothing.
class Asset {
public:
    Asset() noexcept = default;
    Asset(std::nullptr_t) noexcept {}
    template <std::derived_from<DataObject> T>
    Asset(std::shared_ptr<T> data) noexcept : _data(std::move(data)) {}
    Asset(GameObject* templateObject) : _template(templateObject) {}
    Asset(const Component* ofTemplate) : _template(ofTemplate ? ofTemplate->GetGameObject() : nullptr) {}
    template <class T>
    Asset(const Ref<T>& templateOrItsComponent) : Asset(templateOrItsComponent.Get()) {}

    /// None for nothing, and for what has been destroyed.
    const Object* Get() const noexcept {
        if (_data) return _data->IsDestroyed() ? nullptr : _data.get();
        return _template.Get();
    }
    explicit operator bool() const noexcept { return Get() != nullptr; }

    /// Empty when it is no T. A template may be asked for as any of its components.
    template <class T>
    AssetPtr<T> As() const {
        if (!*this) return nullptr;
        if constexpr (std::derived_from<T, DataObject>) {
            return std::dynamic_pointer_cast<const T>(_data);
        } else if constexpr (std::same_as<T, Object>) {
            return *this;
        } else if constexpr (std::same_as<T, GameObject>) {
            return _template;
        } else {
            return _template ? _template->GetComponent<T>() : nullptr;
        }
    }

    friend bool operator==(const Asset& left, const Asset& right) noexcept {
        return left.Get() == right.Get();
    }

private:
    friend class AssetBundle;
    friend class WeakAsset;

    std::shared_ptr<const DataObject> _data;
    Ref<GameObject> _template;
};

/// Knows an asset without keeping it.
class WeakAsset {
public:
    WeakAsset() noexcept = default;
    WeakAsset(const Asset& asset) noexcept : _data(asset._data), _template(asset._template) {}

    /// Nothing once the asset has been freed or destroyed.
    Asset Lock() const { return _template ? Asset(_template) : Asset(_data.lock()); }

private:
    std::weak_ptr<const DataObject> _data;
    Ref<GameObject> _template;
};

}  // namespace Ostrel
