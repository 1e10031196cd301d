/*
 * Builds the analytics pipeline as the members of one object and gives access to its service. Init
 * hands ScopedService a factory for that object and then puts the callbacks in. The members hold
 * references to one another, so the order of their declarations matters, and building the session
 * already sends events.
 */
#include "sdk/analytics/OstrelAnalyticsService.h"

#include "engine/application/Application.h"
#include "sdk/analytics/store/FileSystemPersister.h"
#include "sdk/analytics/upload/AnalyticsSender.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/injection/CommonInjector.h"
#include "sdk/common/injection/ScopedService.h"
#include "sdk/identity/OstrelCoppaService.h"
#include "sdk/identity/OstrelNopraService.h"

namespace Talvera {
namespace {

constexpr char ServiceName[] = "Talvera.AnalyticsSdk";

std::optional<AnalyticsIdentifiers::Accumulator::Pair> UnlessEmpty(Events::IdType type,
                                                                   const std::string& value) {
    // No pair at all for an empty value, so that the provider doesn't offer an empty id.
    if (value.empty()) return std::nullopt;
    return std::pair(type, value);
}

}  // namespace

/// The parts of the pipeline, each after those that it uses.
class AnalyticsInjector final : public IInjector {
public:
    AnalyticsInjector(AnalyticsSettings settings, const AnalyticsCallbacks& callbacks)
        : _settings(Configured(std::move(settings))), _callbacks(callbacks) {}

    // Assigned in place, because _ids, _avro and _session hold references to this very member and
    // so see the new callbacks without being rebuilt.
    void Replace(const AnalyticsCallbacks& callbacks) { _callbacks = HostCallbacks(callbacks); }
    AnalyticsService& Service() noexcept { return _service; }

private:
    AnalyticsSettings Configured(AnalyticsSettings settings) const {
        _common.Configure(ServiceName, settings);
        return settings;
    }

    std::string PrepareStorePath() const {
        const std::string path = AddPath(_common.CommonSettings.ApplicationDataPath, ServiceName);
        // Runs while _persister's arguments are worked out, so Migrate is done before the
        // persister is constructed with this path.
        if (CommonSettings::InOstrel) FileSystemPersister::Migrate(Application::PersistentDataPath(), path);
        return path;
    }

    AnalyticsIdentifiers& WithOwnProviders(AnalyticsIdentifiers& ids) const {
        // Both lambdas hold references and read the value at each call, so an id that turns up
        // later is used from then on.
        ids.Providers().AddProvider([&nopra = OstrelNopraService::Service()] {
            return UnlessEmpty(Events::IdType::Nopra, nopra.GetNopra());
        });
        ids.Providers().AddProvider([&common = _common.CommonSettings] {
            return UnlessEmpty(Events::IdType::FacebookId, common.FacebookId.value_or(""));
        });
        return ids;
    }

    // Has to stay first: Configured and PrepareStorePath use it while later members are being
    // built.
    CommonInjector& _common = CommonInjector::Create();
    const AnalyticsSettings _settings;
    HostCallbacks _callbacks;
    AnalyticsIdentifiers _ids{_callbacks, _settings, *_common.PlatformIdentifiersFactory,
                              _common.StorageDictionaryFactory, *_common.Executor};
    AnalyticsStatus _status;
    FileSystemPersister _persister{PrepareStorePath(), _settings.MaxStorageBytes, _status};
    MemoryAnalyticsStore _store{_settings.MaxMemoryBytes,
                                _persister,
                                _status,
                                {_common.LibraryBuildInfo->ForAssembly(ServiceName).Version, "Ostrel"}};
    AnalyticsSender _sender{
        _store,
        *_common.Executor,
        _status,
        {*_common.HttpService, _settings.CollectorEndpointUri, _settings.CollectorMode},
        {_settings.MaxEventsPerRequest, _settings.IdleSendTimeoutMs, _settings.MaxTimeBetweenSendMs}};
    // The providers join here, before _session is built, so that even its first events can carry
    // their ids.
    AvroAnalytics _avro{_common.CommonSettings, _callbacks, WithOwnProviders(_ids), _sender};
    const AnalyticsSession::Pipeline _pipeline{_avro, _ids, _sender, _status};
    // Its constructor sends events and subscribes to the app, so everything that it uses has to
    // stand above.
    AnalyticsSession _session{_common, _settings, _callbacks, _pipeline, OstrelCoppaService::Service()};
    AnalyticsService _service{_pipeline, _session};
};

void OstrelAnalyticsService::Init(AnalyticsSettings settings, AnalyticsCallbacks callbacks) {
    ScopedService<AnalyticsInjector>::InitService([&] {
        // Only this factory uses the settings, so they may be moved. The callbacks are needed
        // again for Replace, so they are not.
        return std::make_unique<AnalyticsInjector>(std::move(settings), callbacks);
    }).Replace(callbacks);
}

AnalyticsService& OstrelAnalyticsService::Service() {
    return ScopedService<AnalyticsInjector>::GetService().Service();
}

}  // namespace Talvera
