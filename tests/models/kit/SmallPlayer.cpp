/*
 * Extends the small design with prices and the state of a player, and starts the roster,
 * stronghold, resource and armory models on them. A test first adds heroes, strongholds and their
 * states, then calls Start, which passes the states on to the models.
 */
#include "tests/models/kit/SmallPlayer.h"

#include "data/CharacterConfig.h"
#include "data/CharacterState.h"
#include "data/CostCurveType.h"
#include "data/DataReference.h"
#include "data/GearSet.h"
#include "data/GearSlot.h"
#include "data/IntCurve.h"
#include "data/RewardConfig.h"
#include "data/StrongholdData.h"
#include "data/StrongholdState.h"
#include "data/characters/CostCurves.h"

namespace Havrel {
namespace {

std::shared_ptr<const IntCurve> Steps(std::vector<int> prices) {
    return Make<IntCurve>([&](auto& curve) { curve.Curve = std::move(prices); });
}

std::shared_ptr<const GearSet> SetOf(const std::vector<std::string>& items) {
    return Make<GearSet>([&](auto& set) {
        for (const std::string& item : items)
            set.GearSlots.push_back(Make<GearSlot>([&](auto& slot) { slot.GearItem = DataReference(item); }));
    });
}

}  // namespace

SmallPlayer::SmallPlayer() {
    using enum CostCurveType;
    // The base constructor has already added this config, and it is handed out as const, so the
    // cast writes the prices into that same record. Four training prices lead from level 1 to 5,
    // and two gear tier prices from tier 1 to 3.
    std::const_pointer_cast<CharacterConfig>(Database.GetConfig<CharacterConfig>())->CostCurves = {
        {TrainXp, Steps({290, 1050, 260, 3400})},
        {GearTierResource, Steps({100, 200})},
        {GearSlot1Resource, Steps({5, 6})},
        {GearSlot2Resource, Steps({7, 8})},
    };
    Pvp.CostCurves = CostCurves{
        {TrainXp, Steps({10, 20, 30})},   {EvolveShard, Steps({10, 20, 30, 40, 50})},
        {GearTierResource, Steps({100})}, {GearSlot1Resource, Steps({5})},
        {GearSlot2Resource, Steps({7})},
    };
    Database.Add<RewardConfig>("rewards");
}

CharacterData& SmallPlayer::AddHero(std::string uid, const std::vector<std::string>& items) {
    // The uid is copied here because it is moved into the name key afterwards.
    auto& hero = SmallDesign::AddHero(uid);
    hero.NameKey = std::move(uid);
    // The third set has no slots, so the items count for the first two.
    hero.GearSets = {SetOf(items), SetOf(items), SetOf({})};
    return hero;
}

CharacterState& SmallPlayer::Recruit(const std::string& uid) {
    // The reference leads to the state that Characters holds, so a test can still change it before
    // Start.
    return *Characters.CharacterStates.Set(uid,
                                           Make<CharacterState>([](auto& state) { state.Recruited = true; }));
}

StrongholdData& SmallPlayer::AddStronghold(std::string uid, const std::vector<std::string>& items) {
    auto& stronghold = Database.Add<StrongholdData>(std::move(uid));
    stronghold.FriendlyName = stronghold.Uid;
    stronghold.Rarity = 2;
    stronghold.GearSets = {SetOf(items)};
    return stronghold;
}

StrongholdState& SmallPlayer::Unlock(const std::string& uid) {
    return *StrongholdStates.StrongholdStates.Set(
        uid, Make<StrongholdState>([](auto& state) { state.Unlocked = true; }));
}

void SmallPlayer::Start() {
    // Resources take the roster and the strongholds, and the armory takes the resources, so the
    // states must reach the first two before the others are initialised.
    Roster.SetConfigs();
    Roster.ApplyStateData(Characters);
    Strongholds.InitStrongholdRosterModel();
    Strongholds.ApplyStateData(StrongholdStates);
    Resources.Initialize(Held, Roster, Strongholds);
    Armory.InitializeItemDataModel(&Resources);
}

}  // namespace Havrel
