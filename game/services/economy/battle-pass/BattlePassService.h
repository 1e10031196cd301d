#pragma once

#include <memory>
#include <optional>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"
#include "data/BattlePassClaimRewardResponse.h"
#include "data/BattlePassCompleteTrialResponse.h"
#include "data/BattlePassEventState.h"
#include "data/BattlePassSkipTierResponse.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "data/live-events/shop/ShopPriceObject.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/spending/Receipt.h"
#include "models/battle-pass/BattlePassStanding.h"
#include "models/battle-pass/BattlePassUtil.h"

namespace Havrel {

class Context;
class FimbrelService;
class PlayerStateService;
class Spending;
class UpsellService;

/// Knows which season runs and where the player stands in it, and sends the commands of the pass. One that
/// the standing doesn't allow is refused without being sent.
class BattlePassService final : public Trackable {
public:
    BattlePassService(Ref<Context> root, Ref<FimbrelService> liveEvents, Ref<PlayerStateService> states,
                      Ref<Spending> spending, Ref<UpsellService> upsells);

    /// Tiers have been claimed, or the pass has been bought or replaced.
    Event<> StandingChanged;

    /// Null when none runs.
    std::shared_ptr<const BattlePassEvent> GetActiveBattlePassEvent() const;
    bool HasActiveBattlePass() const { return GetActiveBattlePassEvent() != nullptr; }
    /// Whether one runs, and the player may take part.
    bool IsOpen() const;
    /// None without a season, or without a state.
    std::optional<BattlePassStanding> Standing() const;
    int GetTierClaimableCount() const;

    Task<Receipt> ClaimTier(int tierIndex, PseudoEnums::Faction faction);
    /// Up to that tier. The receipt's changes are without the price, and so tell what the tiers have paid.
    Task<Receipt> SkipTier(int tierIndex);
    Task<Receipt> BuyBattlePass(bool isPremium);
    /// The regular seasons count from this call on, unless it fails.
    Task<Receipt> CompleteTrial();

private:
    void TryBeginSeason();
    Receipt ApplyClaim(const BattlePassClaimRewardResponse& reply, const BattlePassStanding& before);
    Receipt ApplySkip(const BattlePassSkipTierResponse& reply, const BattlePassStanding& before);
    Receipt ApplyCompletion(const BattlePassCompleteTrialResponse& reply);
    void Store(std::shared_ptr<BattlePassEventState> state);
    bool CanPay(const ShopCostObject& cost, int times) const;

    const Ref<Context> _root;
    const Ref<FimbrelService> _liveEvents;
    const Ref<PlayerStateService> _states;
    const Ref<Spending> _spending;
    const Ref<UpsellService> _upsells;
};

}  // namespace Havrel
