/*
 * Describes the bundles in the client's data folder to the bundle manager. The constructor fills
 * in their dependencies through ManifestOf and then registers itself, and Dispose takes that back
 * once, however often it is called.
 */
#include "game/services/app-core/assets/BundleManagerConnector.h"

#include "client-kit/bundles/AssetBundleManager.h"
#include "engine/application/Application.h"
#include "engine/files/ReadFile.h"
#include "serialization/loose/LooseJson.h"

namespace Havrel {

BundleManagerConnector::BundleManagerConnector() : _folder(Application::DataPath() + "/AssetBundles/") {
    const std::string text = ReadFile(_folder + "BundleDetails.json").value_or("");
    // No file, or an empty one, just means no dependencies. Content that isn't an object throws
    // before the registration below, so there is nothing to take back.
    const LooseValue details = text.empty() ? LooseMap() : ParseJson(text);
    if (!details.Is<LooseMap>()) throw FormatException("The details of the bundles are no JSON object.");
    for (const auto& [name, detail] : *details.If<LooseMap>()) {
        const auto* const dependencies = detail["Dependencies"].If<LooseList>();
        if (!dependencies) continue;
        for (const LooseValue& dependency : *dependencies) {
            if (const auto* const other = dependency.If<std::string>())
                ManifestOf(name).Dependencies.push_back(*other);
        }
    }
    // Comes last, so the manager meets a connector whose dependencies are complete.
    AssetBundleManager::Initialize(this);
}

std::shared_ptr<const BundleManifest> BundleManagerConnector::GetBundleManifest(std::string_view bundleName) {
    ManifestOf(bundleName);
    return _manifestCache[bundleName];
}

// Creates the manifest on first use, so even a name absent from the details gets one, without
// dependencies.
BundleManifest& BundleManagerConnector::ManifestOf(std::string_view bundleName) {
    auto& manifest = _manifestCache.GetOrAdd(bundleName);
    if (!manifest) {
        const std::string name(bundleName);
        manifest = std::make_shared<BundleManifest>(BundleManifest{.Name = name, .Url = _folder + name});
    }
    return *manifest;
}

void BundleManagerConnector::Dispose() {
    if (!std::exchange(_isDisposed, true)) AssetBundleManager::Deinitialize();
}

}  // namespace Havrel
