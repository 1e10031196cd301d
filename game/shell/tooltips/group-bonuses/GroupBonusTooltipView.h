#pragma once

#include "game/shell/tooltips/TooltipView.h"
#include "game/shell/tooltips/characters/TooltipPortrait.h"
#include "game/ui/portraits/group-bonuses/CharacterGroupBonusEntry.h"
#include "game/ui/portraits/group-bonuses/GroupBonusDescriptionList.h"
#include "game/ui/portraits/lists/CharacterSelection.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

class RosterModel;
struct TeamState;

/// What characters gain together: one member's synergies, or one bonus with the members that carry it.
class GroupBonusTooltipView : public TooltipView {
public:
    static constexpr std::string_view ViewName = "SynergyTooltipView";

    static void Build(Builder<GroupBonusTooltipView>& ui);

    /// Partners that the roster doesn't know are left out.
    void SetupForCharacterGroupBonus(const RosterCharacterModel& model, int count, RosterModel& roster);
    void SetupForGroupBonus(const GroupBonusData& bonus, int nbOwned, const TeamState& team,
                            const IDatabaseService& database, const RosterModel& roster);

private:
    void Reset(bool showsCharacter, std::string_view title);

    Wired<TooltipPortrait> _portrait;
    Wired<ImageComponent> _groupBonusImage;
    Wired<TextComponent> _characterName;
    Wired<GameObject> _groupBonusIcon;
    Wired<Label> _groupBonusCount;
    ChildPool<CharacterGroupBonusEntry> _synergies;
    Wired<GroupBonusDescriptionList> _groupBonusDescriptionList;
    Wired<CharacterSelectionGroupBonus> _members;
};

}  // namespace Havrel
