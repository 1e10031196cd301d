#pragma once

#include <string_view>

namespace Brannoc {

/// Marks work for a profiler. The client ships without one, so that all of this costs nothing.
class Profiling {
public:
    /// The work from here to the end of the block.
    struct [[nodiscard, maybe_unused]] Scope{explicit constexpr Scope(std::string_view /*name*/) noexcept {}};

    /// The same for work on the thread pool.
    struct [[nodiscard, maybe_unused]] ThreadScope{
        constexpr ThreadScope(std::string_view /*groupName*/, std::string_view /*threadName*/) noexcept {}};
};

}  // namespace Brannoc
