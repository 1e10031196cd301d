/*
 * Declares the tooltip service as a set of Show methods that return routines, and two Close
 * methods that act at once. A routine has to be run by the caller for its view to open and be
 * filled. The private templates do the opening for all of them, and the overloads differ in where
 * the data comes from. The state kept between calls is small: the database, the item assets, and a
 * count that links CloseCharacterTooltip with the openings still under way.
 */
#pragma once

#include <functional>
#include <optional>

#include "data/constants/GameConstants.h"
#include "data/presentation/tooltips/ItemTooltipAssets.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"

namespace Havrel {

class IDatabaseService;
struct ItemSheet;

/// Gets the right view from the root's navigation, fills it, and takes it away again.
class TooltipController final : public ITooltipService {
public:
    explicit TooltipController(Ref<const IDatabaseService> database);

    Routine ShowCharacterTooltip(Character characterModel) override;
    Routine ShowCharacterTooltipMaxStats(std::string characterUid) override;
    // The arrows go round the team list, which is also where the sharers of the fighter's bonus
    // are counted.
    Routine ShowCharacterTooltip(Fighter characterModel, std::vector<Fighter> teamList) override;
    void CloseCharacterTooltip() override;
    Routine ShowCharacterStats(Character characterModel) override;
    Routine ShowCharacterStats(Fighter characterModel) override;

    Routine ShowItemTooltip(Resource resourceData) override;
    Routine ShowBasicItemTooltip(TooltipItem item, Resource resourceData) override;
    // A negative amount means that none is given.
    Routine ShowBasicItemTooltip(TooltipItem item, Resource resourceData, std::int64_t amountOwned) override;
    Routine ShowBasicItemTooltip(TooltipItem item, Resource resourceData,
                                 std::shared_ptr<const Sprite> sprite, std::int64_t amountOwned) override;
    Routine ShowHardcashItemTooltip(TooltipItem item, Resource resourceData) override;
    Routine ShowBattleItemTooltip(std::shared_ptr<BattleItemModel> battleItemModel) override;
    Routine ShowBattleItemTooltip(BattleItemBattleViewPayload battleItemPayload) override;

    Routine ShowGroupBonusTooltip(Character characterModel, int count,
                                  std::vector<std::pair<Character, int>> groupBonusesMap) override;
    // Each entry's list of characters supplies the number owned when the arrows lead to it.
    Routine ShowGroupBonusTooltip(
        GroupBonus groupBonus, int nbOwned, std::shared_ptr<const TeamState> teamState,
        std::vector<std::pair<GroupBonus, std::vector<Character>>> groupBonusMap) override;

    Routine ShowMultipleRewardTooltip(std::vector<RewardObject> rewardsToShow,
                                      Ref<RectTransform> sourceTransform,
                                      TooltipDirection direction) override;
    Routine ShowBattlePassReward(RewardObject rewardToShow, Ref<RectTransform> sourceTransform,
                                 ItemTooltipBattlePassInfo tooltipBattlePassInfo,
                                 TooltipDirection direction) override;
    void CloseItemTooltips() override;

private:
    // Defined in the source file, so it can be used only there. The function is run once the view
    // has loaded, and must hold what it needs by value.
    template <class TView>
    Routine Open(std::function<void(TView&)> fill);
    template <class Fill>
    Routine OpenCard(bool isRaidBoss, Fill fill);
    Routine ShowSheet(ItemSheet sheet);
    ItemSheet SheetOf(TooltipItem item, Resource resource) const;

    Ref<const IDatabaseService> _dbService;
    std::shared_ptr<const ItemTooltipAssets> _itemTooltipAssets;
    /// Changes when the fighters may be gone, so that a card on its way isn't filled from them.
    int _closings = 0;
};

}  // namespace Havrel
