/*
 * Translates the system that a platform object reports into the backend's names for it. The five
 * getters go through NamesOf, which asks the virtual methods anew and picks one row. The returned
 * views point at string literals, so they outlive the platform object.
 */
#include "backend/core/information/IPlatformInformation.h"

#include <array>

namespace OvrinNet {

namespace {

struct Names {
    std::string_view AssetKey, ConfigSuffix, BuildCode, StoreIdentifier, SubGameKey;
};

// Read by the number of the OperatingSystem, so the rows have to keep the order of that
// enumeration: Windows is 2 and takes the third row.
constexpr std::array BySystem{
    Names{"IOS", "Ios", "p", "apple", "free"},
    Names{"ANDROIDBASELINE", "Android", "g", "gplay", "afree"},
    Names{"PCWIN32", "Windows", "w", "windows", "free"},
    Names{"MACOS", "MacOs", "o", "macos", "free"},
    Names{"LINUX", "Linux", "l", "linux", "free"},
};
constexpr Names OnAmazon{"ANDROIDBASELINE", "Android", "m", "amazon", "mfree"};

const Names& NamesOf(const IPlatformInformation& platform) {
    const OperatingSystem system = platform.OperatingSystem();
    if (system == OperatingSystem::Android && platform.AndroidEnvironment() == AndroidEnvironment::Amazon)
        return OnAmazon;
    return BySystem.at(static_cast<std::size_t>(system));
}

}  // namespace

std::string_view IPlatformInformation::ToAssetKey() const { return NamesOf(*this).AssetKey; }
std::string_view IPlatformInformation::ToConfigSuffix() const { return NamesOf(*this).ConfigSuffix; }
std::string_view IPlatformInformation::ToBuildCode() const { return NamesOf(*this).BuildCode; }
std::string_view IPlatformInformation::ToStoreIdentifier() const { return NamesOf(*this).StoreIdentifier; }
std::string_view IPlatformInformation::ToSubGameKey() const { return NamesOf(*this).SubGameKey; }

}  // namespace OvrinNet
