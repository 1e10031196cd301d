/*
 * Gives out promises of loaded bundles for as long as a connector is bound, and unloads them
 * again. GetBundle asks the connector for the manifest and hands it to the Binding, which answers
 * from its cache or starts an operation on disk or network. Each request then has its own
 * HandleBundleDownload routine, which waits for the dependencies and for the operation, while
 * requests for the same bundle share the operation. Initialize has to come first; without a
 * binding, requests fail and queries answer false.
 */
#include "client-kit/bundles/AssetBundleManager.h"

#include <algorithm>

#include "client-kit/bundles/BundleDependencies.h"
#include "client-kit/bundles/BundleDownloadManager.h"
#include "client-kit/bundles/LoadedBundleCache.h"
#include "engine/bundles/BundleCache.h"
#include "engine/loop/LoopLocal.h"
#include "runtime-kit/hook/SettledPromise.h"
#include "support/time/WallClock.h"

namespace Brannoc {

namespace {

using Manifest = std::shared_ptr<const BundleManifest>;
using Request = std::shared_ptr<BundlePromise>;

/// All that lasts while one connector is bound.
class Binding final : public Trackable {
public:
    explicit Binding(const Ref<IBundleManagerConnector>& connector)
        : Connector(connector), Downloads(connector), _dependencies(connector) {}

    // With shallow set, an asynchronous request leaves out the bundle's own dependencies. The
    // synchronous way takes no notice of it.
    Request Get(const Manifest& manifest, bool synchronous, bool shallow);
    bool IsSynchronousLoadPossible(const Manifest& manifest);

    const Ref<IBundleManagerConnector> Connector;
    LoadedBundleCache Cache;
    BundleDownloadManager Downloads;

private:
    Request GetBundleSynchronous(const Manifest& manifest);
    Request GetBundleAsynchronous(const Manifest& manifest, bool shallow);
    std::vector<Request> GetDependencies(const BundleManifest& manifest, bool synchronous);
    void RegisterWhenLoaded(DownloadOperation& operation);
    static Routine HandleBundleDownload(Ref<Binding> binding, std::shared_ptr<DownloadOperation> operation,
                                        std::vector<Request> dependencies);

