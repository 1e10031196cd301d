#pragma once

#include <string>

#include "data/database/FimbrelDataReference.h"

namespace Havrel {

/// So much of a resource, or whatever the server draws from a pool.
struct RewardObject {
    ResourceDataReference Resource;
    int Amount = 0;
    PoolItemDataReference Pool;

    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("resource", self.Resource);
        field("amount", self.Amount);
        field("pool", self.Pool);
    }
};

}  // namespace Havrel
