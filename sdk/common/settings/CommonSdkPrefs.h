/*
 * Holds the SDK-wide preferences as a plain struct of values with their defaults, and a class that
 * joins it to the loading in `AbstractPrefs`. Loading first resets the struct and then overlays
 * the JSON, so a key missing there ends up at the default given here.
 */
#pragma once

#include "sdk/common/logging/LoggerManager.h"
#include "sdk/common/settings/AbstractPrefs.h"
#include "sdk/common/settings/RuntimeEnvironment.h"
#include "sdk/common/storage/StorageValue.h"
#include "sdk/common/time/Milliseconds.h"

namespace Talvera {

struct CommonSdkValues {
    OrderedDictionary<LoggingEnvironment, Talvera::LogCategories> LogCategories{
        {LoggingEnvironment::All, {}},
        {LoggingEnvironment::Development, {}},
        {LoggingEnvironment::Qa, {}},
        {LoggingEnvironment::Staging, {}},
        {LoggingEnvironment::Production, {}}};
    LogLevel DefaultLogLevel = LogLevel::Info;
    std::optional<std::string> Version;
    // Given to `NetworkState`, these three mean that while online the fifth failure within ten
    // seconds turns it offline, and queries can turn it online again after more than sixty.
    int NetworkStateMaxFailures = 5;
    Milliseconds NetworkStateFailureWindow = std::chrono::seconds(10);
    Milliseconds NetworkStateRecheckDelay = std::chrono::seconds(60);
    Milliseconds HttpServiceTimeout = std::chrono::seconds(10);
    Milliseconds HttpCacheMaxAge = std::chrono::hours(1);
    int HttpCacheMaxSize = 10'000;
    DecimalStorageValue HttpCacheMaxMemoryBytes{1'000'000, DecimalStorageUnits::MB};
    DecimalStorageValue HttpCacheMaxStorageBytes{100'000'000, DecimalStorageUnits::MB};
    Milliseconds HttpCachePruneFrequency = std::chrono::minutes(15);
};

/// The log levels, and what `CommonSettings` begin with.
class CommonSdkPrefs final : public AbstractPrefs, public CommonSdkValues {
public:
    // Hides the base's template of the same name, so callers needn't name the type.
    static CommonSdkPrefs& Instance() { return AbstractPrefs::Instance<CommonSdkPrefs>(); }

    CommonSdkPrefs() : AbstractPrefs("commonSdk") {}

    /// Replaces all log levels by those for every environment and, over them, those for this one.
    void SetLoggers(RuntimeEnvironment environment) const;

private:
    // The cast limits the assignment to the values; the base's key and save state stay untouched.
    void SetDefaults() override { static_cast<CommonSdkValues&>(*this) = {}; }
    void Overlay(const LooseValue& json) override;
};

}  // namespace Talvera
