#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/routines/Routine.h"
#include "data/constants/GameConstants.h"
#include "data/live-events/RewardObject.h"
#include "data/presentation/tooltips/TooltipItem.h"
#include "engine/textures/Sprite.h"
#include "engine/ui/RectTransform.h"
#include "game/ui/widgets/tooltips/ItemTooltipBattlePassInfo.h"
#include "game/ui/widgets/tooltips/TooltipDirection.h"
#include "models/resources/BattleItemModel.h"

namespace Havrel {

class IBattleCharacterModel;
class RosterCharacterModel;
struct GroupBonusData;
struct ResourceData;
struct TeamState;

/// Explains what the player presses or holds. Nothing is shown until the caller starts the routine.
class ITooltipService : public Trackable {
public:
    using Character = std::shared_ptr<RosterCharacterModel>;
    /// Its battle closes the tooltip before it ends.
    using Fighter = const IBattleCharacterModel*;
    using Resource = std::shared_ptr<const ResourceData>;
    using GroupBonus = std::shared_ptr<const GroupBonusData>;

    virtual Routine ShowCharacterTooltip(Character characterModel) = 0;
    /// As it would be at its highest level, gear and abilities.
    virtual Routine ShowCharacterTooltipMaxStats(std::string characterUid) = 0;
    /// With arrows that go through the team.
    virtual Routine ShowCharacterTooltip(Fighter characterModel, std::vector<Fighter> teamList) = 0;
    virtual void CloseCharacterTooltip() = 0;

    virtual Routine ShowCharacterStats(Character characterModel) = 0;
    virtual Routine ShowCharacterStats(Fighter characterModel) = 0;

    /// In the form that suits the resource.
    virtual Routine ShowItemTooltip(Resource resourceData) = 0;
    virtual Routine ShowBasicItemTooltip(TooltipItem item, Resource resourceData) = 0;
    virtual Routine ShowBasicItemTooltip(TooltipItem item, Resource resourceData,
                                         std::int64_t amountOwned) = 0;
    virtual Routine ShowBasicItemTooltip(TooltipItem item, Resource resourceData,
                                         std::shared_ptr<const Sprite> sprite, std::int64_t amountOwned) = 0;
    virtual Routine ShowHardcashItemTooltip(TooltipItem item, Resource resourceData) = 0;
    virtual Routine ShowBattleItemTooltip(std::shared_ptr<BattleItemModel> battleItemModel) = 0;
    virtual Routine ShowBattleItemTooltip(BattleItemBattleViewPayload battleItemPayload) = 0;

    /// The arrows go through the members, each with the number of its bonuses.
    virtual Routine ShowGroupBonusTooltip(Character characterModel, int count,
                                          std::vector<std::pair<Character, int>> groupBonusesMap) = 0;
    /// The arrows go through the bonuses, each with the members that carry it.
    virtual Routine ShowGroupBonusTooltip(
        GroupBonus groupBonus, int nbOwned, std::shared_ptr<const TeamState> teamState,
        std::vector<std::pair<GroupBonus, std::vector<Character>>> groupBonusMap) = 0;

    // These float beside what was pressed.
    virtual Routine ShowMultipleRewardTooltip(std::vector<RewardObject> rewardsToShow,
                                              Ref<RectTransform> sourceTransform,
                                              TooltipDirection direction) = 0;
    virtual Routine ShowBattlePassReward(RewardObject rewardToShow, Ref<RectTransform> sourceTransform,
                                         ItemTooltipBattlePassInfo tooltipBattlePassInfo,
                                         TooltipDirection direction) = 0;
    virtual void CloseItemTooltips() = 0;

    /// From 0, of the boss that is being fought or about to be. Its tooltip shows that as its level.
    int CurrentRaidBossTier = GameConstants::RaidBossesInvalidTier;
};

}  // namespace Havrel
