#pragma once

#include <cstddef>

#include "core/Namespaces.h"

namespace OvrinNet {

/// The groups of servers, each with its own clock, accounts and reachability. This game plays on the first.
enum class Backend { Tirro1, Tirro2, Vidavi };
inline constexpr std::size_t BackendCount = 3;

}  // namespace OvrinNet
