#pragma once

#include <span>

#include "core/events/Handler.h"
#include "data/ObjectiveStateType.h"
#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "engine/ui/RectTransform.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"
#include "game/ui/widgets/rewards/QuestRewardTrackItem.h"

namespace Havrel {

/// A bar with a chest at each of its thresholds.
class RewardTrack final : public Component {
public:
    struct Stop {
        int Threshold = 0;
        ObjectiveStateType State{};
    };

    static void Build(Builder<RewardTrack>& ui);

    /// The last stop is its end. The handler gets the index of the chest that is pressed.
    void Initialize(int points, std::span<const Stop> stops, const Handler<int>& pressed);
    void Update(int points, std::span<const Stop> stops) const;
    void Reset() { _chests.Clear(); }

    /// For a tooltip to point at.
    RectTransform* RectOf(int index) const { return _chests.InUse()[index]->GetRectTransform(); }

private:
    Wired<NumericProgressBarComponent> _progressBar;
    ChildPool<QuestRewardTrackItem> _chests;
};

}  // namespace Havrel
