#pragma once

#include "sdk/common/concurrency/Lazy.h"
#include "sdk/common/context/CommonContext.h"
#include "sdk/common/injection/Scope.h"
#include "sdk/common/platform/AppStateMonitor.h"
#include "sdk/common/platform/LibraryBuildInfo.h"
#include "sdk/common/platform/NetworkState.h"
#include "sdk/common/platform/PlatformIdentifiersFactory.h"
#include "sdk/common/platform/Storage.h"
#include "sdk/common/settings/ConfigSettingsUpdater.h"
#include "sdk/common/storage/StorageQueue.h"
#include "sdk/futures/NativeExecutor.h"

namespace Ostrel {
class GameObject;
}

namespace Talvera {

class OstrelThread;

/// What all SDKs of a scope share: one each, made on first use. Each part stands after those that it uses,
/// and so goes before them.
class CommonInjector final : public IInjector {
    // First, as the settings need it.
    ConfigSettingsCache _settingsCache;
    bool _areSettingsExpired = false;

public:
    static constexpr char ServiceName[] = "Talvera.CommonSdk";

    /// That of the current scope. If there is none yet it gets the default settings, with a warning.
    static CommonInjector& Create();

    explicit CommonInjector(std::optional<Talvera::CommonSettings> settings,
                            std::optional<LogLevel> bootstrapLogLevel = {});
    ~CommonInjector() override;

    void Init() override;

    /// For an SDK that has settings of its own: overlays the cached remote values, and asks for fresh ones
    /// for the next start if it is time.
    void Configure(const std::string& serviceName, IServiceSettings& settings);

    const Talvera::CommonSettings CommonSettings;
    const Talvera::StorageDictionaryFactory StorageDictionaryFactory;
    Talvera::HttpGlobals HttpGlobals;
    const Lazy<Talvera::CommonAppBehavior> CommonAppBehavior;
    const Lazy<Talvera::OstrelThread> OstrelThread;
    const Lazy<IExecutor> Executor;
    const Lazy<Talvera::NativeExecutor> NativeExecutor;
    const Lazy<Talvera::AppStateMonitor> AppStateMonitor;
    const Lazy<Talvera::PlatformIdentifiersFactory> PlatformIdentifiersFactory;
    const Lazy<INetworkState> NetworkState;
    const Lazy<IHttpService> RawHttpService;
    /// With the response cache.
    const Lazy<IHttpService> HttpService;
    const Lazy<Talvera::Storage> Storage;
    const Lazy<Talvera::StorageQueueCache> StorageQueueCache;
    const Lazy<Talvera::LibraryBuildInfo> LibraryBuildInfo;
    const Lazy<Talvera::CommonContext> CommonContext;
    const Lazy<ConfigSettingsUpdater> SettingsUpdater;

private:
    CommonInjector(Talvera::CommonSettings settings, std::optional<LogLevel> bootstrapLogLevel,
                   bool areDefaults);

    Talvera::CommonSettings WithRemoteValues(Talvera::CommonSettings settings);
    std::unique_ptr<Talvera::CommonAppBehavior> CreateCommonAppBehavior();
    std::unique_ptr<IExecutor> CreateExecutor() const;
    std::unique_ptr<Talvera::NativeExecutor> CreateNativeExecutor() const;
    std::unique_ptr<INetworkState> CreateNetworkState() const;
    std::unique_ptr<IHttpService> CreateRawHttpService() const;
    std::unique_ptr<IHttpService> CreateHttpService() const;
    void StartLogging() const;
    void RefreshSettings(const std::string& serviceName) const;

    const std::optional<LogLevel> _bootstrapLogLevel;
    const bool _hasDefaultSettings;
    const std::weak_ptr<Scope> _scope;
    Ref<GameObject> _hostObject;
};

}  // namespace Talvera
