#pragma once

#include <string>
#include <vector>

#include "data/live-events/HvFimbrelEvent.h"

namespace Havrel {

struct DatabaseOverrideObject {
    std::string OriginalKey;
    std::string OverrideKey;

    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("originalkey", self.OriginalKey);
        field("overridekey", self.OverrideKey);
    }
};

/// Has other design databases loaded in place of the regular ones, for experiments.
struct DatabaseEvent : HvFimbrelEvent {
    std::vector<DatabaseOverrideObject> DatabaseOverride;

    bool IsContentValid(std::string& error) const override;

    static void Fields(auto& self, auto&& field) {
        field("databaseoverride", self.DatabaseOverride);
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
