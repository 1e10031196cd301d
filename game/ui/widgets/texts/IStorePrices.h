#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

struct StorePrice {
    /// As the store words it, with its currency.
    std::string Text;
    float Amount = 0;
};

/// What products cost in real money. The shop knows.
class IStorePrices {
public:
    /// None for a product that the store doesn't have.
    virtual std::optional<StorePrice> FindPrice(std::string_view productKey) const = 0;

protected:
    ~IStorePrices() = default;
};

}  // namespace Havrel
