/*
 * Reads the IsCoppaGdpr setting once, on construction, and keeps it unchangeable; a missing
 * setting counts as false.
 */
#pragma once

#include "backend/core/configuration/Configuration.h"

namespace OvrinNet {

class LegislationInformation final : public Trackable {
public:
    explicit LegislationInformation(Ref<Configuration> configuration)
        : DoesTargetUnderageAudience(configuration->TryGetBoolean("IsCoppaGdpr").value_or(false)) {}

    const bool DoesTargetUnderageAudience;
};

}  // namespace OvrinNet
