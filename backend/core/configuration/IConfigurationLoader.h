#pragma once

#include "serialization/loose/LooseValue.h"

namespace OvrinNet {

/// Where the backend's settings come from.
class IConfigurationLoader {
public:
    virtual ~IConfigurationLoader() = default;
    virtual LooseMap Load() const = 0;
};

}  // namespace OvrinNet
