/*
 * Gathers what the summon rules need from the context (the player's gacha state, the resources,
 * the database and the current UTC time) and passes it to the overloads that take these directly.
 * The lookups by id, character or currency all search the filtered list of present banners, so a
 * banner left out there can't be found by them either. Every call reads its inputs anew.
 */
#include "game/services/economy/summons/GachaUtil.h"

#include "data/EventsState.h"
#include "data/GachaState.h"
#include "data/ResourceState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "support/text/LetterCase.h"

namespace Havrel::GachaUtil {
namespace {

std::shared_ptr<const GachaState> StateOf(Context& context) {
    return context.GetBinding<PlayerStateService>()->Get<GachaState>();
}

const ResourceState& ResourcesOf(Context& context) {
    return *context.GetBinding<ResourceModel>()->ResourceState();
}

// Builds the filtered list on each call and returns the first match in its order. The shared
// pointer is copied out, so the banner outlives the list.
Banner FirstWhere(Context& context, const auto& holds) {
    for (const Banner& banner : GetFilteredGachaEvents(context)) {
        if (holds(*banner)) return banner;
    }
    return nullptr;
}

// An entry whose character reference is null counts as no match.
bool Offers(const GachaGroupObject& group, std::string_view characterUid) {
    return std::ranges::any_of(group.Characters, [&](const GachaCharacterObject& entry) {
        const auto& character = entry.CharacterParameter.Reference();
        return character && character->Uid == characterUid;
    });
}

}  // namespace

std::vector<Banner> GetFilteredGachaEvents(Context& context) {
    auto banners = context.GetBinding<FimbrelService>()->GetEvents<GachaEvent>(Temporality::Present);
    if (!context.GetBinding<PlayerStateService>()->Get<EventsState>()->HasCompletedTrialBattlePass) {
        // Compared in lower case, so an id such as "BattlePass_1" is dropped as well while the
        // trial isn't completed.
        std::erase_if(banners, [](const Banner& banner) {
            return ToLower(banner->GachaID).find("battlepass") != std::string::npos;
        });
    }
    return banners;
}

Banner GetGachaEventById(Context& context, std::string_view gachaId) {
    return FirstWhere(context, [&](const GachaEvent& banner) { return banner.GachaID == gachaId; });
}

Banner GetGachaEventByCharacterId(Context& context, std::string_view characterUid) {
    return FirstWhere(context, [&](const GachaEvent& banner) {
        // One group that offers the character is enough. If several banners do, the earliest in
        // the list is returned.
        return std::ranges::any_of(banner.GachaGroups,
                                   [&](const auto& group) { return Offers(group, characterUid); });
    });
}

GachaCostPayload GetGachaCost(Context& context, const GachaEvent& banner) {
    return GetGachaCost(banner, ResourcesOf(context), *context.GetBinding<IDatabaseService>());
}

GachaPrice GetGachaPrice(Context& context, const GachaEvent& banner, int pulls) {
    // The clock is read at the call, so a price shouldn't be kept: the same banner may give
    // another one later.
    return GetGachaPrice(banner, pulls, *StateOf(context), ResourcesOf(context),
                         *context.GetBinding<IDatabaseService>(), TimeUtil::GetUtcUnixTimestampMs());
}

bool CanUseFreePull(Context& context, const GachaEvent& banner) {
    return CanUseFreePull(banner, *StateOf(context), TimeUtil::GetUtcUnixTimestampMs());
}

std::int64_t GetExpectedResetTimestamp(Context& context, const GachaEvent& banner) {
    return GetExpectedResetTimestamp(banner, *StateOf(context));
}

int GetNumberOfFreeGachaPullAvailable(Context& context) {
    // Counts banners and not pulls: three banners, two of them with a free pull, give 2.
    return static_cast<int>(std::ranges::count_if(GetFilteredGachaEvents(context), [&](const Banner& banner) {
        return CanUseFreePull(context, *banner);
    }));
}

std::int64_t GetGachaPullAvailable(Context& context, const GachaEvent& banner) {
    return GetGachaPullAvailable(banner, ResourcesOf(context));
}

std::int64_t GetNumberOfBasicGachaPullAvailable(Context& context) {
    // Only the first banner that uses the basic currency is asked; without one the answer is 0.
    const Banner basic = FirstWhere(context, UsesBasicCurrency);
    return basic ? GetGachaPullAvailable(context, *basic) : 0;
}

std::int64_t GetNumberOfNotificationForBasicGachaPullAvailable(Context& context) {
    const std::int64_t pulls = GetNumberOfBasicGachaPullAvailable(context);
    // Full multi-summons plus the single pulls left over. With a multi-summon of 10, 23 pulls give
    // 2 + 3 = 5 and 7 pulls give 0 + 7 = 7.
    return pulls / MultiSummonValue + pulls % MultiSummonValue;
}

}  // namespace Havrel::GachaUtil
