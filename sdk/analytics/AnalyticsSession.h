#pragma once

#include "sdk/analytics/AnalyticsStatus.h"
#include "sdk/analytics/AvroAnalytics.h"
#include "sdk/events/AppInitTimeline.h"
#include "sdk/identity/CoppaState.h"

namespace Talvera {

class CommonInjector;
class CoppaService;

/// Follows the app through its start, its pauses and changes of the age state: begins sessions, and sends the
/// events that tell of all that.
class AnalyticsSession final : public Trackable {
public:
    struct Pipeline {
        AvroAnalytics& Avro;
        AnalyticsIdentifiers& Ids;
        AnalyticsSender& Sender;
        AnalyticsStatus& Status;
    };

    /// Boxes what earlier runs have left, and begins the first session.
    AnalyticsSession(const CommonInjector& common, const AnalyticsSettings& settings,
                     const HostCallbacks& callbacks, Pipeline pipeline, CoppaService& coppa);

    /// The game is ready to be asked. Only its first start is reported; after a later one, a return to the
    /// foreground that found no game to ask is made up for.
    void AppInitialize();

private:
    void AppForeground();
    void AppBackground();
    void SetCoppa(const CoppaState& state);
    void CheckSession();
    void SendAppInit(Events::AppInitTimeline timeline);
    void SendForegrounded();
    template <class T>
    void FillDevice(T& event, const AnalyticsCallbacks& game) const;

    const CommonInjector& _common;
    const AnalyticsSettings& _settings;
    const HostCallbacks& _callbacks;
    const Pipeline _pipeline;
    const TextMap _libraryVersions;
    bool _isAppInitialized = false;
    bool _isBackgrounded = true;
    bool _isForegroundUnreported = false;
    bool _needsNewSession = true;
    std::optional<std::int64_t> _backgroundedAt;
    std::int64_t _foregroundSince = 0;
    std::int64_t _latestFrame = 0;
};

}  // namespace Talvera
