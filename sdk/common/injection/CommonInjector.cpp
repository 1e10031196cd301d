#include "sdk/common/injection/CommonInjector.h"

#include "engine/application/Application.h"
#include "engine/application/SystemInfo.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/HiddenObject.h"
#include "sdk/common/caches/FileSystemCache.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/http/CachedHttpService.h"
#include "sdk/common/http/HttpTransport.h"
#include "sdk/common/platform/GooglePlatformIdentifiersNative.h"
#include "sdk/common/settings/CommonSdkPrefs.h"
#include "sdk/futures/engine/OstrelCommonAppBehavior.h"
#include "sdk/futures/engine/OstrelExecutor.h"
#include "sdk/futures/engine/OstrelNativeExecutor.h"
#include "sdk/futures/system/SystemExecutor.h"
#include "support/bytes/Guid.h"

namespace Talvera {
namespace {

constexpr Logger InjectorLog("Talvera.CommonSdk.Injection.CommonInjector");
constexpr char DictionaryFolder[] = "LocalDictionary";

bool InOstrel() { return CommonSettings::InOstrel; }
bool OnPhone() { return InOstrel() && Application::CurrentActivity() && Application::Classes(); }

/// In the engine it stays where it is even when the game has moved the SDK's data.
std::string SettingsCacheRoot(const CommonSettings& settings) {
    return AddPath(
        InOstrel() ? AddPath(Application::PersistentDataPath(), SdkFolderName) : settings.ApplicationDataPath,
        DictionaryFolder);
}

std::unique_ptr<PlatformIdentifiersNative> CreateIdentifiersNative() {
    if (!OnPhone()) return std::make_unique<PlatformIdentifiersNative>();
    return std::make_unique<GooglePlatformIdentifiersNative>(Application::CurrentActivity(),
                                                             Application::Classes());
}

std::shared_ptr<PlatformObject> CreateStatFs() {
    return OnPhone() ? Application::Classes()->New("android.os.StatFs", {Application::PersistentDataPath()})
                     : nullptr;
}

std::string CategoryLines() {
    std::vector<std::string> lines;
    for (const auto& [prefix, level] : LoggerManager::Categories())
        lines.push_back(fmt::format("{}: {}", prefix, EnumName(level)));
    return fmt::to_string(fmt::join(lines, "\n"));
}

std::shared_ptr<ILogWriter> CreateLogWriter() {
    if (!InOstrel()) return std::make_shared<ConsoleLoggerWriter>();
    return std::make_shared<OstrelLoggerWriter>();
}

}  // namespace

CommonInjector& CommonInjector::Create() {
    return InjectorScope::GetCurrentScope()->GetInjector<CommonInjector>(
        [] { return std::make_unique<CommonInjector>(std::nullopt); });
}

CommonInjector::CommonInjector(std::optional<Talvera::CommonSettings> settings,
                               std::optional<LogLevel> bootstrapLogLevel)
    : CommonInjector(settings ? *settings : Talvera::CommonSettings(), bootstrapLogLevel, !settings) {}

CommonInjector::CommonInjector(Talvera::CommonSettings settings, std::optional<LogLevel> bootstrapLogLevel,
                               bool areDefaults)
    : _settingsCache(Talvera::StorageDictionaryFactory(SettingsCacheRoot(settings))),
      CommonSettings(WithRemoteValues(std::move(settings))),
      StorageDictionaryFactory(AddPath(CommonSettings.ApplicationDataPath, DictionaryFolder)),
      HttpGlobals{.Timeout = ToTimeoutMs(CommonSettings.HttpServiceTimeout)},
      CommonAppBehavior([this] { return CreateCommonAppBehavior(); }),
      OstrelThread([this] {
          return std::make_unique<Talvera::OstrelThread>(*CommonAppBehavior,
                                                         CommonSettings.FramesPerThreadCheck);
      }),
      Executor([this] { return CreateExecutor(); }),
      NativeExecutor([this] { return CreateNativeExecutor(); }),
      AppStateMonitor([this] { return std::make_unique<Talvera::AppStateMonitor>(*CommonAppBehavior); }),
      PlatformIdentifiersFactory([this] {
          return std::make_unique<Talvera::PlatformIdentifiersFactory>(CreateIdentifiersNative(), *Executor);
      }),
      NetworkState([this] { return CreateNetworkState(); }),
      RawHttpService([this] { return CreateRawHttpService(); }),
      HttpService([this] { return CreateHttpService(); }),
      Storage([this] {
          return std::make_unique<Talvera::Storage>(CommonSettings.ApplicationDataPath, *Executor,
                                                    CreateStatFs());
      }),
      StorageQueueCache(
          [this] { return std::make_unique<Talvera::StorageQueueCache>(StorageDictionaryFactory); }),
      LibraryBuildInfo([this] {
          return std::make_unique<Talvera::LibraryBuildInfo>(CommonSettings.ApplicationVersion.value_or(""),
                                                             CommonSettings.ApplicationDataPath);
      }),
      CommonContext([this] {
          return std::make_unique<Talvera::CommonContext>(CommonSettings,
                                                          PlatformIdentifiersFactory->DeviceId(), *Executor);
      }),
      SettingsUpdater([this] {
          return std::make_unique<ConfigSettingsUpdater>(CommonSettings.SettingsEndpointUri, *HttpService,
                                                         _settingsCache);
      }),
      _bootstrapLogLevel(bootstrapLogLevel),
      _hasDefaultSettings(areDefaults),
      _scope(InjectorScope::GetCurrentScope()) {}

CommonInjector::~CommonInjector() {
    if (Executor.IsValueCreated()) LoggerManager::RemoveExecutor(*Executor);
    Destroy(_hostObject);
}

void CommonInjector::Init() {
    StartLogging();
    if (_hasDefaultSettings) {
        InjectorLog.Warn(
            "You should initialize the CommonSettings by call OstrelCommonService.Init() before initializing "
            "any "
            "other SDKs. This will be required for some SDKs to function properly in the future.");
    }
    if (!CommonSettings.AnalyticsMarket())
        InjectorLog.Error("You must specify the AnalyticsMarket Id in the CommonSettings!");
    if (_areSettingsExpired) RefreshSettings(ServiceName);
    if (!InjectorLog.IsLevelEnabled(LogLevel::Info)) return;
    InjectorLog.Info("Log Levels:\nDefault: {0}\n{1}", EnumName(LoggerManager::DefaultLogLevel()),
                     CategoryLines());
    InjectorLog.Info("Using CommonSettings:\n{}", CommonSettings.ToString());
}

void CommonInjector::Configure(const std::string& serviceName, IServiceSettings& settings) {
    if (_settingsCache.UpdateSettings(serviceName, settings)) RefreshSettings(serviceName);
    if (InjectorLog.IsLevelEnabled(LogLevel::Info))
        InjectorLog.Info("Settings for {0}:\n{1}", serviceName, settings.ToString());
}

CommonSettings CommonInjector::WithRemoteValues(Talvera::CommonSettings settings) {
    // Already here, so that it is told what is wrong with them.
    LoggerManager::AddWriter(LoggerManager::DefaultLoggerWriterId, CreateLogWriter());
    _areSettingsExpired = _settingsCache.UpdateSettings(ServiceName, settings);
    return settings;
}

std::unique_ptr<CommonAppBehavior> CommonInjector::CreateCommonAppBehavior() {
    if (!InOstrel()) return std::make_unique<Talvera::CommonAppBehavior>();
    _hostObject = GameObject::Create(ServiceName);
    _hostObject->SetHidden(HideFlags::HideAndDontSave);
    _hostObject->AddComponent<HiddenObject>();
    auto behavior = std::make_unique<OstrelCommonAppBehavior>(*_hostObject);
    // Nothing of the SDK works without frames, so it ends with them.
    behavior->OnHostDestroyed += [scope = _scope] {
        if (const auto alive = scope.lock()) alive->Dispose();
    };
    return behavior;
}

std::unique_ptr<IExecutor> CommonInjector::CreateExecutor() const {
    if (!InOstrel()) return std::make_unique<ThreadExecutor>();
    return std::make_unique<OstrelExecutor>(*OstrelThread);
}

std::unique_ptr<NativeExecutor> CommonInjector::CreateNativeExecutor() const {
    if (!InOstrel()) return std::make_unique<Talvera::NativeExecutor>(*Executor);
    return std::make_unique<OstrelNativeExecutor>(*Executor, *CommonAppBehavior);
}

std::unique_ptr<INetworkState> CommonInjector::CreateNetworkState() const {
    const Talvera::NetworkState::Limits limits{CommonSettings.NetworkStateMaxFailures,
                                               CommonSettings.NetworkStateFailureWindow,
                                               CommonSettings.NetworkStateRecheckDelay};
    return std::make_unique<Talvera::NetworkState>(limits, [] {
        return !InOstrel() || SystemInfo::InternetReachability() != InternetReachability::NotReachable;
    });
}

std::unique_ptr<IHttpService> CommonInjector::CreateRawHttpService() const {
    if (!InOstrel()) return std::make_unique<WebClientHttpService>(*Executor, HttpGlobals, *NetworkState);
    return std::make_unique<OstrelWebRequestHttpService>(*Executor, HttpGlobals, *NetworkState);
}

std::unique_ptr<IHttpService> CommonInjector::CreateHttpService() const {
    const CacheLimits limits{.MaxSize = CommonSettings.HttpCacheMaxSize,
                             .MaxBytes = CommonSettings.HttpCacheMaxStorageBytes,
                             .MaxAge = CommonSettings.HttpCacheMaxAge,
                             .PruneFrequency = CommonSettings.HttpCachePruneFrequency};
    auto cache = std::make_unique<FileSystemCache<HttpCacheEntry, HttpCachePersister>>(
        AddPath(CommonSettings.ApplicationCachePath, "http-cache"), FileCacheOptions{limits, true},
        *Executor);
    return std::make_unique<CachedHttpService>(*RawHttpService, *Executor, std::move(cache));
}

void CommonInjector::StartLogging() const {
    CommonSdkPrefs::Instance().SetLoggers(CommonSettings.RuntimeEnvironment);
    if (_bootstrapLogLevel) LoggerManager::SetDefaultLogLevel(*_bootstrapLogLevel);
    LoggerManager::SetExecutor(&*Executor);
}

void CommonInjector::RefreshSettings(const std::string& serviceName) const {
    const DeviceId& device = PlatformIdentifiersFactory->DeviceId();
    SettingsUpdater->Load({.DeviceId = device.IsKnown() ? device.Id : Guid().ToString(),
                           .ServiceName = serviceName,
                           .ZvGameId = CommonSettings.ZvGameId,
                           .GameVersion = CommonSettings.ApplicationVersion,
                           .RuntimeEnvironment = CommonSettings.RuntimeEnvironment},
                          CommonSettings.SettingsTtl);
}

}  // namespace Talvera
