/*
 * Fills the tab's list with the strongholds that stand on the map and passes what the player does
 * on a row to the tab's own events. UpdateWithRosterModel rebuilds the whole list, and the panel
 * then calls InitializeEntry for a row; UpdateFromNewState only refreshes rows that are already
 * there.
 */
#include "game/features/strongholds/list/StrongholdRosterTab.h"

#include "models/resources/ResourceModel.h"
#include "models/strongholds/StrongholdRosterModel.h"

namespace Havrel {

void StrongholdRosterTab::UpdateWithRosterModel(StrongholdRosterModel& roster,
                                                Ref<const ResourceModel> resources) {
    // Kept before the rows are set, because InitializeEntry hands it to each portrait.
    _resourceModel = std::move(resources);
    std::vector<Ref<StrongholdModel>> onMap;
    for (const std::string& uid : roster.StrongholdRosterModelRefs()) {
        if (StrongholdModel* const stronghold = roster.GetElement(uid); stronghold->ExistInLivingWorld)
            onMap.emplace_back(stronghold);
    }
    InitVirtualCanvas();
    SetEntriesFromDatas(onMap);
}

void StrongholdRosterTab::UpdateFromNewState() const {
    for (const Row& row : Entries) {
        // A row without an entry has no portrait at the moment, so there is nothing to refresh.
        if (row.Entry) row.Entry->UpdateFromNewState();
    }
}

void StrongholdRosterTab::InitializeEntry(const Ref<StrongholdModel>& stronghold,
                                          StrongholdRosterPortrait& entry, int) {
    entry.Initialize(stronghold, _resourceModel);
    entry.ClickAction += {this, [this](const Ref<StrongholdModel>& tapped) { ElementSelected(tapped); }};
    entry.UnlockElementAction +=
        {this, [this](const Ref<StrongholdModel>& tapped) { ElementUnlocked(tapped); }};
    entry.ButtonAction +=
        {this, [this](const Ref<StrongholdModel>& tapped) { ElementButtonPressed(tapped); }};
}

}  // namespace Havrel
