#pragma once

#include <memory>

#include "client-kit/bundles/IBundleManagerConnector.h"
#include "runtime-kit/hook/PromiseBase.h"
#include "support/collections/OrderedDictionary.h"
#include "tests/engine/kit/StepUntil.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {

/// Finds every bundle among those that ship with the client, unless a test has told it otherwise.
class TestConnector final : public IBundleManagerConnector, public Trackable {
public:
    void Add(BundleManifest manifest);

    int MaxConcurrentDownloads() const override { return 5; }
    int BundleDownloadPromptMinSize() const override { return 1024; }
    std::shared_ptr<const BundleManifest> GetBundleManifest(std::string_view bundleName) override;
    Routine PromptUserForDownload(std::int64_t) override { return Prompt; }
    Routine DiskSpaceError(std::int64_t, std::int64_t) override { return nullptr; }

    Routine Prompt;

private:
    OrderedDictionary<std::string, std::shared_ptr<const BundleManifest>> _added;
};

/// The engine with the hook, and with the packaged content ready to be loaded.
struct ClientLoop : GameLoop {
    /// Its data folder is that of the packaged content unless given.
    explicit ClientLoop(Platform platform = {});
    ~ClientLoop();

    /// Runs frames until it is done.
    template <std::derived_from<PromiseBase> T>
    std::shared_ptr<T> Finish(std::shared_ptr<T> promise) {
        StepUntil(Frames, [&] { return promise->IsDone(); });
        return promise;
    }

    TestConnector Connector;
};

}  // namespace Brannoc
