/*
 * Reads the shared preferences from JSON and hands their log levels to the `LoggerManager`. A
 * table of fields ties the JSON keys to the members of `CommonSdkValues`. `SetLoggers` works on
 * what was loaded last, so it has to be called again after a reload to take effect.
 */
#include "sdk/common/settings/CommonSdkPrefs.h"

#include "sdk/common/json/JsonFields.h"

namespace Talvera {
namespace {

using Values = CommonSdkValues;

void ReadLogLevels(const LooseValue& json, Values& values) {
    // Merges by environment: one named in the JSON gets a new table, and the others keep what the
    // defaults gave them.
    for (auto& [environment, levels] : FromJsonValue<decltype(values.LogCategories)>(json))
        values.LogCategories.Set(environment, std::move(levels));
}

constexpr JsonField<Values> Fields[] = {
    {"logLevels", nullptr, ReadLogLevels},
    Field<&Values::DefaultLogLevel>("defaultLogLevel"),
    Field<&Values::Version>("version"),
    Field<&Values::NetworkStateMaxFailures>("networkStateMaxFailures"),
    Field<&Values::NetworkStateFailureWindow>("networkStateFailureWindow"),
    Field<&Values::NetworkStateRecheckDelay>("networkStateRecheckDelay"),
    Field<&Values::HttpServiceTimeout>("httpServiceTimeout"),
    Field<&Values::HttpCacheMaxAge>("httpCacheMaxAge"),
    Field<&Values::HttpCacheMaxSize>("httpCacheMaxSize"),
    Field<&Values::HttpCacheMaxMemoryBytes>("httpCacheMaxMemoryBytes"),
    Field<&Values::HttpCacheMaxStorageBytes>("httpCacheMaxStorageBytes"),
    Field<&Values::HttpCachePruneFrequency>("httpCachePruneFrequency"),
};

}  // namespace

void CommonSdkPrefs::Overlay(const LooseValue& json) { Populate<Values>(*this, json, Fields); }

void CommonSdkPrefs::SetLoggers(RuntimeEnvironment environment) const {
    LoggerManager::SetDefaultLogLevel(DefaultLogLevel);
    LoggerManager::ClearCategories();
    // Relies on `LoggingEnvironment` numbering an environment one higher than `RuntimeEnvironment`
    // does: 0 there is 1 here. Change the two enums together.
    const auto own = static_cast<LoggingEnvironment>(static_cast<int>(environment) + 1);
    for (const LoggingEnvironment table : {LoggingEnvironment::All, own}) {
        if (!LogCategories.Contains(table)) continue;
        for (const auto& [prefix, level] : LogCategories[table])
            LoggerManager::AddCategory(prefix, level);
    }
}

}  // namespace Talvera
