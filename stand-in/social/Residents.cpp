/*
 * Peoples a new world with three guilds of made-up players. SettleResidents does so on its first
 * call: it founds each guild with one resident, adds others up to the planned size, and then
 * writes a past raid for the guild. AddResident makes an account and lets Equip fill its states
 * while the call acts in that account's name. The standing that Equip stores is what RememberRaid
 * later turns into raid damage, so the raid has to come after the members.
 */
#include "stand-in/social/Residents.h"

#include <array>

#include "data/AccountState.h"
#include "data/CharacterState.h"
#include "data/CharacterTeamState.h"
#include "data/FactionTeamsState.h"
#include "data/GuildBossStorage.h"
#include "data/PlayerLevelConfig.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PublicPlayerState.h"
#include "data/RaidBossResult.h"
#include "data/RaidBossTierContributions.h"
#include "data/RaidDamageContribution.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/raids/RaidProgress.h"
#include "stand-in/accounts/Account.h"
#include "stand-in/accounts/GamerIds.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Requirements.h"
#include "stand-in/social/Guild.h"
#include "support/random/Shuffle.h"

namespace StandIn {
namespace {

/// The best comes last.
template <class Record>
std::vector<DataReference> Earned(Call& call) {
    std::vector<DataReference> earned;
    for (const auto& record : call.Design().GetAll<Record>()) {
        // Judged for the account the call acts for. The order is that of the design data, on which
        // "last" depends.
        if (AreRequirementsMet(call, record->Unlocks)) earned.emplace_back(*record->Uid);
    }
    return earned;
}

/// Gives the caller what a player of that level has.
void Equip(Call& call, int level) {
    call.Own<AccountState>().IsCoppa = false;
    // The level is given as the experience it takes. This comes before Earned below, so that
    // unlocks are judged with it in place.
    call.Own<ResourceState>().Resources.Set(
        PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player),
        GetCumulativeXpForLevel(*call.Design().GetConfig<PlayerLevelConfig>(), level));
    auto& shown = call.Own<PublicPlayerState>();
    const auto portraits = Earned<PlayerProfilePortraitData>(call);
    // Taking the last title, and the remainder for the portrait, needs at least one of each to be
    // unlocked at the lowest level given out.
    shown.PlayerTitle = Earned<PlayerProfileTitleData>(call).back();
    shown.PlayerPortrait = portraits[call.AccountId % portraits.size()];
    shown.LastClaimedLevelIndex = level - 1;

    // The list is a copy that can be shuffled and emptied without touching the roster. The states
    // in it are shared pointers, so changes to them do reach the roster.
    std::vector<std::pair<std::string, std::shared_ptr<CharacterState>>> heroes;
    for (const auto& [uid, state] : call.Own<RosterState>().CharacterStates)
        heroes.emplace_back(uid, state);
    Shuffle(heroes, call.Chance());
    const auto& teams = call.Own<TeamsState>().FactionsTeams;
    for (const auto& slot : teams[PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral)]
                                ->Teams.front()
                                ->CharacterTeamStates) {
        // With fewer heroes than slots, the remaining slots stay as they are.
        if (heroes.empty()) break;
        const auto& [uid, state] = heroes.back();
        slot->Character = DataReference(uid);
        state->Recruited = true;
        state->Level = level;
        // Whole-number steps: level 16 gives gear tier 3 and abilities at level 4.
        state->GearTier = 1 + level / 8;
        state->PowerMoveAbilityLevel = state->PassiveAbilityLevel = 1 + level / 5;
        // Must come last in the loop, since uid and state refer to the element it removes.
        heroes.pop_back();
    }
    // The second number rises steeply with the level: 10 at level 5, 960 at level 24.
    call.Own<ResidentStanding>() = {{call.AccountId, 2 * level * (level - 4)}};
}

std::int64_t AddResident(Call& call) {
    // As many as a guild has members, so that no two of them share one.
    static constexpr std::array<const char*, Guild::MostMembers> names{
        "Marlow", "Isolde", "Fennick",  "Odalys", "Bram",   "Tamsin", "Corwin", "Jessamy", "Aldric",
        "Wilmot", "Perrin", "Rosalind", "Hester", "Lorcan", "Nerys",  "Osric",  "Quentin", "Sunniva",
        "Thorne", "Ursula", "Verity",   "Wystan", "Yorick", "Zinnia", "Ambrose"};
    const std::int64_t number = call.NextNumber("resident");
    const std::int64_t accountId = CreateAccount(call).Id;
    SetAlias(call, accountId, names[number % names.size()]);
    // Equip works on whatever account the call stands for, so the resident's id is put in for its
    // duration and the caller's is put back afterwards.
    const std::int64_t caller = std::exchange(call.AccountId, accountId);
    // Levels run from 5 to 24. As 7 and 20 share no factor, twenty residents in a row get twenty
    // different levels; number 3 gives 5 + 21 % 20 = 6.
    Equip(call, static_cast<int>(5 + number * 7 % 20));
    call.AccountId = caller;
    return accountId;
}

/// Their guild has its trophies from the raid before this world began, in which no player can claim a part.
void RememberRaid(Call& call, const Guild& guild) {
    const auto raids = LiveEvents<GuildRaidBossEvent>(call, Temporality::Past);
    if (raids.empty()) return;
    const auto contributions = std::make_shared<RaidBossTierContributions>();
    for (const Guild::Member& member : guild.Members) {
        const auto damage = std::make_shared<RaidDamageContribution>();
        // Trophies stand in for strength, so stronger residents rank higher in the raid.
        damage->DamageDone = 50 * call.Of<ResidentStanding>(member.AccountId).Trophies;
        contributions->AccountIdToDamageContribution.Set(member.AccountId, damage);
    }
    const auto result = CreateEmptyHistory();
    result->EventTrackingId = raids.front()->TrackingId;
    // One tier, and another for every ten members: 7 members have defeated one, 12 have defeated
    // two.
    result->CurrentTierZeroBased = 1 + static_cast<int>(guild.Members.size() / 10);
    // All tiers point to the same contributions, so a change to one would show in each.
    // DealRaidDamage writes to the active boss and leaves the history alone.
    result->ContributionsPerTier.assign(result->CurrentTierZeroBased, contributions);
    call.Shared<GuildBossStorage>(std::to_string(guild.Id)).RaidBossHistory.push_back(result);
}

}  // namespace

void SettleResidents(Call& call) {
    struct Seed {
        const char* Alias;
        const char* Description;
        WebServices::GuildType Type;
        std::size_t Members;
    };
    using enum WebServices::GuildType;
    static constexpr Seed seeds[] = {{"Harbour Watch", "All are welcome. We raid at dusk.", Open, 7},
                                     {"Night Owls", "For those who never miss a raid.", Closed, 12},
                                     {"Ember Court", "Full, and proud of it.", Open, Guild::MostMembers}};

    // The first number drawn is 1, and later calls draw higher ones and leave at once.
    if (call.NextNumber("look at the guilds") > 1) return;
    std::int64_t icon = 0;
    for (const Seed& seed : seeds) {
        Guild& guild = FoundGuild(
            call, AddResident(call),
            {.Alias = seed.Alias, .Description = seed.Description, .IconId = icon++, .Type = seed.Type});
        // Counts whoever FoundGuild has already put in, so the size in the seed is the total and
        // not the number to add.
        while (guild.Members.size() < seed.Members)
            guild.Members.push_back({AddResident(call)});
        RememberRaid(call, guild);
    }
}

}  // namespace StandIn
