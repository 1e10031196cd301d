#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct GearItemResource;
struct ResourceData;
struct RewardConfig;
struct RewardFrame;

/// Chooses the sprites around the icons of rewards: gear has those of its rarity, all the rest shares one
/// frame.
class RewardFrames {
public:
    explicit RewardFrames(const RewardConfig& config);

    const std::shared_ptr<const RewardFrame>& GetDefaultFrame() const noexcept { return _default; }
    std::shared_ptr<const RewardFrame> GetGearItemFrame(const GearItemResource& item,
                                                        const IDatabaseService& database) const;
    std::shared_ptr<const RewardFrame> GetRewardFrame(const ResourceData* resource,
                                                      const IDatabaseService& database) const;

private:
    std::shared_ptr<const RewardFrame> _default;
};

}  // namespace Havrel
