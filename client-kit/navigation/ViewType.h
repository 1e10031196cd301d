#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <typeindex>

#include "core/errors/TypeName.h"
#include "engine/objects/GameObject.h"

namespace Brannoc {

class NavigationView;

template <class T>
concept AView = std::derived_from<T, NavigationView> && !std::same_as<T, NavigationView>;

/// The class of a view as a value.
class ViewType {
public:
    template <AView T>
    static ViewType Of() noexcept {
        std::string_view name;
        if constexpr (requires { T::ViewName; }) name = T::ViewName;
        return {typeid(T), name,
                [](const GameObject& object) -> NavigationView* { return object.GetComponent<T>(); }};
    }

    /// Without its namespace, as manifests have it. A class that they call otherwise has a `ViewName`.
    std::string Name() const { return _name.empty() ? ShortTypeName(*_type) : std::string(_name); }
    std::string ToString() const { return TypeName(*_type); }
    std::type_index Index() const noexcept { return *_type; }

    /// The object's view of this class, or none.
    NavigationView* FindOn(const GameObject& object) const { return _find(object); }

    friend bool operator==(const ViewType& left, const ViewType& right) noexcept {
        return *left._type == *right._type;
    }

private:
    using Find = NavigationView* (*)(const GameObject& object);

    ViewType(const std::type_info& type, std::string_view name, Find find) noexcept
        : _type(&type), _name(name), _find(find) {}

    const std::type_info* _type;
    std::string_view _name;
    Find _find;
};

}  // namespace Brannoc

template <>
struct std::hash<Brannoc::ViewType> {
    std::size_t operator()(const Brannoc::ViewType& type) const noexcept { return type.Index().hash_code(); }
};
