#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace OvrinNet {

/// What the login remembers that the layers below it have to know.
class ILoginPreferences {
public:
    virtual ~ILoginPreferences() = default;

    /// The account that was last logged in on this device; 0 when there was none.
    virtual std::int64_t GetLastAccountId() const = 0;
};

}  // namespace OvrinNet
