#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/application/Device.h"

namespace Ostrel {

enum class InternetReachability { NotReachable, CarrierDataNetwork, LocalAreaNetwork };

/// The machine that the game runs on. Memory is in megabytes, 0 if that isn't known.
class SystemInfo {
public:
    static const Ostrel::Device& Device();

    static int SystemMemorySize();
    static int GraphicsMemorySize();

    /// How the internet may be reached at the moment. Whether it answers is another matter.
    static Ostrel::InternetReachability InternetReachability();

    /// Tells whether a host's name can be looked up. That may take long: hand it to the pool.
    static std::function<bool(const std::string& host)> HostResolver();

    /// What the process holds at the moment, in bytes.
    static std::int64_t UsedMemory();
};

}  // namespace Ostrel
