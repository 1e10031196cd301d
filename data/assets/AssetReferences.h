#pragma once

#include "data/AssetDataReference.h"

namespace Havrel {

/// Whether the reference names an asset that can be looked for.
inline bool IsValid(const AssetDataReference& reference) noexcept {
    return !reference.Guid.empty() && !reference.AssetName.empty() && !reference.Extension.empty() &&
           !reference.BundleName.empty();
}

}  // namespace Havrel
