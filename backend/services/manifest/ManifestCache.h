#pragma once

#include "backend/services/manifest/ServerManifest.h"
#include "backend/services/status/StatusInfo.h"
#include "backend/storage/cache/CacheLibrary.h"

namespace OvrinNet {
class NetworkInformation;
}

namespace OvrinNet::WebServices {

/// Keeps the manifests on the device for as long as the versions of the game and of the server's assets stay.
/// It does nothing while the latter isn't known, and for a local asset server.
class ManifestCache final : public Trackable {
public:
    ManifestCache(Ref<CacheLibrary> library, Ref<StatusInfo> statusInfo, Ref<NetworkInformation> network);

    bool CanCache() const { return _statusInfo->Info() && !_isLocal; }
    std::optional<Assets::ServerManifest> Find(std::string_view entryName) const;
    void Save(std::string_view entryName, const Assets::ServerManifest& manifest);

private:
    const Ref<CacheLibrary> _library;
    const Ref<StatusInfo> _statusInfo;
    const bool _isLocal;
    CacheKey _key;
};

}  // namespace OvrinNet::WebServices
