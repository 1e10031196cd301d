#include "sdk/analytics/settings/AnalyticsCallbacks.h"

namespace Talvera {

const AnalyticsCallbacks& AnalyticsCallbacks::WithoutGame() {
    static const AnalyticsCallbacks callbacks{
        .GameBalances = [] { return Events::GameBalances{Events::UUID::Create()}; },
        .SessionStartCustomData = [] { return std::nullopt; },
        .SessionEndCustomData = [] { return std::nullopt; },
        .ConnectionType = [] { return Events::ConnectionType::Offline; }};
    return callbacks;
}

}  // namespace Talvera
