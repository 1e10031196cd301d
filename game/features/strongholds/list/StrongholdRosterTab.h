/*
 * Declares a list panel of stronghold portraits whose owner listens to the tab's events rather
 * than to single portraits.
 */
#pragma once

#include "game/features/strongholds/list/StrongholdRosterPortrait.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"

namespace Havrel {

class StrongholdRosterModel;

/// The strongholds that stand on the map.
class StrongholdRosterTab final : public VirtualCanvasPanel<Ref<StrongholdModel>, StrongholdRosterPortrait> {
public:
    Event<> ViewEntered;
    Event<Ref<StrongholdModel>> ElementSelected;
    Event<Ref<StrongholdModel>> ElementUnlocked;
    Event<Ref<StrongholdModel>> ElementButtonPressed;

    // Raises the event and nothing else; the rows change through the two update methods.
    void OnEnterTab() { ViewEntered(); }
    void UpdateWithRosterModel(StrongholdRosterModel& roster, Ref<const ResourceModel> resources);
    /// The rows that are in sight.
    void UpdateFromNewState() const;

private:
    void InitializeEntry(const Ref<StrongholdModel>& stronghold, StrongholdRosterPortrait& entry,
                         int index) override;
    void PoolEntry(StrongholdRosterPortrait& entry) override { entry.ResetView(); }

    // Replaced on each UpdateWithRosterModel, and read whenever a portrait is initialized.
    Ref<const ResourceModel> _resourceModel;
};

}  // namespace Havrel
