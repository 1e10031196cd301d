#pragma once

#include "serialization/loose/LooseValue.h"

namespace Talvera {

/// Settings that the settings service can change.
class IServiceSettings {
public:
    /// Sets what the JSON object names. A value that doesn't fit throws.
    virtual void Overlay(const LooseValue& json) = 0;
    /// All of them as JSON, for the log.
    virtual std::string ToString() const = 0;

protected:
    ~IServiceSettings() = default;
};

}  // namespace Talvera
