#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

/// The downloaded bundles that the device keeps, by name and by the hash of their version. It lies in the
/// temporary folder; without one nothing is kept.
class BundleCache {
public:
    static bool Contains(std::string_view name, std::string_view hash);
    static std::optional<std::string> Read(std::string_view name, std::string_view hash);
    /// A failure is only a warning: the bundle can be downloaded again.
    static void Store(std::string_view name, std::string_view hash, std::string_view contents);

    static void ClearOtherVersions(std::string_view name, std::string_view keptHash);
    static void ClearAllVersions(std::string_view name);
};

}  // namespace Ostrel
