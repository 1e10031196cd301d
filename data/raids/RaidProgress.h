#pragma once

#include <memory>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

struct GetGuildStorageResponse;
struct GuildState;
struct RaidBossResult;
struct RaidBossTierContributions;

/// A raid in which nothing has happened. The constant one is shared.
std::shared_ptr<RaidBossResult> CreateEmptyHistory();
const RaidBossResult& EmptyRaidBossResult();

/// What the members of the guild have done to a tier, counted from 0. Nothing yet for tiers beyond the stored
/// ones.
const RaidBossTierContributions& GetContributions(const RaidBossResult& result, int tier);

int GetTotalDamageDoneToCurrentTier(const RaidBossResult& result);

/// The tier whose reward the player can claim next in that raid event, be it the current or the previous one;
/// 0 for any other.
int GetNextTierToClaimForEvent(const GuildState& guild, std::string_view eventTrackingId) noexcept;

/// Whether the server has sent what the guild has reached, and what the player has.
bool IsValid(const GetGuildStorageResponse& response) noexcept;

}  // namespace Havrel
