#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "core/life/Trackable.h"
#include "support/collections/OrderedDictionary.h"

namespace OvrinNet {

/// The ids by which analytics and attribution services know this installation.
struct AnalyticsInformation final : Trackable {
    // The keys of `AdjustConfiguration`.
    static constexpr std::string_view GooglePlayStoreAdvertisingId = "gpsAdid";
    static constexpr std::string_view IdForAdvertisers = "idfa";
    static constexpr std::string_view IdForVendors = "idfv";
    static constexpr std::string_view AdjustId = "adid";

    std::optional<std::int64_t> AmplitudeSessionId;
    OrderedDictionary<std::string, std::string> AdjustConfiguration;
};

}  // namespace OvrinNet
