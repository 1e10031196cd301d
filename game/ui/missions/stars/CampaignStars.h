#pragma once

#include <vector>

#include "core/routines/Routine.h"
#include "engine/objects/Component.h"
#include "game/ui/missions/stars/CampaignStar.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The three stars of a mission.
class CampaignStars final : public Component {
public:
    static void Build(Builder<CampaignStars>& ui);
    /// For the `Build` that has added it.
    static void Resize(const Builder<CampaignStars>& ui, float starSize);

    /// Those that the player hasn't seen yet arrive one after the other.
    void Show(int earned, int seen);
    void ResetView() const;

private:
    static Routine PlayStarAnimAfterTime(Ref<CampaignStar> star, float seconds);

    std::vector<Wired<CampaignStar>> _stars;
};

}  // namespace Havrel
