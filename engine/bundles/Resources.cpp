/*
 * Serves assets from the built-in bundle, which the first Load opens and LoopLocal keeps for later
 * calls. Unloading is posted to the main thread, and its operation completes once the release is
 * done.
 */
#include "engine/bundles/Resources.h"

#include "engine/application/Application.h"
#include "engine/bundles/AssetBundle.h"
#include "engine/loop/LoopLocal.h"
#include "engine/loop/MainThread.h"

namespace Ostrel {

namespace {

struct BuiltIn {
    std::shared_ptr<AssetBundle> Bundle;
};

class Release final : public AsyncOperation {
public:
    using AsyncOperation::Complete;
};

}  // namespace

Asset Resources::Load(std::string_view name) {
    auto& bundle = LoopLocal<BuiltIn>().Bundle;
    // A failed load leaves the pointer null, so the next call tries again.
    if (!bundle) bundle = AssetBundle::LoadFromFile(BundleName, Application::DataPath() + "/" + BundleName);
    return bundle ? bundle->LoadAsset(name) : nullptr;
}

std::shared_ptr<AsyncOperation> Resources::UnloadUnusedAssets() {
    const auto release = std::make_shared<Release>();
    MainThread().Post([release] {
        AssetBundle::ReleaseUnused();
        release->Complete();
    });
    return release;
}

}  // namespace Ostrel
