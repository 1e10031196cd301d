/*
 * Fills the team with lent characters and battle items. SetGuests first asks ScalingOf whether a
 * choice mission replaces the guests' levels, then walks the restrictions in order. MakeGuest
 * builds each character from its own record or from ScaledStrength and settles whether the
 * player's own one takes its place. A single slot counter runs through all the restrictions, so
 * their order decides where a guest lands.
 */
#include "game/features/pre-battle/missions/Guests.h"

#include <algorithm>

#include "data/AbilityData.h"
#include "data/BattleEnemyData.h"
#include "data/BattleItemResource.h"
#include "data/BattleRestriction.h"
#include "data/CharacterConfig.h"
#include "data/FeatureData.h"
#include "data/GuestBattleItem.h"
#include "data/GuestCharacter.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/Mission.h"
#include "data/SlotRestriction.h"
#include "data/characters/CharacterLimits.h"
#include "data/database/DataExtensionMethods.h"
#include "data/features/Features.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/resources/BattleItemModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/teams/PreBattleModel.h"
#include "support/text/Numbers.h"

namespace Havrel {

namespace {

/// What the guests of a choice mission are given in place of their own levels.
struct Scaling {
    // A level that is absent here counts as 1 in ScaledStrength.
    BattleEnemyData Reference;
    double StatMultiplier = 1;
    int LevelFactor = 1;
};

// Empty outside choice missions, where guests keep the levels of their own record. Inside one
// there is always a result, even if the mission isn't found; the defaults of Scaling then stand.
std::optional<Scaling> ScalingOf(const PreBattleSetup& battle, const LivingWorldModel& world,
                                 const IDatabaseService& database) {
    const auto* const details = RecordCast<LivingWorldBattleDetails>(battle.BattleDetails.get());
    if (!details || details->NodeType != LivingWorldNodeType::Choice) return std::nullopt;

    Scaling scaling;
    const auto* const node = dynamic_cast<const ChoiceNodeModel*>(world.CurrentNode.Get());
    if (const auto* const mission = node ? node->GetMission(details->MissionUid) : nullptr) {
        const auto feature =
            PseudoEnumConverter::GetData(PseudoEnums::Feature::ChoiceMissionDifficultyV3, database);
        // The two ways exclude each other. With the feature active the stats are multiplied and
        // the reference keeps its defaults; otherwise the reference takes the averages and the
        // multiplier stays 1.
        if (feature && IsActive(*feature)) {
            scaling.StatMultiplier = mission->GetDifficultyMultiplier();
        } else if (const auto average = mission->GetAverageStats()) {
            scaling.Reference = *average;
        }
    }
    // Kept at 1 or above, as a factor of 0 would bring every level down to 0. A stat multiplier of
    // 1.5 with a guest multiplier of 4 gives 6, while 0.2 with 2 gives 0.4 and so ends as 1.
    if (battle.Mission && battle.Mission->GuestStatMultiplier)
        scaling.LevelFactor =
            std::max(1, SaturatingCast<int>(scaling.StatMultiplier * *battle.Mission->GuestStatMultiplier));
    return scaling;
}

CharacterStrength ScaledStrength(const ICharacterDataWrapper& guest, const Scaling& scaling,
                                 const CharacterConfig& config) {
    // Multiplies in 64 bits, because the factor can be as large as an int allows and the cap comes
    // only afterwards. A reference of 12 with a factor of 5 and a cap of 50 makes 60, cut to 50.
    const auto scaled = [&](std::optional<int> reference, std::int64_t highest) {
        return static_cast<int>(std::min(std::int64_t{reference.value_or(1)} * scaling.LevelFactor, highest));
    };
    // A missing ability has no levels, which caps its level at 0.
    const auto levelsOf = [](const auto& ability) { return ability ? std::ssize(ability->LevelDatas) : 0; };
    const BattleEnemyData& reference = scaling.Reference;
    return {
        .Level = scaled(reference.Level, MaxLevel(config)),
        .PowerMoveAbilityLevel = scaled(reference.PowerMoveAbilityLevel, levelsOf(guest.PowerMoveAbility())),
        .PassiveAbilityLevel = scaled(reference.PassiveAbilityLevel, levelsOf(guest.PassiveAbility())),
        .GearTier = scaled(reference.GearTier, MaxGearTier(config)),
        .HpMultiplier = scaling.StatMultiplier,
        .AttackMultiplier = scaling.StatMultiplier,
        .DefenseMultiplier = scaling.StatMultiplier};
}

/// Null when the design has no such character.
std::shared_ptr<RosterCharacterModel> MakeGuest(const GuestCharacter& guest,
                                                const std::optional<Scaling>& scaling,
                                                const RosterModel& roster,
                                                const Ref<const IDatabaseService>& database) {
    if (IsReferenceNull(guest.Character)) return nullptr;
    const auto data = CharacterDataWrapper::CreateCharacterDataWrapper(*database, *guest.Character);
    if (!data) return nullptr;
    const CharacterStrength strength =
        scaling ? ScaledStrength(*data, *scaling, *database->GetConfig<CharacterConfig>())
                : CharacterStrength{guest.Level, guest.PowerMoveAbilityLevel, guest.PassiveAbilityLevel,
                                    guest.GearTier};
    const auto lent = std::make_shared<RosterCharacterModel>(data, strength, 1, database);
    const auto own = roster.CharacterModels().TryGet(data->Uid()).value_or(nullptr);
    // The player's own character has to be recruited and strictly stronger; on a tie the lent one
    // stays.
    return own && own->IsRecruited() && own->GetPowerRating() > lent->GetPowerRating() ? own : lent;
}

}  // namespace

void SetGuests(PreBattleModel& model, const LivingWorldModel& world,
               const Ref<const IDatabaseService>& database) {
    const std::optional<Scaling> scaling = ScalingOf(model.Battle(), world, *database);
    int slot = 0;
    for (const auto& restriction : model.Battle().BattleRestrictions) {
        for (const auto& each : restriction->SlotRestrictions) {
            if (slot < GameConstants::MaxCharactersInTeam && each->Character) {
                if (auto guest = MakeGuest(*each->Character, scaling, *model.RosterModel(), database))
                    model.SetGuestCharacter(std::move(guest), slot);
            }
            // Counted even where no guest was placed, or later guests would slide into the wrong
            // slots. If the first restriction has 2 slot entries, the second one starts at slot 2.
            ++slot;
        }
        for (const auto& item : restriction->GuestBattleItems) {
            if (const auto data = GetData<BattleItemResource>(item->BattleItem, *database);
                data && item->Amount != 0)
                model.AddGuestBattleIItem(
                    std::make_shared<BattleItemModel>(data, item->Amount, item->Rank, database));
        }
    }
}

}  // namespace Havrel
