#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// The texts of the player's language, as far as they are loaded.
class ILocalizationAccessor {
public:
    virtual ~ILocalizationAccessor() = default;

    /// Nothing when no table holds the key.
    virtual std::optional<std::string> Find(std::string_view key) const = 0;
};

}  // namespace Havrel
