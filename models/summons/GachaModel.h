#pragma once

#include <memory>
#include <vector>

#include "core/life/Ref.h"
#include "models/shop/GachaStretchGoalModel.h"

namespace Havrel {

class IDatabaseService;
struct GachaEvent;
struct GachaState;

/// What the screens of one visit to the summons share: the last summon, and the way to the next chest.
class GachaModel : public Trackable {
public:
    explicit GachaModel(const IDatabaseService& database);

    void ApplyStateData(const GachaState& state);

    const std::vector<GachaStretchGoalModel>& StretchGoals() const noexcept { return _stretchGoals; }
    int NbTotalGachaOpened() const noexcept { return _nbTotalGachaOpened; }
    int NextStretchGoalIndex() const noexcept { return _nextStretchGoalIndex; }
    /// False once the last chest has been claimed.
    bool HasNextStretchGoal() const noexcept;
    // Both are 0 where there is no such goal.
    int NextStretchGoalAmount() const noexcept { return AmountAt(_nextStretchGoalIndex); }
    int ClaimedStretchGoalAmount() const noexcept { return AmountAt(_nextStretchGoalIndex - 1); }
    bool CanOpenGachaChest() const noexcept;

    // Of the last summon that the player could pay
    std::shared_ptr<const GachaEvent> CurrentGacha;
    int CurrentGachaAmount = 0;

private:
    int AmountAt(int index) const noexcept;

    std::vector<GachaStretchGoalModel> _stretchGoals;
    int _nbTotalGachaOpened = 0;
    int _nextStretchGoalIndex = 0;
};

}  // namespace Havrel
