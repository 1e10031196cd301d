#pragma once

#include <cstdint>
#include <memory>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct CurrencyRessource;
struct GachaEvent;
struct GachaState;
struct ResourceState;

// What a banner costs and when it is free. The server goes by the same rules.
namespace GachaUtil {

inline constexpr int MultiSummonValue = 10;

/// Without the free pull.
struct GachaCostPayload {
    std::shared_ptr<const CurrencyRessource> Summon1Currency;
    int Summon1Cost = 0;
    std::shared_ptr<const CurrencyRessource> Summon10Currency;
    int Summon10Cost = 0;
};

/// What one press of a summon button takes.
struct GachaPrice {
    std::shared_ptr<const CurrencyRessource> Currency;
    int Amount = 0;
    bool IsFreePull = false;
};

/// In the banner's own currency while the player holds enough of it, and else in gems if it takes those.
GachaCostPayload GetGachaCost(const GachaEvent& banner, const ResourceState& resources,
                              const IDatabaseService& database);
GachaPrice GetGachaPrice(const GachaEvent& banner, int pulls, const GachaState& state,
                         const ResourceState& resources, const IDatabaseService& database, std::int64_t now);

bool CanUseFreePull(const GachaEvent& banner, const GachaState& state, std::int64_t now);
/// When the free pull that was taken last comes back.
std::int64_t GetExpectedResetTimestamp(const GachaEvent& banner, const GachaState& state);
/// The banner's first daily reset after that moment.
std::int64_t GetResetAfter(const GachaEvent& banner, std::int64_t timestamp);

bool UsesBasicCurrency(const GachaEvent& banner);
/// How many pulls the banner's own currency pays for.
std::int64_t GetGachaPullAvailable(const GachaEvent& banner, const ResourceState& resources);

}  // namespace GachaUtil

}  // namespace Havrel
