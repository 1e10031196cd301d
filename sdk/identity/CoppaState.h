#pragma once

#include <optional>
#include <string>

#include "core/Namespaces.h"

namespace Talvera {

enum class CoppaType { UnknownAge, UnderAge, OfAge };

/// Whether the rules for children's privacy hold for the player.
struct CoppaState {
    friend bool operator==(const CoppaState&, const CoppaState&) = default;

    CoppaType Type = CoppaType::UnknownAge;
    /// Of an under-age player: a random identifier that is reported in place of all others.
    std::optional<std::string> CoppaId;
};

}  // namespace Talvera
