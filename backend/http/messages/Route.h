#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace OvrinNet {

/// Where a request goes: to which service, through which request manager, under which path. A route is known
/// by its address, so two that read alike are still two.
class Route {
public:
    using Text = std::optional<std::string_view>;

    /// What isn't given is the parent's.
    constexpr explicit Route(const Route* parent = nullptr, Text path = {}, Text key = {}) noexcept
        : _parent(parent), _path(path), _key(key) {}
    Route(const Route&) = delete;
    Route& operator=(const Route&) = delete;

    const Route* Parent() const noexcept { return _parent; }
    Text Path() const noexcept { return _path || !_parent ? _path : _parent->Path(); }
    /// The name under which the status service disables it.
    Text Key() const noexcept { return _key || !_parent ? _key : _parent->Key(); }
    /// Its part of an address.
    std::optional<std::string> FullPath() const;

private:
    const Route* const _parent;
    const Text _path;
    const Text _key;
};

/// The roots of the backends' routes.
namespace FrameworkRoutes {

inline constexpr Route Tirro1;
inline constexpr Route Tirro2(nullptr, "public/gateway/command");
inline constexpr Route Vidavi(nullptr, "api");
inline constexpr Route VidaviHybrid(&Vidavi);
inline constexpr Route VidaviAuth(nullptr, "auth");

}  // namespace FrameworkRoutes

}  // namespace OvrinNet
