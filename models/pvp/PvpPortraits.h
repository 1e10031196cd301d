#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/ColorType.h"
#include "engine/math/Color.h"

namespace Havrel {

class RosterCharacterModel;
struct GameObjectDataRef;

// What the screens of battles between players show of a team.

/// The equipment of an opponent's minions.
struct EquipmentPortraitInfo {
    std::string NameKey;
    std::shared_ptr<const GameObjectDataRef> ImagePortrait;
    int NbEquipment = 0;
    Havrel::ColorType ColorType{};
    int Tier = 1;
};

/// All minions of one kind.
struct MinionPortraitInfo {
    std::string Uid;
    int Level = 1;
    std::vector<std::shared_ptr<RosterCharacterModel>> Minions;

    std::shared_ptr<RosterCharacterModel> FirstMinion() const {
        return Minions.empty() ? nullptr : Minions.front();
    }
};

/// A bar has the colour of the lowest threshold that its share of health doesn't exceed.
struct PvpCharacterHealthBarInfo {
    Color LowHealthColor;
    Color MediumHealthColor;
    Color HighHealthColor;
    float LowHealthThreshold = 0;
    float MediumHealthThreshold = 0;
    int AlphaToApplyOnDefeatedComponents = 0;  // of 255
};

}  // namespace Havrel
