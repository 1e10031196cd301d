#pragma once

#include <string>

#include "core/Namespaces.h"
#include "core/life/Trackable.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// A service that events go to. It can keep some of them for a developer to read.
class AnalyticsProvider : public Trackable {
public:
    /// As it stands in the backend's list of disabled services.
    virtual std::string_view GetName() const = 0;
    virtual std::string GetEventPath() const = 0;

    void AddDebugEvent(const std::string& eventName, std::string eventJson, std::string contractJson);
    /// They are forgotten, whether or not they could be written.
    void WriteAllDebugEventsToDisk(std::int64_t accountId);

    /// Counts at the next start.
    bool Enabled = true;
    bool Initialized = false;

private:
    OrderedDictionary<std::string, std::string> _debugEvents;
    OrderedDictionary<std::string, std::string> _debugEventContracts;
};

}  // namespace Havrel
