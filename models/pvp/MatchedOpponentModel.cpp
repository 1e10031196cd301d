/*
 * Turns the profile of an opponent into what a match offer needs: his details, the trophies for
 * beating him, and his team with its total power. The constructor does all of it once, and
 * CreateRosterCharacter builds each member of the team. The reward goes by difficulty for
 * beginners and by the ratio of trophies for the rest.
 */
#include "models/pvp/MatchedOpponentModel.h"

#include <cmath>

#include "data/BattleEnemyData.h"
#include "data/CharacterState.h"
#include "data/DataReference.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PvpConfig.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "models/battle-definitions/EnemyStrength.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/pvp/PvpUtil.h"
#include "models/roster/RosterCharacterModel.h"
#include "support/collections/Empty.h"
#include "support/text/Numbers.h"

namespace Havrel {

// The profile is copied into its member, not moved, because the initializers after it still read
// the parameter. Members are set in the order of their declaration, so OpponentLeague has to stay
// declared before OpponentTier, which uses it.
MatchedOpponentModel::MatchedOpponentModel(std::shared_ptr<const Havrel::PvpPlayerProfile> profile,
                                           int playerTrophy, const Ref<const IDatabaseService>& database)
    : PvpPlayerProfile(profile),
      OpponentAccountId(profile->AccountId),
      OpponentBotName(OrEmpty(profile->BotName)),
      OpponentGuildName(OrEmpty(profile->GuildName)),
      OpponentLevel(profile->Level),
      OpponentTrophyNumber(profile->TrophyNumber),
      OpponentTitle(GetData<PlayerProfileTitleData>(profile->PlayerTitle, *database)),
      OpponentPortrait(GetData<PlayerProfilePortraitData>(profile->PlayerPortrait, *database)),
      OpponentLeague(GetData<PvpLeagueData>(profile->League, *database)),
      OpponentTier(PvpUtil::GetLeagueTierIndex(profile->TrophyNumber, OpponentLeague.get(), *database)),
      TrophyRewarded(
          GetTrophyRewarded(playerTrophy, profile->TrophyNumber, *database->GetConfig<PvpConfig>())) {
    const auto& gears = OrEmpty(profile->GearsEquippedPerCharacters);
    double power = 0;
    for (std::size_t index = 0; index < profile->Characters.size(); ++index) {
        // Gear belongs to a character by its index in the profile. The list may be shorter or have
        // null entries, and such a character gets no gear.
        auto gear = index < gears.size() && gears[index] ? *gears[index] : std::vector<bool>();
        auto character = CreateRosterCharacter(*profile->Characters[index], gear, database);
        // Skips before anything is pushed, which keeps the three lists in step. If the second of
        // three characters is unknown, the third is at index 1 in each list, and no longer at its
        // index in the profile.
        if (!character) continue;
        power += character->GetPowerRating();
        OpponentCharacterModels.push_back(std::move(character));
        OpponentEnemyModels.push_back(profile->Characters[index]);
        GearsEquippedPerCharacters.push_back(std::move(gear));
    }
    // The ratings are summed as a double and converted once, so that fractions add up first.
    OpponentTeamPowerScore = SaturatingCast<int>(power);
}

OpponentDifficulty MatchedOpponentModel::GetOpponentDifficulty(int playerTrophies, int opponentTrophies,
                                                               const PvpConfig& config) noexcept {
    // There is no ratio to zero trophies, so Medium can't come out here.
    if (playerTrophies == 0)
        return opponentTrophies > 0 ? OpponentDifficulty::Hard : OpponentDifficulty::Easy;
    const float ratio = static_cast<float>(opponentTrophies) / static_cast<float>(playerTrophies);
    // The upper bound is exclusive and the lower inclusive. With ratios of 1.5 and 0.5 and 1000
    // trophies, opponents from 500 to 1500 are Medium, 1501 is Hard and 499 is Easy.
    if (ratio > config.HardDifficultyRatio) return OpponentDifficulty::Hard;
    return ratio >= config.EasyDifficultyRatio ? OpponentDifficulty::Medium : OpponentDifficulty::Easy;
}

int MatchedOpponentModel::GetTrophyRewarded(int playerTrophies, int opponentTrophies,
                                            const PvpConfig& config) noexcept {
    // Indexed by the value of the difficulty, so the enumerators of OpponentDifficulty have to
    // stay within 0 to 2 and match this order.
    constexpr double factorByDifficulty[] = {0.5, 1, 2};
    const auto difficulty = GetOpponentDifficulty(playerTrophies, opponentTrophies, config);
    // Zero is tested on its own, because a minimum range of 0 would otherwise let it through to
    // the division below.
    const bool isBeginner = playerTrophies < config.MinimumTrophyRange || playerTrophies == 0;
    const double factor = isBeginner ? factorByDifficulty[static_cast<int>(difficulty)]
                                     : static_cast<double>(opponentTrophies) / playerTrophies;
    // With a base gain of 20, 1000 trophies against 1500 give 20 + 1.5 * 20 = 50. In the default
    // rounding mode halves go to the even number, so 4.5 becomes 4.
    return SaturatingCast<int>(std::nearbyint(config.BaseTrophyGain + factor * config.BaseTrophyGain));
}

std::shared_ptr<RosterCharacterModel> MatchedOpponentModel::CreateRosterCharacter(
    const BattleEnemyData& enemy, std::vector<bool> gearsEquipped,
    const Ref<const IDatabaseService>& database) {
    auto data = CharacterDataWrapper::CreateCharacterDataWrapper(
        *database, enemy.EnemyCharacterRef.value_or(DataReference()));
    if (!data) return nullptr;
    // The enemy's strength goes into a CharacterState made for it, so that the power rating comes
    // from the same model as that of a roster character.
    const CharacterStrength strength = GetEnemyStrength(enemy, false, {});
    auto state = std::make_shared<CharacterState>();
    state->Level = strength.Level;
    state->GearTier = strength.GearTier;
    state->GearItemsEquipped = std::move(gearsEquipped);
    state->PowerMoveAbilityLevel = strength.PowerMoveAbilityLevel;
    state->PassiveAbilityLevel = strength.PassiveAbilityLevel;
    return std::make_shared<RosterCharacterModel>(std::move(data), std::move(state), database);
}

}  // namespace Havrel
