#include "client-kit/bundles/BundleDownloadManager.h"

#include <algorithm>
#include <ranges>

#include "engine/bundles/AssetBundle.h"
#include "engine/bundles/BundleCache.h"
#include "engine/bundles/BundleRequest.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/pools/ListPool.h"

namespace Brannoc {

BundleDownloadManager::BundleDownloadManager(Ref<IBundleManagerConnector> connector)
    : _connector(std::move(connector)) {
    RuntimeHook::OnUpdate += Bind<&BundleDownloadManager::Update>(this);
}

void BundleDownloadManager::Deinitialize() {
    RuntimeHook::OnUpdate -= Bind<&BundleDownloadManager::Update>(this);
    while (!_currentDownloadOperations.empty())
        Operation(_currentDownloadOperations.back())->Cancel();
}

BundleDownloadManager::Operation BundleDownloadManager::CurrentDownloadOperation(
    std::string_view bundleName) const {
    const auto found = std::ranges::find_if(_currentDownloadOperations, [&](const Operation& running) {
        return running->Manifest->Name == bundleName;
    });
    return found == _currentDownloadOperations.end() ? nullptr : *found;
}

BundleDownloadManager::Operation BundleDownloadManager::DownloadAssetBundle(Manifest manifest) {
    if (Operation running = CurrentDownloadOperation(manifest->Name)) return running;
    const bool isCached = BundleCache::Contains(manifest->Name, manifest->Hash);
    BundleCache::ClearOtherVersions(manifest->Name, manifest->Hash);
    return RegisterDownload(manifest, DoDownloadAssetBundle(manifest), !isCached);
}

BundleDownloadManager::Operation BundleDownloadManager::LoadAssetBundleFromDiskAsync(Manifest manifest) {
    if (Operation running = CurrentDownloadOperation(manifest->Name)) return running;
    return RegisterDownload(manifest, DoLoadAssetBundleFromDiskAsync(manifest), false);
}

BundleDownloadManager::Operation BundleDownloadManager::LoadAssetBundleFromDiskSync(Manifest manifest) const {
    const auto operation = std::make_shared<DownloadOperation>(manifest);
    if (CurrentDownloadOperation(manifest->Name)) {
        operation->Fail("The bundle " + manifest->Name + " is already being loaded asynchronously");
    } else {
        operation->Fulfill(AssetBundle::LoadFromFile(manifest->Name, manifest->Url));
    }
    return operation;
}

void BundleDownloadManager::Update() {
    if (_currentDownloadOperations.empty()) return;
    int transfersLeft = _connector->MaxConcurrentDownloads();
    for (const Operation& operation : ListPool<Operation>::GetCopy(_currentDownloadOperations)) {
        if (!operation->IsRemote || transfersLeft-- > 0) operation->Process();
    }
}

BundleDownloadManager::Operation BundleDownloadManager::RegisterDownload(Manifest manifest, Routine routine,
                                                                         bool isRemote) {
    const auto operation =
        std::make_shared<DownloadOperation>(std::move(manifest), std::move(routine), isRemote);
    const auto unregister = [this](const auto&...) {
        std::erase_if(_currentDownloadOperations, [](const Operation& other) { return other->IsDone(); });
    };
    operation->AddFulfilled({this, unregister})
        ->AddFailed({this, unregister})
        ->AddCancelled({this, unregister});
    return _currentDownloadOperations.emplace_back(operation);
}

Routine BundleDownloadManager::DoDownloadAssetBundle(Manifest manifest) {
    if (manifest->Size >= _connector->BundleDownloadPromptMinSize()) {
        for (Routine question = _connector->PromptUserForDownload(manifest->Size);
             question && question.MoveNext();) {
            const auto answer = question.Current().As<ConnectorState>();
            if (answer == ConnectorState::Continue) break;
            co_yield answer == ConnectorState::Abort ? "The connector aborted the download" : Yielded();
        }
    }
    co_yield NextFrame;

    const auto request = BundleRequest::Download(manifest->Name, manifest->Url, manifest->Hash);
    while (!request->IsDone())
        co_yield request->DownloadProgress();
    co_yield request->Error().empty() ? Yielded::Object(request->Bundle()) : request->Error();
}

Routine BundleDownloadManager::DoLoadAssetBundleFromDiskAsync(Manifest manifest) {
    const auto request = BundleRequest::FromFile(manifest->Name, manifest->Url);
    while (!request->IsDone())
        co_yield request->Progress();
    co_yield Yielded::Object(request->Bundle());
}

}  // namespace Brannoc
