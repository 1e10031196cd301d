#pragma once

#include "core/Namespaces.h"

/// Tracing is switched off: its calls may stay in the code and cost nothing.
namespace Ovrin::Trace {

class Tag;

template <class... Parts>
constexpr const Tag* CreateTag(const Parts&...) noexcept {
    return nullptr;
}
constexpr bool IsTagEnabled(const Tag*) noexcept { return false; }
constexpr void SetTagEnabled(const Tag*, bool) noexcept {}

template <class... Args>
constexpr void Log(const Args&...) noexcept {}
template <class... Args>
constexpr void LogWarning(const Args&...) noexcept {}
template <class... Args>
constexpr void LogError(const Args&...) noexcept {}
template <class... Args>
constexpr void LogException(const Args&...) noexcept {}

}  // namespace Ovrin::Trace
