#pragma once

#include <array>
#include <chrono>
#include <cstdint>

#include "core/Namespaces.h"

namespace OvrinNet {

/// How much room the device has, and how fast its latest downloads were.
class HardwareProfiler {
public:
    /// In whole MiB, where the game keeps its files.
    static int GetAvailableDiskSpace();
    static bool DoesHaveEnoughSpace() { return GetAvailableDiskSpace() > 10; }

    void AddData(std::int64_t bytes, std::chrono::duration<double, std::milli> time);
    /// The mean of the last ten transfers that could be timed, in bytes a second; 0 without any.
    int GetBandwidth() const;

private:
    std::array<int, 10> _sampling{};  // 0: none
    std::size_t _next = 0;
};

}  // namespace OvrinNet
