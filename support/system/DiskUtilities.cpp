/*
 * Asks the file system for the size and the available space of the disk behind a path, and turns a
 * failure into an IOException that names the path.
 */
#include "support/system/DiskUtilities.h"

#include <filesystem>
#include <fmt/core.h>

#include "core/errors/Errors.h"

namespace Ovrin::DiskUtilities {
namespace {

std::filesystem::space_info Measure(const std::string& path) {
    // With an error code passed in, the library reports failure here instead of throwing its own
    // exception type.
    std::error_code error;
    const auto space = std::filesystem::space(path, error);
    if (error)
        throw IOException(fmt::format("The disk of '{}' can't be measured: {}", path, error.message()));
    return space;
}

}  // namespace

std::int64_t GetTotalSpace(const std::string& path) {
    return static_cast<std::int64_t>(Measure(path).capacity);
}

std::int64_t GetAvailableSpace(const std::string& path) {
    return static_cast<std::int64_t>(Measure(path).available);
}

}  // namespace Ovrin::DiskUtilities
