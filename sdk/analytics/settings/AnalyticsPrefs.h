#pragma once

#include "sdk/common/settings/AbstractPrefs.h"
#include "sdk/common/storage/StorageValue.h"
#include "sdk/common/time/Milliseconds.h"

namespace Talvera {

struct AnalyticsValues {
    /// These two are an editor's switches for two log levels of the development environment.
    bool EventLogging = false;
    bool ValidationLogging = true;

    int MaxEventsPerMessageBox = 1000;
    Milliseconds SessionTimeout = std::chrono::minutes(2);
    Milliseconds IdleSendTimeout{500};
    Milliseconds MaxTimeBetweenSend = std::chrono::seconds(5);
    DecimalStorageValue MaxMemory{10'000'000, DecimalStorageUnits::MB};
    DecimalStorageValue MaxStorage{100'000'000, DecimalStorageUnits::MB};
    Milliseconds HttpTimeout = std::chrono::seconds(10);
};

/// What `AnalyticsSettings` begin with.
class AnalyticsPrefs final : public AbstractPrefs, public AnalyticsValues {
public:
    static constexpr std::string_view EventLogCategory = "Talvera.AnalyticsSdk.AvroAnalytics";

    static AnalyticsPrefs& Instance() { return AbstractPrefs::Instance<AnalyticsPrefs>(); }

    AnalyticsPrefs() : AbstractPrefs("analyticsSdk") {}

private:
    void SetDefaults() override;
    void Overlay(const LooseValue& json) override;
    void DoSave() override;
};

}  // namespace Talvera
