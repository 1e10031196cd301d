/*
 * Carries out the requests that improve a recruited character: training, gear and abilities. Each
 * handler first builds a Trainee, which refuses characters the player hasn't recruited and ties
 * state, design data and workshop to one response. The handler then lets the workshop change the
 * state, copies the new values into the response and reports the progress to the objectives. The
 * report comes last because it carries the values reached.
 */
#include "data/AbilityData.h"
#include "data/AbilityLevelCost.h"
#include "data/AbilityLevelCostConfig.h"
#include "data/CharacterAbilityUpgradeRequest.h"
#include "data/CharacterAbilityUpgradeResponse.h"
#include "data/CharacterConfig.h"
#include "data/CharacterData.h"
#include "data/CharacterGearCraftRequest.h"
#include "data/CharacterGearCraftResponse.h"
#include "data/CharacterGearEquipAllRequest.h"
#include "data/CharacterGearEquipAllResponse.h"
#include "data/CharacterGearEquipRequest.h"
#include "data/CharacterGearEquipResponse.h"
#include "data/CharacterGearTierUpRequest.h"
#include "data/CharacterGearTierUpResponse.h"
#include "data/CharacterShardResource.h"
#include "data/CharacterState.h"
#include "data/CharacterTrainRequest.h"
#include "data/CharacterTrainResponse.h"
#include "data/GearItemResource.h"
#include "data/RosterState.h"
#include "data/XpResource.h"
#include "data/abilities/AbilityLevelCosts.h"
#include "data/abilities/AbilityLevels.h"
#include "data/characters/CharacterLimits.h"
#include "data/database/DataExtensionMethods.h"
#include "stand-in/objectives/ReportProgress.h"
#include "stand-in/roster/Roster.h"
#include "stand-in/roster/Workshop.h"
#include "stand-in/world/Call.h"
#include "stand-in/world/Commands.h"
#include "stand-in/world/Refusal.h"

namespace StandIn {

namespace {

/// The recruited character that a command is about.
class Trainee {
public:
    // State is declared first and so is initialised first, which means that an unknown or
    // unrecruited character is refused before the design data is looked up.
    Trainee(Call& call, const std::string& uid, CharacterResponse& response)
        : State(StateOf(call, uid)),
          Data(call.Design().Get<CharacterData>(uid)),
          Config(call.Design().GetConfig<CharacterConfig>()),
          Shop(call, response),
          _call(call),
          _response(response) {
        response.CharacterUid = uid;
    }

    // Puts the character's gear data and current progress together in the form that the workshop's
    // gear steps take.
    Slots Gear() const {
        return {Data->GearSets, Config->CostCurves, State.Level, State.GearTier, State.GearItemsEquipped};
    }

    // A count of 0 is dropped, so training that gains no level, or equipping all when nothing
    // fits, doesn't count as progress.
    void Report(ObjectiveActionType action, std::int64_t count, Facts facts = {}) const {
        if (count > 0)
            ReportProgress(_call, _response, action, count,
                           FactsOfCharacter(_call, *Data->Uid, std::move(facts)));
    }

    CharacterState& State;
    const std::shared_ptr<const CharacterData> Data;
    const std::shared_ptr<const CharacterConfig> Config;
    Workshop Shop;

private:
    // Static because it runs while the members are still being initialised, to bind the State
    // reference.
    static CharacterState& StateOf(Call& call, const std::string& uid) {
        CharacterState* const state = call.Own<RosterState>().CharacterStates.FindObject(uid);
        Require(state && state->Recruited, "FailedToFindState");
        return *state;
    }

