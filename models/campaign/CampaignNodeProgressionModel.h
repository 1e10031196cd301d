#pragma once

#include <memory>
#include <optional>

#include "core/life/Ref.h"
#include "data/DataReference.h"

namespace Havrel {

class IDatabaseService;
struct CampaignNodeProgressionData;
struct SpriteDataRef;

/// The rewards for the stars of a node.
class CampaignNodeProgressionModel {
public:
    /// A goal as its track shows it, with its first reward, if it has any.
    struct Goal {
        int StarAmount = 0;
        int RewardAmount = 0;
        std::shared_ptr<const SpriteDataRef> RewardIcon;
    };

    CampaignNodeProgressionModel(const std::optional<DataReference>& progression,
                                 Ref<const IDatabaseService> database);

    /// Null for a node without goals.
    const std::shared_ptr<const CampaignNodeProgressionData>& Data() const noexcept { return _data; }
    int NextGoalIndexToClaim() const noexcept { return _nextGoalIndexToClaim; }
    void ApplyStateData(int nextGoalIndexToClaim) noexcept { _nextGoalIndexToClaim = nextGoalIndexToClaim; }

    /// The highest goal that is reached and not claimed, or -1.
    int GetGoalIndexToClaim(int starsAmount) const;
    Goal GetGoalData(int index) const;

private:
    Ref<const IDatabaseService> _database;
    std::shared_ptr<const CampaignNodeProgressionData> _data;
    int _nextGoalIndexToClaim = 0;
};

}  // namespace Havrel
