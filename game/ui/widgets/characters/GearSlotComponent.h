#pragma once

#include "client-kit/components/UIComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A small mark for one slot: empty, equipped, or ready to be.
class GearSlotComponent : public UIComponent {
public:
    static void Build(Builder<GearSlotComponent>& ui);

    void SetEmpty() const { ShowParts(false, false); }
    void SetEquipped() const { ShowParts(true, false); }
    /// Green, or orange while the level is too low.
    void SetReady(bool levelReached) const;

    void ResetState() override { SetEmpty(); }

private:
    void ShowParts(bool equipped, bool plus) const;

    Wired<GameObject> _equippedIcon;
    Wired<Image> _plusIcon;
};

}  // namespace Havrel
