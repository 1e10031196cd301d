#pragma once

#include <vector>

#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/characters/EquippableItemState.h"

namespace Havrel {

/// An item of gear or tech on the colour of its rarity, to be pressed.
class EquippableSlotInstance : public Component {
public:
    static void Build(Builder<EquippableSlotInstance>& ui);

    /// Kept for the owner.
    EquippableItemState State{};

    /// With the slot's index. While it has listeners, the other isn't raised.
    Event<int> OnClickAction;
    Event<> OnGearMenuClickAction;

    void Initialize(std::shared_ptr<const Sprite> sprite, int rarity, int index);
    /// A rarity beyond the known ones looks like the nearest.
    void SetImage(std::shared_ptr<const Sprite> sprite, int rarity) const;
    /// As the only listener of `OnGearMenuClickAction`.
    void SetClickAction(Handler<> action);
    void OnClick();

protected:
    Wired<Image> _gearItem;
    Wired<Image> _gearRarityImage;

private:
    std::vector<std::shared_ptr<const Sprite>> _gearRaritySprites;
    int _index = 0;
};

}  // namespace Havrel
