#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// A service that has to tidy up at the moment when its context is disposed, while the services that it needs
/// are still there. Its destructor may run a frame later. To take handlers off events is never needed.
class IDisposable {
public:
    virtual void Dispose() = 0;

protected:
    ~IDisposable() = default;
};

}  // namespace Havrel
