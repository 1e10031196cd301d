#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "data/GameObjectDataRef.h"
#include "data/SpriteDataRef.h"

namespace Havrel {

struct AssetDataReference;

/// An asset that the content of a live event names.
template <class T>
struct FimbrelBundledReference {
    std::shared_ptr<const T> Asset;  // null when the text names none
};

using SectionLayoutReference = FimbrelBundledReference<GameObjectDataRef>;
using MainHubOfferBGReference = FimbrelBundledReference<SpriteDataRef>;
using MainHubOfferIconReference = FimbrelBundledReference<SpriteDataRef>;

/// Its text is "guid|bundle|name|extension", with hyphens for the slashes of the bundle and the extension
/// without its dot. False for any other number of parts.
bool ReadBundledReference(std::string_view text, AssetDataReference& asset);
/// Empty when a part is missing.
std::string WriteBundledReference(const AssetDataReference& asset);

}  // namespace Havrel
