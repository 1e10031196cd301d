#pragma once

#include "core/events/Event.h"
#include "data/LivingWorldNodeType.h"
#include "data/MissionDifficulty.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldMissionModel;
struct LivingWorldConfig;

/// An entry of a row of missions: its reward, its state, and the link to the next.
class MissionNodeView : public Component {
public:
    static constexpr float Width = 240;

    /// A column that begins with the reward. Derived entries add to it.
    static void Build(Builder<MissionNodeView>& ui);

    /// With its index.
    Event<int> MissionTapped;

    void SetIsSelected(bool isSelected) const;
    void SetActive() const { StateMachine->SetTrigger(ActiveTrigger); }
    void OnMissionTapped() { MissionTapped(MissionIndex); }
    /// The icon that the mission names, or else a chest.
    virtual void SetUpImage(const IDatabaseService& database, const LivingWorldConfig& config);
    void SetUpRewardMultiplierIndicator(const IDatabaseService& database, LivingWorldNodeType nodeType) const;
    virtual void ResetView() { MissionTapped.Clear(); }

protected:
    static constexpr const char* LockedTrigger = "Locked";
    static constexpr const char* ActiveTrigger = "Active";
    static constexpr const char* ClaimedTrigger = "Claimed";

    void ShowRewardBox(bool isOpened) const;
    /// What the entries of the map's missions share.
    void SetUp(const IDatabaseService& database, const LivingWorldConfig& config,
               Ref<LivingWorldMissionModel> mission, MissionDifficulty difficulty, bool isLastNode,
               bool isActiveNode, int missionIndex);

    Wired<GameObject> Segment;
    Wired<Animator> StateMachine;
    Wired<ImageComponent> RewardImage;
    Ref<LivingWorldMissionModel> MissionModel;
    MissionDifficulty Difficulty{};
    int MissionIndex = 0;

private:
    Wired<GameObject> _selectedAnim;
    Wired<GameObject> _rewardMultiplierIndicator;
};

}  // namespace Havrel
