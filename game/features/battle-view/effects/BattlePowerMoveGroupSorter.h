#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "engine/rendering/SortingGroup.h"
#include "engine/ui/SortingLayer.h"

namespace Havrel {

/// On the templates of effects that are sorted by their caster, so that two power moves don't interleave.
class BattlePowerMoveGroupSorter final : public Component {
public:
    Wired<SortingGroup> Group;

    void Lift(int by) const {
        Group->Sorting = SortingLayer::Ui;
        Group->SortingOrder = _originalSortingOrder + by;
    }
    void Reset() const { Lift(0); }

    void OnCreated() override { _originalSortingOrder = Group->SortingOrder; }

private:
    int _originalSortingOrder = 0;
};

}  // namespace Havrel
