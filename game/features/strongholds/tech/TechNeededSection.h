/*
 * Declares the row of strongholds that need an item; its owner calls Show with a new list and
 * listens to one event.
 */
#pragma once

#include <span>

#include "game/ui/portraits/StrongholdPortraitTech.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"
#include "models/strongholds/StrongholdModel.h"

namespace Havrel {

/// The strongholds that need an item.
class TechNeededSection final
    : public VirtualCanvasPanel<Ref<const StrongholdModel>, StrongholdPortraitTech> {
public:
    static void Build(Builder<TechNeededSection>& ui);

    /// With the stronghold's uid.
    Event<std::string> StrongholdPressedAction;

    // Takes the place of the former list, in the order given; an empty span is how the owner shows
    // that no stronghold needs the item.
    void Show(std::span<const Ref<const StrongholdModel>> strongholds);

private:
    void InitializeEntry(const Ref<const StrongholdModel>& stronghold, StrongholdPortraitTech& entry,
                         int index) override;
};

}  // namespace Havrel
