/*
 * Turns the logs of attacks on the player into rows with ready character models, team powers and
 * the attacker's portrait and title. The model builds one row per payload, then sorts the rows.
 * Each row builds both teams through one helper that takes a factory: attackers come from their
 * own logged state, while defenders are rebuilt as opponents and may take gear from the player's
 * roster.
 */
#include "models/pvp/PvpDefenseLogModel.h"

#include <algorithm>

#include "data/BattleEnemyData.h"
#include "data/CharacterBattleEndHealthLeft.h"
#include "data/DataReference.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PvpDefenseLogPayload.h"
#include "data/PvpDefenseLogsState.h"
#include "data/PvpPlayerProfile.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/pvp/MatchedOpponentModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"

namespace Havrel {
namespace {

/// Gives their power.
std::int64_t ListTeam(std::vector<PvpLogCharacter>& team, const auto& characters, const auto& healthLeft,
                      const auto& createCharacter) {
    std::int64_t power = 0;
    for (const auto& [uid, entry] : characters) {
        // Health is looked up first, so no model is built for a character without an entry, and
        // past the check below health can't be null.
        const auto* health = healthLeft.FindObject(uid);
        std::shared_ptr<RosterCharacterModel> character = health ? createCharacter(uid, entry) : nullptr;
        if (!character) continue;
        // Power is read before the pointer is moved into the list. Skipped characters add nothing
        // to the total.
        power += character->GetPowerRating();
        team.push_back({std::move(character), health->CurrentHealth, health->MaxHealth});
    }
    return power;
}

}  // namespace

// Members are initialised in the order of their declaration, so AttackerProfile has to stay
// declared before the portrait and the title, whose lookups read it.
PvpDefenseLogData::PvpDefenseLogData(const PvpDefenseLogPayload& payload, const RosterModel& defenders,
                                     const Ref<const IDatabaseService>& database)
    : AttackerProfile(payload.AttackerProfile),
      AttakerPortrait(GetData<PlayerProfilePortraitData>(AttackerProfile->PlayerPortrait, *database)),
      AttackerTitle(GetData<PlayerProfileTitleData>(AttackerProfile->PlayerTitle, *database)),
      IsVictory(payload.Victory),
      AttackTime(payload.AttackTime),
      CreditsUid(payload.PvpCreditsUid),
      CreditsAmount(payload.CreditsAmount) {
    const auto createAttacker = [&](const std::string& uid, const auto& state) {
        auto data = CharacterDataWrapper::CreateCharacterDataWrapper(*database, DataReference(uid));
        return data ? std::make_shared<RosterCharacterModel>(std::move(data), state, database) : nullptr;
    };
    const auto createDefender = [&](const std::string& uid, const auto& enemy) {
        const auto* const own = defenders.CharacterModels().FindObject(uid);
        auto character = MatchedOpponentModel::CreateRosterCharacter(*enemy, {}, database);
        // Gear is taken over just when both tiers agree; otherwise, or when the roster lacks the
        // character, the rebuilt one stays as created.
        if (own && character && own->GearTier() == character->GearTier())
            character->RemoteCharacterState()->GearItemsEquipped =
                own->RemoteCharacterState()->GearItemsEquipped;
        return character;
    };
    AttackTeamPower =
        ListTeam(AttackerCharacters, payload.AttackerCharacters, payload.AttackerHpLeft, createAttacker);
    DefenseTeamPower =
        ListTeam(DefenderCharacters, payload.DefenderCharacters, payload.DefenderHpLeft, createDefender);
}

PvpDefenseLogModel::PvpDefenseLogModel(const PvpDefenseLogsState& state, const RosterModel& defenders,
                                       const Ref<const IDatabaseService>& database) {
    for (const auto& payload : state.DefenseLogs)
        DefenseLogs.emplace_back(*payload, defenders, database);
    // Rows with equal times keep the order they had in the state.
    std::ranges::stable_sort(DefenseLogs, {}, &PvpDefenseLogData::AttackTime);
}

}  // namespace Havrel
