#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// Marks a field without which an event is invalid, with the name by which that is reported.
struct Required {
    std::string_view Name;
};

}  // namespace Havrel
