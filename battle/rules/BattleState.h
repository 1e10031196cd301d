#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "battle/rules/BattleDesign.h"
#include "battle/rules/BattleSetup.h"
#include "battle/rules/Characters.h"
#include "battle/rules/abilities/AbilityController.h"
#include "battle/rules/ai/CharactersAiController.h"
#include "battle/rules/ai/TilesAiController.h"
#include "battle/rules/listening/BattleListeners.h"
#include "battle/rules/targeting/TargetProcessor.h"
#include "battle/rules/turns/FollowUps.h"
#include "battle/rules/turns/GemOdds.h"
#include "battle/rules/turns/GroupBonuses.h"
#include "battle/rules/turns/PortraitOrder.h"
#include "data/BattleConfig.h"
#include "match3/board/Match3InstanceData.h"
#include "match3/board/MatchData.h"
#include "match3/generators/HvTileGenerator.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleModel.h"

namespace Havrel::Rules {

class CommonRaidbossBehaviour;

/// Everything of one battle. The rules are functions of it, in files by subject.
struct BattleState {
    BattleState(std::shared_ptr<BattleDesign> design, BattleSetup setup);
    BattleState(const BattleState&) = delete;
    BattleState& operator=(const BattleState&) = delete;
    ~BattleState();

    template <class Fact>
    void Tell(const Fact& fact) const {
        Listeners.Tell(fact);
    }
    template <class Scope>
    BattleListeners::OpenScope Open(const Scope& scope) const {
        return Listeners.Open(scope);
    }

    bool HasEnded() const noexcept { return Model.HasBattleEnded(); }
    bool IsRunning() const noexcept { return Model.BattleHasStarted() && !HasEnded(); }
    BattleReportPayload& Report() const noexcept { return *Model.BattleReportPayload; }
    int NextModelId() noexcept { return _nextModelId++; }
    int NextSynergyId() noexcept { return _nextSynergyId++; }

    /// What the rules draw from, unless another generator is named.
    Ovrin::Random& Random() noexcept { return Board.Random; }
    /// The rules read stats through these, so that status effects draw from the battle's generator for them.
    int Stat(const Character& character, CharacterStatType stat) {
        return character.GetStat(stat, &StatRandom);
    }
    int Attack(const Character& character, ColorType color) {
        return character.GetAttackStat(color, &StatRandom);
    }
    /// For graphs whose order is drawn from that generator.
    TargetDraws Draws(Ovrin::Random& order) noexcept { return {order, ChanceRandom, &StatRandom}; }

    /// Whose turn it is by the rules.
    void SetTurn(bool isPlayerTurn);
    /// Tells the logger of formulas, if there is one, with what values somebody enters.
    void LogSpawned(Character& character) const;

    const std::shared_ptr<BattleDesign> SharedDesign;
    BattleDesign& Design;
    const BattleConfig& Config;
    const BattleSetup Setup;
    const std::shared_ptr<BattleModel> SharedModel;
    BattleModel& Model;
    const std::shared_ptr<const Havrel::WinCondition> WinCondition;
    const std::shared_ptr<const Havrel::DefeatCondition> DefeatCondition;
    BattleListeners Listeners;

    const std::shared_ptr<HvTileGenerator> Generator;
    Match3InstanceData Board;
    /// Of the player's move. Abilities that change the board in the middle of it have their own.
    MatchData Pass;
    Rules::GemOdds GemOdds;
    /// What holds at the moment, if any.
    const TileManipulationMechanic* TileManipulation = nullptr;

    Ovrin::Random StatRandom;
    Ovrin::Random ChanceRandom;
    /// For what only the player's eye sees: nothing of the battle depends on it.
    Ovrin::Random HintRandom;

    AbilityController Abilities;
    TargetProcessor Targeting;
    TilesAiController TilesAi;
    CharactersAiController HeroesAi;
    CharactersAiController EnemiesAi;
    std::unique_ptr<CommonRaidbossBehaviour> RaidbossBehaviour;

    PortraitOrder Portraits;
    std::vector<GroupBonusCastInfo> PlayerGroupBonusCastInfos;
    std::vector<GroupBonusCastInfo> EnemyGroupBonusCastInfos;
    std::vector<FollowUp> FollowUps;

    std::int64_t SecondsElapsed = 0;
    bool HasTimeLimit = false;
    bool IsWon = false;
    /// The last wave is beaten, and its abilities have yet to hear of it.
    bool TriggerOneLastWaveEnd = false;
    bool IsInCommand = false;

private:
    int _nextModelId = 0;
    int _nextSynergyId = 0;
};

}  // namespace Havrel::Rules
