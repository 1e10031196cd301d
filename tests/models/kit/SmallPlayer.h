#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/CharacterData.h"
#include "data/GearItemResource.h"
#include "data/PvpConfig.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/StrongholdRosterState.h"
#include "data/TechItemResource.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "support/collections/OrderedDictionary.h"
#include "tests/data/kit/Make.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {

struct CharacterState;
struct StrongholdData;
struct StrongholdState;

/// A player in the small design, with the prices of training, gear and strongholds. A test adds what it is
/// about, then starts the models.
///
/// Characters reach level 5 and gear tier 3; strongholds level 4, five stars and tech tier 2.
class SmallPlayer : public SmallDesign {
public:
    SmallPlayer();

    template <class Item = GearItemResource>
    Item& AddItem(std::string uid, int fee = 0, OrderedDictionary<std::string, int> components = {}) {
        auto& item = Database.Add<Item>(std::move(uid));
        item.SoftCashCraftingCost = fee;
        item.CraftingComponents = std::move(components);
        return item;
    }
    /// A hero whose slots take these items in every tier.
    CharacterData& AddHero(std::string uid, const std::vector<std::string>& items = {});
    /// Of level 1, without gear.
    CharacterState& Recruit(const std::string& uid);
    /// Of two stars. Only its first tier has slots.
    StrongholdData& AddStronghold(std::string uid, const std::vector<std::string>& items = {});
    StrongholdState& Unlock(const std::string& uid);

    void Start();

    PvpConfig& Pvp = Database.Add<PvpConfig>("pvp");
    const std::shared_ptr<ResourceState> Held = std::make_shared<ResourceState>();
    RosterState Characters;
    StrongholdRosterState StrongholdStates;

    ResourceModel Resources{&Database};
    RosterModel Roster{&Database};
    StrongholdRosterModel Strongholds{&Database};
    ArmoryModel Armory{&Database};
};

}  // namespace Havrel
