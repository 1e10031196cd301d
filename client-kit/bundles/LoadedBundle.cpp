#include "client-kit/bundles/LoadedBundle.h"

#include "engine/bundles/AssetBundle.h"
#include "support/time/WallClock.h"

namespace Brannoc {

namespace {

constexpr char NoBundle[] = "The internal asset bundle is not properly set";

}  // namespace

LoadedBundle::LoadedBundle(std::shared_ptr<const BundleManifest> manifest,
                           std::shared_ptr<AssetBundle> bundle)
    : _manifest(std::move(manifest)), _assetBundle(std::move(bundle)) {}

LoadedBundle::LoadedBundle(std::string name)
    : _manifest(std::make_shared<BundleManifest>(BundleManifest{std::move(name)})) {}

void LoadedBundle::RemoveRef() {
    if (--_refCount == 0) _zeroRefTime = WallClock::NowMs();
}

Asset LoadedBundle::LoadAsset(std::string_view assetName) const {
    if (IsMock()) throw InvalidOperationException(NoBundle);
    return _assetBundle->LoadAsset(assetName);
}

std::shared_ptr<BundleLoadPromise> LoadedBundle::LoadAssetAsync(std::string assetName) const {
    const auto promise = std::make_shared<BundleLoadPromise>();
    if (IsMock()) {
        promise->Fail(NoBundle);
        return promise;
    }
    const auto request = _assetBundle->LoadAssetAsync(std::move(assetName));
    request->Completed += [promise, &done = *request](AsyncOperation&) {
        if (done.Result()) return promise->Fulfill(done.Result());
        promise->Fail("Failed to load the requested asset");
    };
    return promise;
}

std::vector<std::string> LoadedBundle::GetAllScenePaths() const {
    return IsMock() ? std::vector<std::string>() : _assetBundle->ScenePaths();
}

std::vector<std::string> LoadedBundle::GetAllAssetNames() const {
    auto names = IsMock() ? std::vector<std::string>() : _assetBundle->AssetNames();
    for (std::string& name : names)
        name.erase(0, name.rfind('/') + 1);
    return names;
}

void LoadedBundle::Unload(bool unloadAllLoadedObjects) const {
    if (!IsMock()) _assetBundle->Unload(unloadAllLoadedObjects);
}

}  // namespace Brannoc