    BundleDependencies _dependencies;
};

// The event stands outside the binding, so subscriptions last from one connector to the next.
struct State {
    std::unique_ptr<Binding> Bound;
    Event<> Deinitializing;
};

// A binding whose connector has gone counts as none. It still occupies the slot, so Deinitialize
// is needed before another Initialize.
Binding* Bound() {
    Binding* const bound = LoopLocal<State>().Bound.get();
    return bound && bound->Connector ? bound : nullptr;
}

Request Binding::Get(const Manifest& manifest, bool synchronous, bool shallow) {
    if (!manifest) return Failed<BundlePromise>("No asset bundle manifest provided");
    // A cached bundle is answered at once, without looking at its dependencies again.
    if (auto loaded = Cache.GetLoadedAssetbundle(manifest->Name)) return Fulfilled(std::move(loaded));
    return synchronous ? GetBundleSynchronous(manifest) : GetBundleAsynchronous(manifest, shallow);
}

bool Binding::IsSynchronousLoadPossible(const Manifest& manifest) {
    // At hand means in local files or loaded already; a missing manifest is neither.
    const auto isAtHand = [this](const Manifest& one) {
        return one && (one->IsLocal() || Cache.GetLoadedAssetbundle(one->Name));
    };
    if (!isAtHand(manifest)) return false;
    // A loaded bundle needs no more. For one that is only local, each dependency has to be at hand
    // too: a local bundle that depends on an unloaded remote one gives false.
    return Cache.GetLoadedAssetbundle(manifest->Name) ||
           std::ranges::all_of(_dependencies.GetDependencies(*manifest), isAtHand);
}

Request Binding::GetBundleSynchronous(const Manifest& manifest) {
    if (!IsSynchronousLoadPossible(manifest)) {
        return Failed<BundlePromise>("Bundle " + manifest->Name + " cannot be synchronously loaded");
    }
    // The running operation can't be finished on the spot, and a second one for the same bundle
    // isn't started beside it.
    if (Downloads.CurrentDownloadOperation(manifest->Name)) {
        return Failed<BundlePromise>(
            "The asset bundle '" + manifest->Name +
            "' has already been requested asynchronously, can't load it synchronously");
    }
    auto dependencies = GetDependencies(*manifest, true);
    const auto operation = Downloads.LoadAssetBundleFromDiskSync(manifest);
    // Registered before the routine starts, because the routine takes the bundle from the cache
    // once the operation is done.
    RegisterWhenLoaded(*operation);
    return EnumeratorPromise<std::shared_ptr<LoadedBundle>>::Start(
        HandleBundleDownload(this, operation, std::move(dependencies)));
}

Request Binding::GetBundleAsynchronous(const Manifest& manifest, bool shallow) {
    // Joins an operation that is under way. Only the request that starts one hooks up the cache,
    // so a bundle is registered once per operation.
    auto operation = Downloads.CurrentDownloadOperation(manifest->Name);
    if (!operation) {
        operation = manifest->IsLocal() ? Downloads.LoadAssetBundleFromDiskAsync(manifest)
                                        : Downloads.DownloadAssetBundle(manifest);
        RegisterWhenLoaded(*operation);
    }
    const auto result = EnumeratorPromise<std::shared_ptr<LoadedBundle>>::Start(HandleBundleDownload(
        this, operation, shallow ? std::vector<Request>() : GetDependencies(*manifest, false)));
    // Fails the request as soon as the operation does, even while the routine is still waiting for
    // dependencies. The promise is the handler's owner, so the reference isn't used once it has
    // gone.
    operation->AddFailed(
        {result.get(), [&waiting = *result](const std::string& reason) { waiting.Fail(reason); }});
    return result;
}

std::vector<Request> Binding::GetDependencies(const BundleManifest& manifest, bool synchronous) {
    std::vector<Request> requests;
    // Dependencies are asked for as shallow, so an asynchronous one doesn't fetch its own in turn.
    for (const Manifest& dependency : _dependencies.GetDependencies(manifest))
        requests.push_back(Get(dependency, synchronous, true));
    return requests;
}

void Binding::RegisterWhenLoaded(DownloadOperation& operation) {
    operation.AddFulfilled({this, [this, manifest = operation.Manifest](const auto& bundle) {
                                // An operation may be fulfilled without a bundle; nothing is
                                // cached then, and the waiting routine reports it.
                                if (bundle) Cache.RegisterAssetBundle(manifest, bundle);
                            }});
}

// Static, with a tracked reference to the binding, since the routine can be resumed after the
// binding has gone.
Routine Binding::HandleBundleDownload(Ref<Binding> binding, std::shared_ptr<DownloadOperation> operation,
                                      std::vector<Request> dependencies) {
    using enum PromiseBase::State;
    // One failed dependency fails the bundle without waiting for the rest. The list is searched
    // from its end, so if the first and the last have both failed, the last one's reason is given.
    // With no dependencies the loop ends at once, without waiting a frame.
    while (true) {
        const bool areDone = std::ranges::all_of(dependencies, &PromiseBase::IsDone);
        for (auto dependency = dependencies.rbegin(); dependency != dependencies.rend(); ++dependency) {
            if ((*dependency)->CurrentState() == Failed) co_yield (*dependency)->FailReason();
        }
        if (areDone) break;
        co_yield NextFrame;
    }
    while (!operation->IsDone())
        co_yield operation->Progress();

    if (operation->CurrentState() == Failed) co_yield operation->FailReason();
    // Covers Deinitialize as well: with the binding gone there is no cache to read.
    if (operation->CurrentState() == Cancelled || !binding) co_yield "The download operation was cancelled";
    const auto loaded = binding->Cache.GetLoadedAssetbundle(operation->Manifest->Name);
    co_yield loaded ? Yielded::Object(loaded) : "No bundle was loaded by the download operation";
}

}  // namespace

void AssetBundleManager::Initialize(Ref<IBundleManagerConnector> connector) {
    ThrowIfNull(connector, "connector");
    auto& bound = LoopLocal<State>().Bound;
    if (bound)
        throw InvalidOperationException("There is already a bound connector, use Deinitialize() first");
    bound = std::make_unique<Binding>(connector);
}

void AssetBundleManager::Deinitialize() {
    // Taken out of the state first, so handlers below that ask for a bundle find no binding and
    // get a failed promise.
    const auto bound = std::move(LoopLocal<State>().Bound);
    if (!bound) return;
    // Told before anything is unloaded, so that the asset cache can cancel its loads and give back
    // its references while the bundles are still there.
    Deinitializing()();
    bound->Downloads.Deinitialize();
    for (const auto& bundle : bound->Cache.LoadedBundles())
        bundle->Unload(true);
}

Event<>& AssetBundleManager::Deinitializing() { return LoopLocal<State>().Deinitializing; }

Request AssetBundleManager::GetBundle(std::string_view bundleName, bool synchronous) {
    Binding* const bound = Bound();
    if (!bound) return Failed<BundlePromise>("There is no bound connector");
    return bound->Get(bound->Connector->GetBundleManifest(bundleName), synchronous, false);
}

std::vector<Request> AssetBundleManager::GetBundles(std::span<const std::string> bundleNames,
                                                    bool synchronous) {
    std::vector<Request> requests;
    for (const std::string& name : bundleNames)
        requests.push_back(GetBundle(name, synchronous));
    return requests;
}

bool AssetBundleManager::IsSynchronousLoadPossible(std::string_view bundleName) {
    Binding* const bound = Bound();
    return bound && bound->IsSynchronousLoadPossible(bound->Connector->GetBundleManifest(bundleName));
}

bool AssetBundleManager::IsBundleLoaded(std::string_view bundleName) {
    return Bound() && Bound()->Cache.GetLoadedAssetbundle(bundleName);
}

bool AssetBundleManager::IsBundleInDeviceCache(std::string_view bundleName) {
    const Manifest manifest = Bound() ? Bound()->Connector->GetBundleManifest(bundleName) : nullptr;
    // Name and hash both have to match, so a cached bundle with another hash doesn't count.
    return manifest && BundleCache::Contains(manifest->Name, manifest->Hash);
}

void AssetBundleManager::RemoveBundleFromDeviceCache(std::string_view bundleName) {
    // Goes by name alone and needs no bound connector.
    BundleCache::ClearAllVersions(bundleName);
}

// The delay is in milliseconds, like the clock it is compared with.
void AssetBundleManager::UnloadUnreferencedBundles(std::int64_t unusedDelay, bool unloadAssets) {
    Binding* const bound = Bound();
    if (!bound) return;
    const std::int64_t now = WallClock::NowMs();
    for (const auto& bundle : bound->Cache.LoadedBundles()) {
        // The bundle has to be unreferenced for longer than the delay: with 60000, one released
        // 60000 ms ago stays and one released 60001 ms ago goes.
        if (bundle->RefCount() > 0 || now - bundle->ZeroRefTime() <= unusedDelay) continue;
        // Leaves the cache before it is unloaded, so a later request loads it anew and doesn't get
        // the unloaded one.
        bound->Cache.UnregisterAssetBundle(*bundle);
        bundle->Unload(unloadAssets);
    }
}

}  // namespace Brannoc
