/*
 * Converts between an asset reference and its one-line text: "g|ui-icons|star|png" is read as
 * bundle "ui/icons" and extension ".png", and written back the same way.
 */
#include "data/live-events/FimbrelBundledReference.h"

#include <fmt/format.h>

#include "data/AssetDataReference.h"
#include "data/assets/AssetReferences.h"
#include "support/text/Text.h"

namespace Havrel {

bool ReadBundledReference(std::string_view text, AssetDataReference& asset) {
    const auto parts = Split(text, '|');
    // Checked before anything is assigned, so a refused text leaves the asset untouched.
    if (parts.size() != 4) return false;
    asset.Guid = parts[0];
    asset.BundleName = ReplaceAll(parts[1], "-", "/");
    asset.AssetName = parts[2];
    asset.Extension = fmt::format(".{}", parts[3]);
    return true;
}

std::string WriteBundledReference(const AssetDataReference& asset) {
    // `substr(1)` below throws on an empty extension, so this check has to come first.
    if (!IsValid(asset)) return {};
    return fmt::format("{}|{}|{}|{}", asset.Guid, ReplaceAll(asset.BundleName, "/", "-"), asset.AssetName,
                       asset.Extension.substr(1));
}

}  // namespace Havrel
