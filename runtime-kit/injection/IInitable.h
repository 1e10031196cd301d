#pragma once

#include "core/Namespaces.h"

namespace Brannoc {

/// A service with work to do once all of its batch are bound, and can be looked up.
class IInitable {
public:
    virtual void Init() = 0;

protected:
    ~IInitable() = default;
};

}  // namespace Brannoc
