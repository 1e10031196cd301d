#include "sdk/analytics/settings/AnalyticsPrefs.h"

#include "sdk/analytics/upload/EventValidator.h"
#include "sdk/common/json/JsonFields.h"
#include "sdk/common/settings/CommonSdkPrefs.h"

namespace Talvera {
namespace {

using Values = AnalyticsValues;

constexpr JsonField<Values> Fields[] = {
    Field<&Values::EventLogging>("eventLogging"),
    Field<&Values::ValidationLogging>("validationLogging"),
    Field<&Values::MaxEventsPerMessageBox>("maxEventsPerMessageBox"),
    Field<&Values::SessionTimeout>("sessionTimeout"),
    Field<&Values::IdleSendTimeout>("idleSendTimeout"),
    Field<&Values::MaxTimeBetweenSend>("maxLatency"),
    Field<&Values::MaxMemory>("maxMemory"),
    Field<&Values::MaxStorage>("maxStorage"),
    Field<&Values::HttpTimeout>("httpTimeout"),
};

LogCategories& DevelopmentLevels() {
    return CommonSdkPrefs::Instance().LogCategories.GetOrAdd(LoggingEnvironment::Development);
}

}  // namespace

void AnalyticsPrefs::SetDefaults() {
    static_cast<Values&>(*this) = {};
    const std::optional<LogLevel> events = DevelopmentLevels().TryGet(EventLogCategory);
    const std::optional<LogLevel> validation = DevelopmentLevels().TryGet(EventValidator::LogCategory);
    if (events) EventLogging = *events == LogLevel::Debug;
    if (validation) ValidationLogging = *validation == LogLevel::Warn;
    if (!events || !validation) DoSave();
}

void AnalyticsPrefs::Overlay(const LooseValue& json) { Populate<Values>(*this, json, Fields); }

void AnalyticsPrefs::DoSave() {
    DevelopmentLevels().Set(EventLogCategory, EventLogging ? LogLevel::Debug : LogLevel::None);
    DevelopmentLevels().Set(EventValidator::LogCategory, ValidationLogging ? LogLevel::Warn : LogLevel::None);
    CommonSdkPrefs::Instance().Save();
}

}  // namespace Talvera
