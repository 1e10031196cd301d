/*
 * Shows one quest's description above a track of its thresholds, and tells the owner whether a
 * threshold can be claimed and whether the quest is still unfinished.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/events/Handler.h"
#include "data/ObjectiveStateType.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardTrack.h"
#include "models/objectives/QuestModel.h"

namespace Havrel {

/// The chests that completing other quests opens.
class MasterQuestRewardTrackView final : public Component {
public:
    static void Build(Builder<MasterQuestRewardTrackView>& ui);

    /// Without a quest it is hidden. The action gets the quest's id.
    void Initialize(std::shared_ptr<QuestModel> quest, Handler<std::string> claimAction);
    void UpdateView() const;

    // Counts thresholds, whereas HasOnGoingTiers looks at the state of the whole quest.
    bool HasClaimableTier() const {
        return _questModel && _questModel->Progress().GetThresholdClaimableCount() > 0;
    }
    // Whatever isn't Claimed counts, so a quest that waits to be claimed does too.
    bool HasOnGoingTiers() const {
        return _questModel && _questModel->GetStateType() != ObjectiveStateType::Claimed;
    }

private:
    // Reads the quest without a check, so callers must have one.
    std::vector<RewardTrack::Stop> Stops() const;
    void OnChestPressed(int index);

    Wired<TextComponent> _description;
    Wired<RewardTrack> _track;
    // Null while there is no quest, which the public queries and UpdateView test for.
    std::shared_ptr<QuestModel> _questModel;
    NotCloned<Handler<std::string>> _claimAction;
};

}  // namespace Havrel
