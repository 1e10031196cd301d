#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "core/life/Trackable.h"
#include "models/shop/UpsellModel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
struct UpsellState;
struct UpsellsState;

/// The upsells of the design.
class UpsellsModel : public Trackable {
public:
    /// No two may gain the same resource.
    void Initialize(const IDatabaseService& database);

    // The state of an upsell that the design no longer has is logged and skipped.
    void ApplyStateData(const UpsellsState& state);
    void ApplyStateData(std::shared_ptr<UpsellState> state, std::string_view upsellUid);

    // Null when there is none
    std::shared_ptr<UpsellModel> TryGetUpsellByUid(std::string_view uid) const;
    std::shared_ptr<UpsellModel> TryGetUpsellByResourceUid(std::string_view resourceUid) const;

private:
    OrderedDictionary<std::string, std::shared_ptr<UpsellModel>> _byUid;
    OrderedDictionary<std::string, std::shared_ptr<UpsellModel>> _byResourceUid;
};

}  // namespace Havrel
