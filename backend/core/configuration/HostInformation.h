#pragma once

#include <string>

#include "core/life/Trackable.h"
#include "serialization/loose/LooseValue.h"

namespace OvrinNet {

/// What the program that starts the backend wants of it.
struct HostInformation : Trackable {
    /// False: the program calls `Framework::Tick` itself.
    bool AutoTick = true;
    bool Permanent = true;
    std::string Product = "OvrinNet";

    /// Settings that take the place of those in the file: an address that is known only at the start, say.
    LooseMap ConfigurationOverrides;
};

}  // namespace OvrinNet
