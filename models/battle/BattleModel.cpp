/*
 * Keeps the state of one battle: its phases, whose turn it is, the input locks, the tile goal and
 * the report. Phases are found by an index that starts at -1, and each lookup goes through
 * PhaseAt, which turns an index outside the list into null. The setters for turns and the input
 * locks store their value before they raise the event, so listeners already read the new state.
 */
#include "models/battle/BattleModel.h"

#include <algorithm>
#include <utility>

#include "data/BattleItemResource.h"
#include "data/BattleReportPayload.h"
#include "data/PhaseData.h"
#include "data/battles/BattlePhases.h"
#include "data/database/DataExtensionMethods.h"
#include "engine/loop/Time.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/battle/BattleReport.h"
#include "support/collections/Empty.h"

namespace Havrel {

BattleModel::BattleModel(std::shared_ptr<const IBattleDataWrapper> data,
                         std::shared_ptr<const Havrel::StatusEffectConfig> statusEffectConfig,
                         std::shared_ptr<const BattleDetailsBase> battleDetails,
                         const IDatabaseService& database)
    : Data(std::move(data)),
      StatusEffectConfig(std::move(statusEffectConfig)),
      BattleDetails(std::move(battleDetails)),
      DatabaseService(&database),
      BattleReportPayload(std::make_shared<Havrel::BattleReportPayload>()) {
    // Reads the member, because the parameter has been moved from by now. The cast gives null for
    // other battles and for missing data, and the index then stays at -1.
    if (const auto* const raid = dynamic_cast<const GuildRaidBossDataWrapper*>(Data.get()))
        _startingGuildRaidIndex = raid->TierIndex();
}

BattleModel::~BattleModel() = default;

TeamModel& BattleModel::GetTeam(bool playerTeam) noexcept {
    return playerTeam ? static_cast<TeamModel&>(PlayerTeam) : EnemyTeam;
}

void BattleModel::ResetEnemyHitFlag() noexcept {
    for (IEnemyModel* const enemy : EnemyTeam.AllEnemies())
        enemy->HitByTile = false;
}

const std::vector<std::shared_ptr<const PhaseData>>& BattleModel::Phases() const {
    if (Data) return Data->PhasesData();
    return Empty;
}

// Comparing with the signed size matters: against an unsigned one, -1 would turn into a huge
// number.
const PhaseData* BattleModel::PhaseAt(int index) const {
    return index >= 0 && index < std::ssize(Phases()) ? Phases()[index].get() : nullptr;
}

const PhaseData* BattleModel::GetCurrentPhase() const { return PhaseAt(_currentPhaseIndex); }
const PhaseData* BattleModel::GetPreviousPhase() const { return PhaseAt(_currentPhaseIndex - 1); }
const PhaseData* BattleModel::GetNextPhase() const { return PhaseAt(_currentPhaseIndex + 1); }

// With three phases, the indices -1 to 1 have more to come and 2 is the last. At 3, past the end,
// neither this nor IsLastPhase holds.
bool BattleModel::HasMorePhase() const { return _currentPhaseIndex < std::ssize(Phases()) - 1; }
bool BattleModel::IsLastPhase() const { return _currentPhaseIndex + 1 == std::ssize(Phases()); }

void BattleModel::MoveToNextPhase() noexcept {
    // Rows are counted within a phase, so the count starts over with each one.
    CurrentRowInPhase = 0;
    ++_currentPhaseIndex;
}

int BattleModel::GetTotalNumberOfEnemiesForBattle() const {
    std::size_t count = 0;
    for (const auto& phase : Phases())
        count += GetEnemies(*phase).size() + (IsReferenceNull(phase->RaidBoss) ? 0 : 1);
    return static_cast<int>(count);
}

void BattleModel::SetIsFramePlayerTurn(bool isPlayerTurn) {
    _isFramePlayerTurn = isPlayerTurn;
    FramePlayerTurnChanged();
}

void BattleModel::SetIsFeedbackPlayerTurn(bool isPlayerTurn) {
    _isFeedbackPlayerTurn = isPlayerTurn;
    FeedbackPlayerTurnChanged();
}

// Setting groups discards the progress made so far, even if the same ones are passed again. An
// empty list removes the goal.
void BattleModel::SetMatchTilesGroups(const std::vector<std::shared_ptr<const MatchTilesGroup>>& groups) {
    _matchTilesGoal.reset();
    if (!groups.empty()) _matchTilesGoal.emplace(groups.front());
}

void BattleModel::AddMatchedTile(ColorType color, TileType type) {
    if (_matchTilesGoal) _matchTilesGoal->AddMatch(color, type);
}

bool BattleModel::DoesAnyGroupContainColorAndType(ColorType color, TileType type) const {
    return _matchTilesGoal && _matchTilesGoal->ContainsColorAndType(color, type);
}

// Without a goal there is nothing left to meet, so this holds from the start.
bool BattleModel::AreMatchRequirementsMetForAllGroups() const noexcept {
    return !_matchTilesGoal || _matchTilesGoal->AreMatchRequirementsMet();
}

// Each lock raises the event, even if input was locked before, and renews the lock time.
void BattleModel::AddInputLock() {
    ++_inputLockCount;
    _inputLockTime = Time::RealNow();
    InputLockValueChanged();
}

void BattleModel::RemoveInputLock() {
    // Stopping at 0 keeps a surplus removal from cancelling out the next lock: from -1,
    // AddInputLock would only get back to 0 and leave input free.
    _inputLockCount = std::max(_inputLockCount - 1, 0);
    // Silent while other locks remain. After two locks, the first removal raises nothing and the
    // second does.
    if (!InputLocked()) InputLockValueChanged();
}

bool BattleModel::IsCascadeActive() const {
    return PowerMovesInteractionModel && PowerMovesInteractionModel->IsCascadeActive();
}

// Only notes the use in the report; the selected item and its targets stay as they are.
void BattleModel::UseBattleItem(const BattleItemResource& item) {
    AddUsedBattleItem(*BattleReportPayload, OrEmpty(item.Uid));
}

}  // namespace Havrel
