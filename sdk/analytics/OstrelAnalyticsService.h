#pragma once

#include "sdk/analytics/AnalyticsService.h"

namespace Talvera {

/// Where a game starts its analytics, after `OstrelCommonService` and once it has told the age state.
class OstrelAnalyticsService {
public:
    /// While analytics run, as after a restart of the game's boot, it only replaces the callbacks: the
    /// session goes on.
    static void Init(AnalyticsSettings settings, AnalyticsCallbacks callbacks);

    /// Fails before `Init`. It lives as long as the frame loop.
    static AnalyticsService& Service();
};

}  // namespace Talvera
