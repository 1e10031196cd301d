/*
 * Turns the uid of a battle or a raid into a setup, fills it with heroes, and offers helpers that
 * play a battle out and write its state as text. SetupOf supplies the data without heroes, BuildOf
 * makes a single hero, and SampleBattleSetup joins both under a seed. Everything rests on one
 * design per thread, made from the content with the small raids.
 */
#include "tests/battle/rules/kit/SampleBattles.h"

#include <fmt/format.h>
#include <map>

#include "battle/rules/BattleState.h"
#include "data/BattleData.h"
#include "data/BattleReportPayload.h"
#include "data/CharacterData.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "data/RaidBossData.h"
#include "data/ScriptableObjectDataRef.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/characters/CharacterDataWrapper.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "tests/content/reader/kit/SmallRaids.h"

namespace Havrel {
namespace {

using Rules::CharacterSpan;

constexpr int TeamSize = 5;
constexpr int HeroLevel = 5;

// Keyed by the asset name of a boss's behaviour. The lookup throws on an unknown name, so a new
// asset needs an entry here.
const std::map<std::string, RaidbossBehaviourKind> Behaviours{
    {"common", RaidbossBehaviourKind::Common},
    {"morvokh", RaidbossBehaviourKind::Morvokh},
    {"morvokh-clones", RaidbossBehaviourKind::MorvokhPhase3},
    {"wyssandra", RaidbossBehaviourKind::WyssandraEpic},
    {"drumaxis", RaidbossBehaviourKind::Drumaxis}};

const IDatabaseService& Database() { return ContentWithSmallRaids().Design(); }

std::vector<BattleCharacterBuild> ChooseHeroes(int seed) {
    std::vector<std::string> ownable;
    for (const auto& character : Database().GetAll<CharacterData>()) {
        if (character->IsPlayerOwnable) ownable.push_back(*character->Uid);
    }
    std::vector<BattleCharacterBuild> heroes;
    // Takes neighbours from the list and begins again at its start: with 7 ownable heroes, seed 5
    // gives the places 5, 6, 0, 1 and 2. Nobody appears twice as long as there are at least five.
    for (int place = 0; place < TeamSize; ++place)
        heroes.push_back(BuildOf(*SampleBattleDesign(), ownable[(seed + place) % ownable.size()], HeroLevel));
    return heroes;
}

}  // namespace

void UseSampleDesign() { CharacterDataWrapper::SetConfig(Database()); }

std::shared_ptr<BattleDesign> SampleBattleDesign() {
    // Made on the first call in a thread and then shared by all later ones there.
    thread_local const auto design = std::make_shared<BattleDesign>(Database());
    return design;
}

std::vector<std::string> SampleBattleUids() {
    std::vector<std::string> uids;
    for (const auto& battle : Database().GetAll<BattleData>())
        uids.push_back(*battle->Uid);
    for (const auto& raid : Database().GetAll<GuildRaidBossProgressionData>()) {
        if (!raid->Tiers.empty()) uids.push_back(*raid->Uid);
    }
    return uids;
}

BattleSetup SampleBattleSetup(std::string_view uid, int seed) {
    // The 3000 matters to raids alone, as a battle returns from SetupOf before the number is used.
    BattleSetup setup = SetupOf(ContentWithSmallRaids().Design(), uid, 3000);
    setup.Heroes = ChooseHeroes(seed);
    setup.Seed = seed;
    return setup;
}

BattleSetup SetupOf(const DesignRecords& design, std::string_view uid, int raidHealthLeft) {
    BattleSetup setup;
    const auto record = design.All()[uid];
    // The cast gives null for a record of another type, and the uid is then taken for a raid.
    if (const auto battle = RecordCast<BattleData>(record)) {
        setup.Data = std::make_shared<BattleDataWrapper>(battle, design, BattleType::Campaign);
        setup.Details = std::make_shared<LivingWorldBattleDetails>();
        return setup;
    }

    setup.Data = std::make_shared<GuildRaidBossDataWrapper>(RecordCast<GuildRaidBossProgressionData>(record),
                                                            0, raidHealthLeft, design);
    setup.Details = std::make_shared<RaidBossBattleDetails>();
    // Goes through the bosses of the whole design and not just those of this raid; one without a
    // behaviour asset gets no entry.
    for (const auto& boss : design.GetAll<RaidBossData>()) {
        if (const auto& asset = boss->RaidbossBehaviourData)
            setup.RaidbossBehaviours.Set(asset->Guid, Behaviours.at(asset->AssetName));
    }
    return setup;
}

BattleCharacterBuild BuildOf(BattleDesign& design, std::string_view uid, int level) {
    BattleCharacterBuild build{design.GetCharacter(uid), {.Level = level}};
    // Gives every synergy the level 1, whatever the level of the hero.
    for (const auto& [partner, ability] : build.Data->CharacterSynergyAbilities())
        build.CharacterSynergyAbilityLevels.Add(partner, 1);
    return build;
}

int AutoplayToTheEnd(BattleController& battle, int maxSteps) {
    battle.SetAutoPlayEnabled(true);
    int steps = 0;
    // The limit is checked first, so no step is made beyond it. A result equal to maxSteps leaves
    // open whether the battle has ended.
    while (steps < maxSteps && battle.AutoplayStep())
        ++steps;
    return steps;
}

// Two equal texts mean that nothing recorded here has changed: the report, the characters, the
// tiles and the random generators. Status effects enter by their number only, so a change within
// one does not show.
std::string StateOf(BattleController& battle) {
    const Rules::BattleState& state = battle.State();
    std::string text = TirroSerializerInterop::WriteJson(state.Model.BattleReportPayload);
    // Heroes come in the order of their portraits, so a mere change of that order shows too.
    for (const CharacterSpan team : {battle.PortraitOrder(), CharacterSpan(state.Model.EnemyTeam.All())}) {
        for (const IBattleCharacterModel* const each : team) {
            text += fmt::format("\n{} {} {} {} {}", each->Uid(), each->Health().Current(),
                                each->Armor().Current(), each->Special().Current(),
                                each->StatusEffectsModel().AllEffects().size());
        }
    }
    for (const TilePtr& tile : battle.Grid().Tiles())
        text += tile->ToString();
    // The loop variable is a copy, so drawing from it shows where a generator stands without
    // moving the battle's own.
    for (Random generator : {state.Board.Random, state.StatRandom, state.ChanceRandom,
                             state.HeroesAi.Generator(), state.EnemiesAi.Generator()})
        text += fmt::format(" {}", generator.Next());
    return text;
}

}  // namespace Havrel
