/*
 * Builds all that one battle holds and then starts it. The generators made here come from the one
 * seed of the set-up: the board's takes it as it is, while stats, chances, hints, gem odds and
 * both AIs get derived ones, so that draws for one don't shift the others.
 */
#include "battle/rules/BattleState.h"

#include "battle/rules/raid-bosses/CommonRaidbossBehaviour.h"
#include "battle/rules/turns/BattleStart.h"
#include "data/PvpBattleDetails.h"
#include "data/constants/GameConstants.h"
#include "match3/generators/HvTutorialTileGenerator.h"
#include "models/battle/AbstractFormulaLogger.h"
#include "models/battle/enemies/IEnemyModel.h"

namespace Havrel::Rules {
namespace {

// The numbers go into the seeds, so changing one changes how a replay comes out. They start at 1,
// so that seed 0 isn't mixed from zero.
enum class Use : std::uint32_t { Stats = 1, Chances, Hints, GemOdds, HeroesAi, EnemiesAi };

/// Generators whose seeds are close to each other draw alike at first, so the bits are mixed well.
Random Derive(std::int32_t seed, Use use) {
    // Unsigned, so that overflow wraps: seed -1 with Stats gives 0x9E3779B8.
    std::uint32_t bits = static_cast<std::uint32_t>(seed) + static_cast<std::uint32_t>(use) * 0x9E3779B9U;
    bits = (bits ^ bits >> 16) * 0x85EBCA6BU;
    bits = (bits ^ bits >> 13) * 0xC2B2AE35U;
    // The last shift clears the top bit, so the derived seed is never negative.
    return Random(static_cast<std::int32_t>((bits ^ bits >> 16) >> 1));
}

std::shared_ptr<HvTileGenerator> MakeGenerator(const Ref<IBattleTutorial>& tutorial) {
    if (tutorial && tutorial->IsInStartBattleStep())
        return std::make_shared<HvTutorialTileGenerator>(tutorial);
    return std::make_shared<HvTileGenerator>();
}

// Runs while Setup is initialized, because members after it already read through Data and Details.
BattleSetup Checked(BattleSetup setup) {
    ThrowIfNull(setup.Data, "data");
    ThrowIfNull(setup.Details, "battleDetails");
    return setup;
}

}  // namespace

// Members are initialized in the order of their declaration, not of this list. Design and Setup
// must stay ahead of those that read them, and Generator ahead of Board and GemOdds.
BattleState::BattleState(std::shared_ptr<BattleDesign> design, BattleSetup setup)
    : SharedDesign(std::move(design)),
      Design(*SharedDesign),
      Config(*Design.Config),
      Setup(Checked(std::move(setup))),
      SharedModel(std::make_shared<BattleModel>(Setup.Data, Design.StatusEffectConfig, Setup.Details,
                                                Design.Database)),
      Model(*SharedModel),
      WinCondition(Setup.Data->WinCondition()),
      DefeatCondition(Setup.Data->DefeatCondition()),
      Generator(MakeGenerator(Setup.Tutorial)),
      Board(TileGrid(GameConstants::GridColumns, GameConstants::GridRows), GridModules::OfTheGame(Generator),
            Ovrin::Random(Setup.Seed)),
      GemOdds(*Generator, Derive(Setup.Seed, Use::GemOdds)),
      StatRandom(Derive(Setup.Seed, Use::Stats)),
      ChanceRandom(Derive(Setup.Seed, Use::Chances)),
      HintRandom(Derive(Setup.Seed, Use::Hints)),
      Abilities(*this),
      Targeting(Design.Database),
      HeroesAi(AiDifficulty::Easy, Derive(Setup.Seed, Use::HeroesAi)),
      EnemiesAi(Is<PvpBattleDetails>(*Setup.Details) ? AiDifficulty::Hard : AiDifficulty::None,
                Derive(Setup.Seed, Use::EnemiesAi)) {
    // Comes last, since it gets the whole state and may use any member.
    InitializeBattle(*this);
}

// Stands here because deleting through the pointer to CommonRaidbossBehaviour needs the complete
// type, which the header only declares.
BattleState::~BattleState() = default;

void BattleState::SetTurn(bool isPlayerTurn) {
    Model.SetIsFramePlayerTurn(isPlayerTurn);
    Abilities.AllowTickingInTurn(isPlayerTurn);
}

void BattleState::LogSpawned(Character& character) const {
    AbstractFormulaLogger* const logger = Setup.FormulaLogger;
    if (!logger) return;

    logger->BeginCharacterSpawnedContext(character);
    for (const CharacterStatType stat : GameConstants::MainStatTypes)
        logger->LogComputedStat(stat, character.GetUnmodifiedStat(stat));
    logger->LogCharacterCharge(character.Special());
    if (IEnemyModel* const enemy = character.AsEnemy())
        logger->LogTurnCountdown(enemy->TurnCountdown().Count());
    logger->EndCharacterSpawnedContext();
}

}  // namespace Havrel::Rules
