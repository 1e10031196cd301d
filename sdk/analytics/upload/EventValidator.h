#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Talvera {

/// For development: has a service look at each event that is sent from now on, and logs what it finds. The
/// events themselves are not affected.
class EventValidator {
public:
    static constexpr std::string_view LogCategory = "Talvera.AnalyticsSdk.ostrel.Validator.EventValidator";

    static void Init(const std::string& sdkEndpointUri);
};

}  // namespace Talvera
