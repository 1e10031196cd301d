/*
 * Describes a multiplier for a group of resources, limited to given distribution channels. The
 * event and its group list their payload keys in `Fields`, and IsContentValid judges them
 * together.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/DistributionChannel.h"
#include "data/database/FimbrelDataReference.h"
#include "data/live-events/HubFimbrelEvent.h"

namespace Havrel {

struct ResourceGroupObject {
    std::vector<ResourceDataReference> Resources;

    bool IsValid() const noexcept { return !Resources.empty(); }

    static void Fields(auto& self, auto&& field) { field("resources", self.Resources); }
};

/// Multiplies some of the rewards of the campaign.
struct ResourceMultiplierEvent : HubFimbrelEvent {
    std::optional<ResourceGroupObject> ResourceGroup;
    std::vector<DistributionChannel> DistributionChannels;
    // Starts at 0, which validation refuses, so a payload without the key gives an invalid event.
    int Multiplier = 0;

    // Adds no message when it fails. The order matters: the group is tested for presence before it
    // is asked. An empty list of channels passes.
    bool IsContentValid(std::string& /*error*/) const override {
        return ResourceGroup && ResourceGroup->IsValid() && Multiplier > 0;
    }

    static void Fields(auto& self, auto&& field) {
        field("resourcegroup", self.ResourceGroup);
        field("distributionchannels", self.DistributionChannels);
        field("multiplier", self.Multiplier);
        HubFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