    Call& _call;
    CharacterResponse& _response;
};

void Train(Call& call, const CharacterTrainRequest& request, CharacterTrainResponse& response) {
    Trainee trainee(call, request.CharacterUid, response);
    // Kept because the workshop raises the level in place. Going from 4 to 7 reports 3
    // improvements along with the level 7.
    const int before = trainee.State.Level;
    trainee.Shop.Train<XpResource>(request.XpAmounts, trainee.Config->CostCurves, trainee.State.Level,
                                   trainee.State.XpForNextLevel);
    response.NewCharacterLevel = trainee.State.Level;
    response.NewCharacterXp = trainee.State.XpForNextLevel;
    trainee.Report(ObjectiveActionType::Improve, trainee.State.Level - before,
                   {Fact(ObjectiveParameterType::Level, trainee.State.Level)});
}

void CraftGear(Call& call, const CharacterGearCraftRequest& request, CharacterGearCraftResponse& response) {
    Trainee trainee(call, request.CharacterUid, response);
    const auto item = call.Design().Get<GearItemResource>(request.GearItemUid);
    // Checked before crafting, since the item is dereferenced in the next call.
    Require(item != nullptr, "FailedToFindData");
    trainee.Shop.Craft(*item);
    response.GearItemUid = request.GearItemUid;
    trainee.Report(ObjectiveActionType::Craft, 1);
}

void EquipGear(Call& call, const CharacterGearEquipRequest& request, CharacterGearEquipResponse& response) {
    Trainee trainee(call, request.CharacterUid, response);
    response.GearItemUid = trainee.Shop.Equip(trainee.Gear(), request.GearSlotIndex);
    response.GearSlotIndex = request.GearSlotIndex;
    trainee.Report(ObjectiveActionType::Equip, 1);
}

void EquipAllGear(Call& call, const CharacterGearEquipAllRequest& request,
                  CharacterGearEquipAllResponse& response) {
    Trainee trainee(call, request.CharacterUid, response);
    response.GearItemUid = trainee.Shop.EquipAll(trainee.Gear());
    // Counts each equipped item, so filling 3 slots at once is worth as much as 3 single requests.
    trainee.Report(ObjectiveActionType::Equip, std::ssize(response.GearItemUid));
}

void GoUpGearTier(Call& call, const CharacterGearTierUpRequest& request,
                  CharacterGearTierUpResponse& response) {
    Trainee trainee(call, request.CharacterUid, response);
    Workshop::GoUpTier(trainee.Gear(), MaxGearTier(*trainee.Config));
    response.NewCharacterGearTier = trainee.State.GearTier;
    trainee.Report(ObjectiveActionType::Improve, 1,
                   {Fact(ObjectiveParameterType::GearTier, trainee.State.GearTier)});
}

// Picks the ability and its level by the requested type. The level comes back as a reference into
// the character's state, so the caller raises it there directly. A synergy also needs its id; if
// the character has no such ability, the first part is empty and UpgradeAbility refuses.
std::pair<std::optional<DataReference>, int&> AbilityOf(Trainee& trainee,
                                                        const CharacterAbilityUpgradeRequest& request) {
    if (request.AbilityType == AbilityType::PowerMove)
        return {trainee.Data->PowerMoveAbility, trainee.State.PowerMoveAbilityLevel};
    if (request.AbilityType == AbilityType::Passive)
        return {trainee.Data->PassiveAbility, trainee.State.PassiveAbilityLevel};
    Require(request.AbilityType == AbilityType::Synergy && request.CharacterSynergyId, "InvalidRequest");
    return {trainee.Data->CharacterSynergyAbilities.TryGet(*request.CharacterSynergyId),
            trainee.State.CharacterSynergyAbilityLevels.GetOrAdd(*request.CharacterSynergyId)};
}

void UpgradeAbility(Call& call, const CharacterAbilityUpgradeRequest& request,
                    CharacterAbilityUpgradeResponse& response) {
    Trainee trainee(call, request.CharacterUid, response);
    // The const doesn't reach through the reference: level still names the stored value, and the
    // increment further down changes it.
    const auto [reference, level] = AbilityOf(trainee, request);
    const auto ability = GetData<AbilityData>(reference, call.Design());
    const auto costs = call.Design().GetConfig<AbilityLevelCostConfig>();
    const auto* const steps = costs->AbilityCosts.FindObject(request.AbilityType);
    // The next level must exist in the ability's data and, if costs are listed for the type, among
    // them too. At level 3, level 4 needs at least 4 listed steps, as 3 < 4 holds and 3 < 3
    // doesn't. Without a list only the ability's data sets the limit.
    Require(
        ability && IsAbilityLevelDataExists(*ability, level + 1) && (!steps || level < std::ssize(*steps)),
        "MaxLevelReached");
    // Refers into the configuration, which costs keeps alive until the end of the function.
    const AbilityLevelCost& cost = GetAbilityLevelCost(*costs, request.AbilityType, level + 1);
    Require(trainee.State.Level >= cost.LevelRequirement, "RequirementsNotMet");

    trainee.Shop.Pay(cost.CreditCost);
    if (cost.ElementCost > 0) trainee.Shop.GetWallet().Spend(cost.ElementType.Uid, cost.ElementCost);
    // The cost names no shard resource, so the one that belongs to this character is searched for
    // among all of them.
    for (const auto& shard : call.Design().GetAll<CharacterShardResource>()) {
        if (shard->Character.Uid == request.CharacterUid && cost.CharacterShardCost > 0)
            trainee.Shop.GetWallet().Spend(*shard->Uid, cost.CharacterShardCost);
    }
    response.AbilityType = request.AbilityType;
    response.CharacterSynergyId = request.CharacterSynergyId;
    // Raised only after the checks and payments, which all work from the old level.
    response.NewAbilityLevel = ++level;
    // Only power moves are reported as an improvement; upgrades of the other types leave the
    // objectives alone.
    if (request.AbilityType == AbilityType::PowerMove)
        trainee.Report(ObjectiveActionType::Improve, 1,
                       {Fact(ObjectiveParameterType::PowerMoveUpgrade, level)});
}

}  // namespace

void AddCharacterCommands(Commands& commands) {
    commands.Add(Train);
    commands.Add(CraftGear);
    commands.Add(EquipGear);
    commands.Add(EquipAllGear);
    commands.Add(GoUpGearTier);
    commands.Add(UpgradeAbility);
}

}  // namespace StandIn
