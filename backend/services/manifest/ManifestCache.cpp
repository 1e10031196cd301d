/*
 * Keeps every manifest in one cache entry, as a map from entry name to serialized manifest. Find
 * reads one name from that map and Save rewrites the whole entry. Both test CanCache before they
 * hand the key to the library, because the key's DataVersion dereferences Info(), which may be
 * null.
 */
#include "backend/services/manifest/ManifestCache.h"

#include "backend/core/information/NetworkInformation.h"

namespace OvrinNet::WebServices {
namespace {

struct CachedInfo {
    /// By the names of their entries.
    LooseMap Manifests;

    FieldTable Fields() { return {{"Manifests", Manifests}}; }
};

}  // namespace

ManifestCache::ManifestCache(Ref<CacheLibrary> library, Ref<StatusInfo> statusInfo,
                             Ref<NetworkInformation> network)
    : _library(std::move(library)),
      _statusInfo(std::move(statusInfo)),
      _isLocal(network->UsingLocalAssetServer),
      _key(CacheKey::OfType(typeid(Assets::ServerManifest))) {
    _key.DeclaredHandler = {.Behavior = {Persistence::Disk, Scope::Device, LoadCondition::OnSend},
                            .DataVersion = [this] { return _statusInfo->Info()->AssetsVersion; },
                            .FormatVersion = 1};
    // Deserializes each stored manifest only for the exception that a malformed one throws; the
    // results are dropped.
    _key.CheckObject = [](const LooseValue& object) {
        for (const auto& [name, manifest] : FromJsonValue<CachedInfo>(object).Manifests)
            Assets::ServerManifest::Deserialize(manifest);
    };
}

std::optional<Assets::ServerManifest> ManifestCache::Find(std::string_view entryName) const {
    const CacheEntry* entry = CanCache() ? _library->GetEntry(_key) : nullptr;
    // No entry and no such name both end as a null pointer here, so a caller sees the same
    // nullopt.
    const LooseValue* manifest = entry ? entry->Object["Manifests"].Find(entryName) : nullptr;
    return manifest ? std::optional(Assets::ServerManifest::Deserialize(*manifest)) : std::nullopt;
}

void ManifestCache::Save(std::string_view entryName, const Assets::ServerManifest& manifest) {
    if (!CanCache()) return;
    const CacheEntry* entry = _library->GetEntry(_key);
    // Starts from what is stored, since saving a fresh CachedInfo would lose the manifests under
    // other names.
    CachedInfo info = entry ? FromJsonValue<CachedInfo>(entry->Object) : CachedInfo();
    info.Manifests.Set(entryName, manifest.Serialize());
    _library->SaveEntry(_key, {ToJsonValue(info)});
}

}  // namespace OvrinNet::WebServices
