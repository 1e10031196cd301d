#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// Knows the player's name, which a session is opened with.
class IGamerIdSource {
public:
    virtual ~IGamerIdSource() = default;
    virtual std::string DisplayGamerId() const = 0;
};

}  // namespace Havrel
