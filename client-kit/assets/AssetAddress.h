#pragma once

#include <memory>
#include <string>

#include "core/Namespaces.h"

namespace Havrel {
struct AssetDataReference;
}

namespace Brannoc {

/// The four texts that name an asset in a bundle. It shares them with the design record that it was made
/// from.
class AssetAddress {
public:
    AssetAddress() noexcept = default;
    AssetAddress(std::string guid, std::string assetName, std::string assetExtension, std::string bundleName);
    explicit AssetAddress(std::shared_ptr<const Havrel::AssetDataReference> record) noexcept
        : _record(std::move(record)) {}

    const std::string& Guid() const noexcept;
    const std::string& AssetName() const noexcept;
    const std::string& AssetExtention() const noexcept;
    const std::string& BundleName() const noexcept;

    /// Whether it points at nothing.
    bool ReferenceIsNull() const noexcept { return Guid().empty(); }
    bool ReferenceIsLoaded() const;
    bool IsSynchronousLoadPossible() const;

    /// Whether both name the same asset.
    friend bool operator==(const AssetAddress& left, const AssetAddress& right) noexcept {
        return left.AssetName() == right.AssetName() && left.BundleName() == right.BundleName();
    }

protected:
    /// Null unless it names a sprite of an atlas.
    AssetAddress Atlas() const;
    /// Why it can't be loaded; none when it can.
    const char* Fault() const noexcept;

private:
    std::shared_ptr<const Havrel::AssetDataReference> _record;
};

}  // namespace Brannoc
