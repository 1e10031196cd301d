#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

/// Names a parameter or a state in a call, by its text or by the hash of that.
struct AnimatorName {
    static constexpr std::int32_t HashOf(std::string_view name) noexcept {
        std::uint32_t hash = 2166136261u;
        for (const char letter : name)
            hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
        return static_cast<std::int32_t>(hash);
    }

    constexpr AnimatorName(std::int32_t hash) noexcept : Hash(hash) {}
    constexpr AnimatorName(std::string_view text) noexcept : Hash(HashOf(text)), Text(text) {}
    constexpr AnimatorName(const char* text) noexcept : AnimatorName(std::string_view(text)) {}
    AnimatorName(const std::string& text) noexcept : AnimatorName(std::string_view(text)) {}

    std::int32_t Hash;
    /// For messages; empty when only the hash is known.
    std::string_view Text;
};

}  // namespace Ostrel
