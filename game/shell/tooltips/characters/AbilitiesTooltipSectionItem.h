/*
 * Declares the item that `AbilitiesTooltipSection` repeats for each ability it lists. An item is
 * filled by one of three methods, and can be filled again with another kind of ability later.
 */
#pragma once

#include "game/ui/widgets/characters/AbilityIconComponent.h"
#include "models/battle/characters/DoubleStatModel.h"

namespace Havrel {

class IDatabaseService;
struct GroupBonusData;

/// One ability on a character's card. Levels count from 1.
class AbilitiesTooltipSectionItem : public Component {
public:
    static void Build(Builder<AbilitiesTooltipSectionItem>& ui);

    /// A charge without a maximum shows neither charge nor speed.
    void InitializePowerMove(const AbilityData& ability, int abilityLevel, const DoubleStatModel& charge,
                             const IDatabaseService& database);
    // Also the first step of `InitializePowerMove`, which passes its own prefix key.
    void InitializePassive(const AbilityData& ability, int abilityLevel, const IDatabaseService& database,
                           std::string_view prefixKey = "IDS_CHAR_PASSIVE_TITLE");
    // With `showAll` the member count plays no part in choosing the icon's tier.
    void InitializeGroupBonusPassive(const GroupBonusData& bonus, const IDatabaseService& database,
                                     int nbGroupMembers, bool showAll);

private:
    Wired<AbilityIconComponent> _abilityIcon;
    Wired<TextComponent> _abilityPrefix;
    Wired<TextComponent> _abilityDescription;
    // Parent of the charge and speed widgets below; switching it off hides them all.
    Wired<GameObject> _powerMoveStatAnchor;
    Wired<TextComponent> _powerMoveCharge;
    Wired<TextComponent> _powerMoveSpeed;
    Wired<TextComponent> _powerMoveSpeedDefinition;
    Wired<ImageComponent> _powerMoveSpeedImage;
};

}  // namespace Havrel
