#pragma once

#include "support/time/TimeSpan.h"

namespace Brannoc {

/// A service that has something to do every frame.
class ITickable {
public:
    virtual ~ITickable() = default;
    virtual void Tick(TimeSpan elapsed) = 0;
};

}  // namespace Brannoc
