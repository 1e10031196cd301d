/*
 * Turns a request for one asset into a promise, from a cache of assets found before or by loading
 * it out of its bundle. Request looks in the cache first; on a miss GetAssetAsync joins or starts
 * a HandleBundleLoad routine, while GetAssetSync does the whole load in one go. Both paths end in
 * RegisterLoadedAsset, which fills the cache that later requests, IsLoaded and the snapshot read.
 * The cache and the running loads sit together in one Tables per loop. A cache entry holds its
 * asset weakly but counts as a user of the bundle, so dropping entries is what lets a bundle
 * become unreferenced.
 */
#include "client-kit/assets/AssetManager.h"

#include <cstdlib>
#include <filesystem>
#include <fmt/chrono.h>
#include <fmt/core.h>

#include "client-kit/assets/LoadedAsset.h"
#include "client-kit/bundles/AssetBundleManager.h"
#include "engine/files/WriteFile.h"
#include "engine/loop/LoopLocal.h"
#include "runtime-kit/extensions/FloatExtensions.h"
#include "support/collections/OrderedDictionary.h"
#include "support/text/Numbers.h"
#include "support/time/WallClock.h"

namespace Brannoc {

namespace {

struct Tables {
    // Subscribed as the tables are made, so whatever they hold is dropped when the bundle manager
    // is deinitialized, before it unloads the bundles.
    Tables() { AssetBundleManager::Deinitializing() += Bind<&AssetManager::Deinitialize>(); }

    // The class is part of the key here, since a promise is typed: one asset wanted as two classes
    // has two loads.
    OrderedDictionary<std::string, std::shared_ptr<PromiseBase>> LoadingAssets;      // by promise key
    // The class is left out here, so an asset found as one class can answer a later request for
    // another.
    OrderedDictionary<std::string, std::unique_ptr<LoadedAsset>> LoadedAssetsCache;  // by asset key
};

// Asset "hero" in bundle "units" gives "units/hero".
std::string GenerateAssetKey(std::string_view assetName, std::string_view bundleName) {
    return fmt::format("{}/{}", bundleName, assetName);
}

/// One asset, as somebody has asked for it.
struct Wanted {
    std::string AssetKey() const { return GenerateAssetKey(Name, Bundle); }
    std::string PromiseKey() const { return fmt::format("{}<{}>", AssetKey(), Type->FullName); }

    /// Why what was found under its name won't do.
    std::string Refusal(const Asset& found) const {
        // An asset wanted as a component can fail in two ways, as no template has that name or as
        // the template lacks the component, and the text tells them apart.
        if (!Type->IsComponent) {
            return fmt::format("No asset '{}' of type '{}' found in the asset bundle '{}'", Name, Type->Name,
                               Bundle);
        }
        if (!found.As<GameObject>()) {
            return fmt::format("No gameobject named '{}' found in the asset bundle '{}'", Name, Bundle);
        }
        return fmt::format("No component of type '{} found on object '{}' in asset bundle '{}'", Type->Name,
                           Name, Bundle);
    }

