#pragma once

#include <cstdint>
#include <string>

#include "core/Namespaces.h"

/// In bytes, of the disk that holds the path. Both throw an IOException when there is no such path.
namespace Ovrin::DiskUtilities {

std::int64_t GetTotalSpace(const std::string& path);
std::int64_t GetAvailableSpace(const std::string& path);

}  // namespace Ovrin::DiskUtilities
