#pragma once

#include <cstdint>
#include <memory>

#include "core/routines/Routine.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "support/pools/RetrievableGenericPool.h"

namespace Havrel {

class RewardComponent;
struct ResourceData;

/// The tiles of what a mission brings, which are used again from one showing to the next.
class RewardTiles final : public Component {
public:
    /// Takes the row, flow or grid of its node.
    static void Build(Builder<RewardTiles>& ui);

    float TileSize = 150;

    /// With the resource's icon, frame and tooltip.
    RewardComponent& Add(const std::shared_ptr<const ResourceData>& resource, std::int64_t amount,
                         RewardMarks marks = {});
    /// The same, but the shards of a character whom the player lacks show that character.
    RewardComponent& AddPotential(const std::shared_ptr<const ResourceData>& resource, std::int64_t amount,
                                  RewardMarks marks = {});
    void Clear();

    /// Hides them all, and brings them on one after the other.
    Routine Showcase(float delayBetweenRewards);

private:
    NotCloned<std::unique_ptr<RetrievableGenericPool<Ref<RewardComponent>>>> _pool;
};

}  // namespace Havrel
