#pragma once

#include "core/life/Trackable.h"
#include "sdk/common/settings/IServiceSettings.h"
#include "sdk/common/storage/StorageDictionary.h"
#include "sdk/common/time/Milliseconds.h"

namespace Talvera {

/// What the settings service last said for each SDK.
class ConfigSettingsCache final : public Trackable {
public:
    static constexpr char SettingsNamespace[] = "Talvera.CommonSdk.Settings";

    explicit ConfigSettingsCache(const StorageDictionaryFactory& factory)
        : _entries(factory.Create(SettingsNamespace)) {}

    /// Overlays the values, however old, and tells whether fresh ones are to be asked for. A value that
    /// doesn't fit is logged and left out.
    bool UpdateSettings(std::string_view serviceName, IServiceSettings& settings);
    /// Null removes the entry.
    void UpdateCache(std::string_view serviceName, const LooseValue& settings, Milliseconds ttl);
    void Clear() { _entries.Clear(); }

private:
    StorageDictionary _entries;
};

}  // namespace Talvera
