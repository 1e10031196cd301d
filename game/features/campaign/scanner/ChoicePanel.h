#pragma once

#include "core/events/Event.h"
#include "core/routines/Routine.h"
#include "data/MissionDifficulty.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "game/ui/missions/rewards/RewardTiles.h"
#include "game/ui/portraits/PortraitImage.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

struct LivingWorldMission;

/// One side of a choice: whom the player meets there, what he would do, and what it may bring.
class ChoicePanel final : public Component {
public:
    static void Build(Builder<ChoicePanel>& ui);
    /// For the `Build` that has added it.
    static void SetSide(const Builder<ChoicePanel>& ui, PseudoEnums::Faction side);

    Event<PseudoEnums::Faction> SelectButtonPressed;

    /// What the mission lacks is reported and left out.
    void Initialize(PseudoEnums::Faction faction, const LivingWorldMission& mission,
                    MissionDifficulty difficulty);
    Routine ShowRewards(float delayBetweenRewards) const { return _rewards->Showcase(delayBetweenRewards); }

private:
    /// Its price and its rewards.
    void ShowContent(const LivingWorldMission& mission, MissionDifficulty difficulty) const;
    void OnSelectButtonPressed() { SelectButtonPressed(_faction); }

    Wired<Image> _portraitBackground;
    Wired<GameObject> _characterPrefabContainer;
    Wired<PortraitImage> _portrait;
    Wired<TextComponent> _actionText;
    Wired<TextComponent> _selectText;
    Wired<RewardTiles> _rewards;
    PseudoEnums::Faction _faction{};
};

}  // namespace Havrel
