#pragma once

#include "core/events/Event.h"
#include "core/tasks/Task.h"
#include "game/services/economy/spending/Receipt.h"

namespace Havrel {

class Context;
class Spending;
class UpsellService;
struct GachaEvent;
struct GachaResultPayload;
struct GachaSummonRequest;
struct GachaSummonResponse;
struct OpenGachaChestResponse;

/// In the server's order.
using GachaResults = std::vector<std::shared_ptr<const GachaResultPayload>>;

struct SummonReceipt : Receipt {
    GachaResults PulledCharacters{};
};

/// Summons characters, and opens the chests that summoning earns.
class SummonService final : public Trackable {
public:
    SummonService(Ref<Context> root, Ref<Spending> spending, Ref<UpsellService> upsells);

    /// A summon has brought recruits for whom there is a pack now.
    Event<> UpgradeOffersCreated;

    /// The gate of `Summon`, for a screen that has to know before it clears the stage.
    bool CheckHasEnough(const GachaEvent& banner, int amount);
    /// A subsequent one is started from the results of the one before.
    Task<SummonReceipt> Summon(const GachaEvent& banner, int amount, bool isSubsequent);
    /// Shows what was in it.
    Task<Receipt> OpenGachaChest();

private:
    Task<SummonReceipt> Send(GachaSummonRequest request);
    Receipt ApplySummon(const GachaSummonRequest& request, const GachaSummonResponse& reply);
    Receipt ApplyChest(const OpenGachaChestResponse& reply);
    void Report(const GachaSummonRequest& request, const GachaResults& pulls, const Receipt& receipt,
                std::span<const std::string> offered) const;

    const Ref<Context> _root;
    const Ref<Spending> _spending;
    const Ref<UpsellService> _upsells;
};

}  // namespace Havrel
