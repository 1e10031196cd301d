#pragma once

#include <concepts>
#include <cstdint>
#include <memory>

#include "engine/objects/Component.h"

namespace Ostrel {

enum class Callback : std::uint8_t { FixedUpdate, Update, LateUpdate, Focus, Pause, Quit, Start, Animate };
inline constexpr std::size_t CallbackCount = 8;

/// What the engine has to know of a component's class.
struct ComponentType {
    /// One bit for each callback that the class overrides: the others are never called.
    std::uint8_t Callbacks;

    /// None when the class can't be copied.
    std::unique_ptr<Component> (*Clone)(const Component& original);

    constexpr bool Has(Callback callback) const noexcept {
        return (Callbacks >> static_cast<int>(callback) & 1) != 0;
    }
};

namespace Detail {

// Take functions as `Component` itself has them. A class's own override is a member of that class and doesn't
// convert, nor can it be named here if it is private.
void Inherited(void (Component::*)());
void Inherited(void (Component::*)(bool));

template <class T>
concept InheritsFixedUpdate = requires {
    Inherited(&T::OnFixedUpdate);
};
template <class T>
concept InheritsUpdate = requires {
    Inherited(&T::OnUpdate);
};
template <class T>
concept InheritsLateUpdate = requires {
    Inherited(&T::OnLateUpdate);
};
template <class T>
concept InheritsFocus = requires {
    Inherited(&T::OnApplicationFocus);
};
template <class T>
concept InheritsPause = requires {
    Inherited(&T::OnApplicationPause);
};
template <class T>
concept InheritsQuit = requires {
    Inherited(&T::OnApplicationQuit);
};
template <class T>
concept InheritsStart = requires {
    Inherited(&T::OnStarted);
};
template <class T>
concept InheritsAnimate = requires {
    Inherited(&T::OnAnimate);
};

template <class T>
constexpr std::uint8_t OverriddenCallbacks() {
    // In the order of `Callback`.
    const bool inherited[CallbackCount] = {InheritsFixedUpdate<T>, InheritsUpdate<T>, InheritsLateUpdate<T>,
                                           InheritsFocus<T>,       InheritsPause<T>,  InheritsQuit<T>,
                                           InheritsStart<T>,       InheritsAnimate<T>};
    std::uint8_t callbacks = 0;
    for (std::size_t i = 0; i < CallbackCount; ++i)
        callbacks |= static_cast<std::uint8_t>(!inherited[i] << i);
    return callbacks;
}

template <class T>
std::unique_ptr<Component> CloneComponent(const Component& original) {
    return std::make_unique<T>(static_cast<const T&>(original));
}

template <class T>
constexpr ComponentType MakeComponentType() {
    if constexpr (std::copy_constructible<T>) {
        return {OverriddenCallbacks<T>(), &CloneComponent<T>};
    } else {
        return {OverriddenCallbacks<T>(), nullptr};
    }
}

}  // namespace Detail

template <std::derived_from<Component> T>
inline constexpr ComponentType ComponentTypeOf = Detail::MakeComponentType<T>();

}  // namespace Ostrel
