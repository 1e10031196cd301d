#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Namespaces.h"

namespace Brannoc {

/// Where a bundle is, and what it needs.
struct BundleManifest {
    /// Whether it is read from a file, not downloaded.
    bool IsLocal() const noexcept { return !Url.starts_with("http://") && !Url.starts_with("https://"); }

    std::string Name;
    /// Its version in the device's cache.
    std::string Hash{};
    /// A path or a web address.
    std::string Url{};
    std::int64_t Size = 0;
    std::vector<std::string> Dependencies{};
};

}  // namespace Brannoc
