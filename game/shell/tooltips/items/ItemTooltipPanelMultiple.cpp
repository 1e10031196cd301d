/*
 * Fills a floating tooltip with the rewards whose resources are found in the database and places
 * it beside its source. The tiles are put in while the panel is hidden, and showing comes last.
 */
#include "game/shell/tooltips/items/ItemTooltipPanelMultiple.h"

#include "data/ResourceData.h"
#include "engine/ui/layout/GridLayout.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ItemTooltipPanelMultiple::Build(Builder<ItemTooltipPanelMultiple>& ui) {
    ui->_rewards = BuildBox(Builder(ui.Rectangle())).Add<RewardsContentComponent>();
}

bool ItemTooltipPanelMultiple::Show(std::span<const RewardObject> rewards, const IDatabaseService& database,
                                    const RectTransform& source, TooltipDirection direction) {
    // Hidden, the tiles come all at once, and the box has its size before it is placed.
    HideAndReset();
    std::vector<Reward> known;
    for (const RewardObject& reward : rewards) {
        if (auto resource = reward.Resource.GetData(database))
            known.push_back({std::move(resource), reward.Amount});
    }
    if (known.empty()) return false;
    // One reward gets one column and two get two, while five are cut to three columns. The count
    // is taken here because the list is moved away two lines below.
    const int columns = std::min(static_cast<int>(known.size()), 3);
    _rewards->GetGameObject()->GetComponentInChildren<GridLayout>(true)->SetColumns(columns);
    _rewards->PopulateRewards(std::move(known));
    ShowBeside(source, direction);
    return true;
}

}  // namespace Havrel
