/*
 * Picks the icon, frame and duplicate mark for a resource and passes them to the tile's setters.
 */
#include "game/ui/widgets/rewards/RewardUtil.h"

#include "data/PlayerProfileTitleData.h"
#include "data/RewardConfig.h"
#include "data/SpriteDataRef.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/resources/ResourceAmounts.h"
#include "data/resources/ResourceKinds.h"
#include "data/rewards/RewardFrames.h"

namespace Havrel {

void RewardUtil::SetupRewardComponent(RewardComponent& tile,
                                      const std::shared_ptr<const ResourceData>& resource,
                                      std::int64_t amount, const IDatabaseService& database,
                                      RewardMarks marks, const ResourceState* owned) {
    const auto config = database.GetConfig<RewardConfig>();
    const bool isTitle = RecordCast<PlayerProfileTitleData>(resource.get()) != nullptr;
    // Overwrites what the caller put in this mark; without `owned` or a resource it is false.
    marks.IsDuplicate =
        owned && resource && IsPlayerProfileResource(*resource) && HasResource(*owned, UidOf(*resource));
    // A title takes the shared icon from the config; for the rest, the empty reference makes
    // `SetReward` use the resource's own icon.
    tile.SetReward(resource.get(), amount,
                   isTitle ? SpriteBundledRef(config->PlayerTitleIcon) : SpriteBundledRef(), marks);
    tile.SetFrame(RewardFrames(*config).GetRewardFrame(resource.get(), database));
    tile.SetInspectableResource(resource);
}

}  // namespace Havrel
