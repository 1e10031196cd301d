#pragma once

#include <optional>
#include <string>

#include "core/Namespaces.h"

namespace Havrel {

struct AnalyticsModel {
    /// The device's own identifier, once the start of analytics has obtained it.
    std::optional<std::string> NopraIdentifier;
};

}  // namespace Havrel
