/*
 * Prepares an engine loop whose packaged content can be loaded in tests. Construction picks the
 * content folder, registers the kit's assets and connects the bundle manager to a connector that
 * invents a manifest for any bundle not added before.
 */
#include "tests/client-kit/kit/ClientLoop.h"

#include <fmt/core.h>

#include "client-kit/bundles/AssetBundleManager.h"
#include "client-kit/packaged/RegisterKitAssets.h"
#include "engine/application/Application.h"
#include "tests/kit/ProjectFolder.h"

namespace Brannoc {

namespace {

Platform WithContent(Platform platform) {
    if (platform.DataFolder.empty()) platform.DataFolder = ProjectFolder() / "content/client";
    return platform;
}

}  // namespace

void TestConnector::Add(BundleManifest manifest) {
    // Copied first, because the manifest is moved from in the next statement.
    const std::string name = manifest.Name;
    _added.Set(name, std::make_shared<BundleManifest>(std::move(manifest)));
}

std::shared_ptr<const BundleManifest> TestConnector::GetBundleManifest(std::string_view bundleName) {
    if (!_added.Find(bundleName)) {
        Add({std::string(bundleName),
             {},
             fmt::format("{}/AssetBundles/{}", Application::DataPath(), bundleName)});
    }
    return _added[bundleName];
}

ClientLoop::ClientLoop(Platform platform) : GameLoop(WithContent(std::move(platform))) {
    Havrel::RegisterKitAssets();
    AssetBundleManager::Initialize(&Connector);
}

// Runs before the connector member is destroyed, while the manager's pointer is still valid.
ClientLoop::~ClientLoop() { AssetBundleManager::Deinitialize(); }

}  // namespace Brannoc
