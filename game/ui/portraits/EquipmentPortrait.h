#pragma once

#include "game/ui/portraits/AbstractPortrait.h"

namespace Havrel {

struct EquipmentPortraitInfo;

/// The equipment that an opponent's minions carry.
class EquipmentPortrait : public AbstractPortrait {
public:
    static void Build(Builder<EquipmentPortrait>& ui);

    void Initialize(const EquipmentPortraitInfo& info) const;
    void SetCountLabelVisible(bool isVisible) const { Activate(_countLabel, isVisible); }

private:
    Wired<TextComponent> _countLabel;
};

}  // namespace Havrel
