#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

enum class InternetReachability { NotReachable, CarrierDataNetwork, LocalAreaNetwork };

/// The machine that the game runs on. Memory is in megabytes, 0 if that isn't known.
class SystemInfo {
public:
    static int SystemMemorySize();
    static int GraphicsMemorySize();

    /// How the internet may be reached at the moment. Whether it answers is another matter.
    static Ostrel::InternetReachability InternetReachability();
};

}  // namespace Ostrel
