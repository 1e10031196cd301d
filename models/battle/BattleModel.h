#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "data/database/IDatabaseService.h"
#include "models/battle/BattleCharacterStore.h"
#include "models/battle/BattleStateStatus.h"
#include "models/battle/MatchTilesGroupModel.h"
#include "models/battle/PlayerMovesInteractionModel.h"
#include "models/battle/teams/EnemyTeamModel.h"
#include "models/battle/teams/PlayerTeamModel.h"

namespace Havrel {

class BattleItemModel;
class IBattleDataWrapper;
struct BattleDetailsBase;
struct BattleItemResource;
struct BattleReportPayload;
struct BattleResults;
struct PhaseData;
struct StatusEffectConfig;

/// One battle while it is fought, and for those who look back at it afterwards. It keeps the books; the rules
/// are the battle controller's.
class BattleModel : public Trackable {
public:
    BattleModel(std::shared_ptr<const IBattleDataWrapper> data,
                std::shared_ptr<const Havrel::StatusEffectConfig> statusEffectConfig,
                std::shared_ptr<const BattleDetailsBase> battleDetails, const IDatabaseService& database);
    ~BattleModel() override;

    const std::shared_ptr<const IBattleDataWrapper> Data;
    const std::shared_ptr<const Havrel::StatusEffectConfig> StatusEffectConfig;
    const std::shared_ptr<const BattleDetailsBase> BattleDetails;
    const Ref<const IDatabaseService> DatabaseService;

    BattleCharacterStore Characters;
    PlayerTeamModel PlayerTeam;
    EnemyTeamModel EnemyTeam;
    TeamModel& GetTeam(bool playerTeam) noexcept;
    /// The next hits by tiles are the first ones for every enemy.
    void ResetEnemyHitFlag() noexcept;

    // Whom the player or the AI has singled out
    IEnemyModel* FocusedEnemy = nullptr;
    IBattleCharacterModel* FocusedPlayerCharacter = nullptr;

    // Phases

    /// -1 before the first.
    int CurrentPhaseIndex() const noexcept { return _currentPhaseIndex; }
    bool BattleHasStarted() const noexcept { return _currentPhaseIndex >= 0; }
    // Null where there is none.
    const PhaseData* GetCurrentPhase() const;
    const PhaseData* GetPreviousPhase() const;
    const PhaseData* GetNextPhase() const;
    bool HasMorePhase() const;
    bool IsLastPhase() const;
    /// Goes on beyond the last one, too.
    void MoveToNextPhase() noexcept;
    /// By how many rows the enemies of the phase have advanced.
    int CurrentRowInPhase = 0;
    /// A raid boss counts as one enemy.
    int GetTotalNumberOfEnemiesForBattle() const;

    // Guild raids

    /// -1 outside of them.
    int StartingGuildRaidIndex() const noexcept { return _startingGuildRaidIndex; }
    /// The boss of the tier is beaten; the next phase brings its successor.
    bool LoadNextRaidbossTier = false;
    /// By phase index.
    OrderedDictionary<int, int> DamagePerRaidBossTier;

    // Whose turn it is: by the rules, and by what is shown so far

    bool IsFramePlayerTurn() const noexcept { return _isFramePlayerTurn; }
    void SetIsFramePlayerTurn(bool isPlayerTurn);
    bool IsFeedbackPlayerTurn() const noexcept { return _isFeedbackPlayerTurn; }
    void SetIsFeedbackPlayerTurn(bool isPlayerTurn);
    // Raised for the same turn again, too.
    Event<> FramePlayerTurnChanged;
    Event<> FeedbackPlayerTurnChanged;

    // Limits

    static constexpr int NoLimit = -1;
    int TurnsRemaining = NoLimit;
    float TimeRemainingInSeconds = NoLimit;

    // The goal of battles that are won by matching tiles

    /// Only the first of the groups counts.
    void SetMatchTilesGroups(const std::vector<std::shared_ptr<const MatchTilesGroup>>& groups);
    void AddMatchedTile(ColorType color, TileType type);
    bool DoesAnyGroupContainColorAndType(ColorType color, TileType type) const;
    bool AreMatchRequirementsMetForAllGroups() const noexcept;

    // The player's hands

    /// Each lock counts: input is free again once all are gone.
    void AddInputLock();
    void RemoveInputLock();
    bool InputLocked() const noexcept { return _inputLockCount > 0; }
    /// When the latest lock was added, on the clock of `Time::RealNow`.
    double InputLockTime() const noexcept { return _inputLockTime; }
    Event<> InputLockValueChanged;

    Ref<PlayerMovesInteractionModel> PowerMovesInteractionModel;
    bool IsCascadeActive() const;
    bool IsTouchingBoard = false;
    bool IsFirstInputMade = false;
    bool IsInteractableButtonsEnabled = false;
    bool AutoPlayEnabled = false;
    bool BattlePaused = false;

    // The battle item that the player is about to use
    Ref<BattleItemModel> BattleItemSelected;
    std::vector<IBattleCharacterModel*> AvailableBattleItemTargets;
    std::vector<IBattleCharacterModel*> NotTargetableCharacters;
    void UseBattleItem(const BattleItemResource& item);

    // The outcome

    BattleStateStatus BattleStatus = BattleStateStatus::Running;
    bool HasBattleEnded() const noexcept { return BattleStatus != BattleStateStatus::Running; }
    bool HasPreviouslyWonBattle = false;
    std::int64_t BattleStartTimestamp = 0;  // in seconds
    const std::shared_ptr<Havrel::BattleReportPayload> BattleReportPayload;
    /// Null until the end.
    std::shared_ptr<const Havrel::BattleResults> BattleResults;

private:
    const std::vector<std::shared_ptr<const PhaseData>>& Phases() const;
    const PhaseData* PhaseAt(int index) const;

    int _currentPhaseIndex = -1;
    int _startingGuildRaidIndex = -1;
    bool _isFramePlayerTurn = false;
    bool _isFeedbackPlayerTurn = false;
    int _inputLockCount = 0;
    double _inputLockTime = 0;
    std::optional<MatchTilesGroupModel> _matchTilesGoal;
};

}  // namespace Havrel