    // Points at the static object made by AssetType::Of, so it stays valid in a routine that
    // outlives the request.
    const AssetType* Type;
    std::string Name;
    std::string Bundle;
};

// Ends the load and makes the cache entry. Called only once the asset has been looked up in its
// bundle.
void RegisterLoadedAsset(const Wanted& wanted, const Asset& asset, std::shared_ptr<LoadedBundle> bundle) {
    Tables& tables = LoopLocal<Tables>();
    tables.LoadingAssets.Remove(wanted.PromiseKey());
    // A load of the same asset as another class may have come first.
    auto& entry = tables.LoadedAssetsCache.GetOrAdd(wanted.AssetKey());
    // A living entry is kept, so one asset counts once for its bundle however many classes it was
    // loaded as. When a dead entry is replaced, the new one adds its reference before the old one
    // gives its own back, so the count of a shared bundle doesn't touch zero in between.
    if (!entry || !entry->IsAlive()) entry = std::make_unique<LoadedAsset>(asset, std::move(bundle));
}

// Wraps an answer that is known already in a routine, so that a cache hit also reaches the caller
// as a promise.
Routine Answer(Yielded result) { co_yield std::move(result); }

// Takes its own copy of the request, because it is resumed after the caller's has gone. Yielding a
// text fails the promise and ends the routine, which is why the lines after such a yield can rely
// on the payload.
Routine HandleBundleLoad(Wanted wanted) {
    const auto bundle = AssetBundleManager::GetBundle(wanted.Bundle, false);
    while (!bundle->IsDone())
        co_yield ToStepRange(bundle->Progress(), 0, 2);
    if (!bundle->Payload()) co_yield bundle->FailReason();

    // Progress is reported as the second of two steps, the bundle having been the first.
    const auto load = bundle->Payload()->LoadAssetAsync(wanted.Name);
    while (!load->IsDone())
        co_yield ToStepRange(load->Progress(), 1, 2);
    // The class is checked before anything is registered, so an asset of the wrong class is
    // refused without entering the cache.
    Yielded result = wanted.Type->AsResult(load->Payload());
    if (result.IsEmpty()) co_yield wanted.Refusal(load->Payload());
    RegisterLoadedAsset(wanted, load->Payload(), bundle->Payload());
    co_yield std::move(result);
}

// Has no waiting step: the bundle has to be at hand, or the request fails.
Routine GetAssetSync(Wanted wanted) {
    // Request has swept out the finished loads just before, so one that is found here is still
    // running. Only a load as the same class counts, as the key holds the class.
    if (LoopLocal<Tables>().LoadingAssets.Find(wanted.PromiseKey())) {
        co_yield "The asset '" + wanted.AssetKey() +
            "' has already been requested asynchronously, can't request sync";
    }
    const auto bundle = AssetBundleManager::GetBundle(wanted.Bundle, true);
    if (bundle->CurrentState() == PromiseBase::State::Failed) co_yield bundle->FailReason();
    if (!bundle->Payload()) {
        co_yield "The bundle '" + wanted.Bundle +
            "' could not be loaded synchronously. Make sure the bundle is already in memory for this to work";
    }

    const Asset asset = bundle->Payload()->LoadAsset(wanted.Name);
    // Only a component request is refused here. For other classes a missing asset goes on to the
    // end, where the empty result yields nothing and the promise is fulfilled empty.
    if (wanted.Type->IsComponent && !asset.As<GameObject>()) co_yield wanted.Refusal(asset);
    RegisterLoadedAsset(wanted, asset, bundle->Payload());
    if (Yielded result = wanted.Type->AsResult(asset); !result.IsEmpty()) co_yield std::move(result);
}

std::shared_ptr<PromiseBase> GetAssetAsync(const Wanted& wanted) {
    auto& loading = LoopLocal<Tables>().LoadingAssets;
    const std::string key = wanted.PromiseKey();
    // A finished promise can still lie under the key, as a failed load doesn't reach
    // RegisterLoadedAsset. It is passed over, so asking again tries again.
    if (const auto* const running = loading.Find(key); running && !(*running)->IsDone()) return *running;

    auto promise = wanted.Type->Start(HandleBundleLoad(wanted));
    loading.Set(key, promise);
    return promise;
}

}  // namespace

std::shared_ptr<PromiseBase> AssetManager::Request(const AssetType& type, std::string_view assetName,
                                                   std::string_view assetBundleName, bool synchronous) {
    Tables& tables = LoopLocal<Tables>();
    const Wanted wanted{&type, std::string(assetName), std::string(assetBundleName)};
    const std::string key = wanted.AssetKey();
    if (const LoadedAsset* const entry = tables.LoadedAssetsCache.FindObject(key)) {
        // Locking gives a strong reference, so the asset can't die between this test and its use
        // below.
        if (const Asset asset = entry->GetAsset()) {
            Yielded result = type.AsResult(asset);
            return type.Start(Answer(result.IsEmpty() ? wanted.Refusal(asset) : std::move(result)));
        }
        // Gives back the dead entry's count on its bundle, even if the new load fails.
        tables.LoadedAssetsCache.Remove(key);
    }
    tables.LoadingAssets.RemoveWhere([](const auto& load) { return load.second->IsDone(); });
    return synchronous ? type.Start(GetAssetSync(wanted)) : GetAssetAsync(wanted);
}

bool AssetManager::IsLoaded(std::string_view assetName, std::string_view assetBundleName) {
    const LoadedAsset* const entry =
        LoopLocal<Tables>().LoadedAssetsCache.FindObject(GenerateAssetKey(assetName, assetBundleName));
    return entry && entry->IsAlive();
}

bool AssetManager::IsSynchronousLoadPossible(std::string_view assetBundleName) {
    return AssetBundleManager::IsSynchronousLoadPossible(assetBundleName);
}

void AssetManager::CleanupZombieReferences() {
    // Each entry that goes releases its bundle, which may then be unloaded as unreferenced.
    LoopLocal<Tables>().LoadedAssetsCache.RemoveWhere(
        [](const auto& entry) { return !entry.second->IsAlive(); });
}

void AssetManager::Deinitialize() {
    Tables& tables = LoopLocal<Tables>();
    // The table is emptied before the first Cancel, so a handler that asks for an asset meanwhile
    // doesn't change the table being walked.
    for (const auto& [key, load] : std::exchange(tables.LoadingAssets, {}))
        load->Cancel();
    tables.LoadedAssetsCache.clear();
}

std::string AssetManager::DescribeLoadedAssets() {
    // Grouped by the bundle's address, so the lines of one bundle stand together although the
    // cache is ordered by asset.
    OrderedDictionary<const LoadedBundle*, std::vector<std::string>> linesByBundle;
    for (const auto& [key, entry] : LoopLocal<Tables>().LoadedAssetsCache) {
        linesByBundle.GetOrAdd(&entry->Bundle())
            .push_back(fmt::format("assetKey = {}, isAlive = {}\n", key, ToText(entry->IsAlive())));
    }
    std::string text;
    for (const auto& [bundle, lines] : linesByBundle) {
        // The last field pads an empty text to 122 dashes, as a rule below each bundle.
        text += fmt::format("# budleName = {} assetsCount = {}, refCount = {}\n{}{:-<122}\n", bundle->Name(),
                            lines.size(), bundle->RefCount(), fmt::join(lines, ""), "");
    }
    return text;
}

void AssetManager::TakeLoadedAssetsCacheSnapshot(std::string outputFileName) {
    if (outputFileName.empty()) {
        const std::time_t now = WallClock::NowMs() / 1000;
        outputFileName = fmt::format("snapshot {:%d-%m-%Y %H-%M-%S}", fmt::localtime(now));
    }
    const char* const home = std::getenv("HOME");
    // Without HOME the path is relative: "Desktop" below the working directory.
    const std::string path = std::filesystem::path(home ? home : "") / "Desktop" / (outputFileName + ".txt");
    try {
        WriteFile(path, DescribeLoadedAssets());
        Debug::Log("[AssetManager] Snapshot saved at path = " + path);
    } catch (const IOException&) {
        Debug::LogException(std::current_exception());
    }
}

}  // namespace Brannoc
