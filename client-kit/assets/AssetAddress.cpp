/*
 * Reads the name of an asset from a shared design record and asks the asset manager about it. An
 * address may have no record, and its texts are then empty. A sprite that belongs to an atlas
 * isn't looked up by its own name: the questions about loading go to the address of the atlas.
 */
#include "client-kit/assets/AssetAddress.h"

#include "client-kit/assets/AssetManager.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/SpriteAtlasDataRef.h"
#include "data/SpriteDataRef.h"
#include "serialization/records/RecordCast.h"

namespace Brannoc {

namespace {

using Havrel::AssetDataReference;

const std::string& TextOf(const AssetDataReference* record, std::string AssetDataReference::*text) noexcept {
    // The accessors return references, so a missing record needs an empty text that outlives the
    // call.
    static const std::string none;
    return record ? record->*text : none;
}

}  // namespace

AssetAddress::AssetAddress(std::string guid, std::string assetName, std::string assetExtension,
                           std::string bundleName) {
    // Four loose texts get a record of their own, of a kind that isn't a sprite, so Atlas() finds
    // nothing for them.
    const auto record = std::make_shared<Havrel::ScriptableObjectDataRef>();
    record->Guid = std::move(guid);
    record->AssetName = std::move(assetName);
    record->Extension = std::move(assetExtension);
    record->BundleName = std::move(bundleName);
    _record = record;
}

const std::string& AssetAddress::Guid() const noexcept {
    return TextOf(_record.get(), &AssetDataReference::Guid);
}

const std::string& AssetAddress::AssetName() const noexcept {
    return TextOf(_record.get(), &AssetDataReference::AssetName);
}

const std::string& AssetAddress::AssetExtention() const noexcept {
    return TextOf(_record.get(), &AssetDataReference::Extension);
}

const std::string& AssetAddress::BundleName() const noexcept {
    return TextOf(_record.get(), &AssetDataReference::BundleName);
}

bool AssetAddress::ReferenceIsLoaded() const {
    const AssetAddress atlas = Atlas();
    // For a sprite with an atlas, the same question is put to the atlas. An atlas without a Guid
    // counts as none, and the asset's own name is used.
    return atlas.ReferenceIsNull() ? AssetManager::IsLoaded(AssetName(), BundleName())
                                   : atlas.ReferenceIsLoaded();
}

bool AssetAddress::IsSynchronousLoadPossible() const {
    const AssetAddress atlas = Atlas();
    // Only the bundle matters here: that of the atlas if there is one, otherwise the asset's own.
    return AssetManager::IsSynchronousLoadPossible((atlas.ReferenceIsNull() ? *this : atlas).BundleName());
}

AssetAddress AssetAddress::Atlas() const {
    // The cast gives null for a record of another kind, and for no record at all.
    const auto* const sprite = RecordCast<Havrel::SpriteDataRef>(_record.get());
    return sprite ? AssetAddress(sprite->Atlas) : AssetAddress();
}

const char* AssetAddress::Fault() const noexcept {
    // The name is tested first, so when both are empty only the name is reported. The Guid plays
    // no part.
    if (AssetName().empty()) return "AssetName is null or empty";
    return BundleName().empty() ? "BundleName is null or empty" : nullptr;
}

}  // namespace Brannoc
