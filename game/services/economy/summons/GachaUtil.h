#pragma once

#include <string_view>
#include <vector>

#include "models/summons/GachaRules.h"

namespace Havrel {

class Context;

// The rules of the summons for this player, now. Any context will do, and nothing is cached.
namespace GachaUtil {

using Banner = std::shared_ptr<const GachaEvent>;

/// In the server's order. Those of the battle pass only once its trial has been completed.
std::vector<Banner> GetFilteredGachaEvents(Context& context);
// Null when there is none among those.
Banner GetGachaEventById(Context& context, std::string_view gachaId);
Banner GetGachaEventByCharacterId(Context& context, std::string_view characterUid);

GachaCostPayload GetGachaCost(Context& context, const GachaEvent& banner);
GachaPrice GetGachaPrice(Context& context, const GachaEvent& banner, int pulls);

bool CanUseFreePull(Context& context, const GachaEvent& banner);
std::int64_t GetExpectedResetTimestamp(Context& context, const GachaEvent& banner);
int GetNumberOfFreeGachaPullAvailable(Context& context);
/// Of any banner.
inline bool CanUseFreePull(Context& context) { return GetNumberOfFreeGachaPullAvailable(context) > 0; }

std::int64_t GetGachaPullAvailable(Context& context, const GachaEvent& banner);
std::int64_t GetNumberOfBasicGachaPullAvailable(Context& context);
/// The presses that it takes to use them all: tens first, then single ones.
std::int64_t GetNumberOfNotificationForBasicGachaPullAvailable(Context& context);

}  // namespace GachaUtil

}  // namespace Havrel
