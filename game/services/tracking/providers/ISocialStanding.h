#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// What events tell of the player among others. While the root has none, they go with empty texts.
class ISocialStanding {
public:
    struct Guild {
        std::string Alias;
        std::int64_t Score = 0;
        /// Of the player's role
        int HierarchyOrder = 0;
    };

    virtual ~ISocialStanding() = default;

    virtual std::optional<Guild> GetGuild() const = 0;
    virtual std::string GamerId() const = 0;
    virtual std::string GamerTag() const = 0;
};

}  // namespace Havrel
