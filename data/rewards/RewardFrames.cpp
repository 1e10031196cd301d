/*
 * Picks the frame for a reward's icon by the class of its resource. GetRewardFrame sends gear to
 * GetGearItemFrame, which reads the sprites from the rarity, and gives the default frame for the
 * rest.
 */
#include "data/rewards/RewardFrames.h"

#include "data/GearItemRarityData.h"
#include "data/GearItemResource.h"
#include "data/RewardConfig.h"
#include "data/database/DataExtensionMethods.h"
#include "data/rewards/Reward.h"

namespace Havrel {

// Built once from the config and then shared by all rewards without a rarity.
RewardFrames::RewardFrames(const RewardConfig& config)
    : _default(std::make_shared<const RewardFrame>(
          RewardFrame{config.DefaultRarityBackground, config.DefaultShadow, config.DefaultMarkOverlay})) {}

std::shared_ptr<const RewardFrame> RewardFrames::GetGearItemFrame(const GearItemResource& item,
                                                                  const IDatabaseService& database) const {
    const auto rarity = GetData<GearItemRarityData>(item.Rarity, database);
    ThrowIfNull(rarity, "rarity");
    // Makes a new frame per call, so equal rarities don't give equal pointers.
    return std::make_shared<const RewardFrame>(
        RewardFrame{rarity->Background, rarity->Shadow, rarity->CheckMarkOverlay});
}

std::shared_ptr<const RewardFrame> RewardFrames::GetRewardFrame(const ResourceData* resource,
                                                                const IDatabaseService& database) const {
    const auto* gear = RecordCast<GearItemResource>(resource);
    return gear ? GetGearItemFrame(*gear, database) : _default;
}

}  // namespace Havrel
