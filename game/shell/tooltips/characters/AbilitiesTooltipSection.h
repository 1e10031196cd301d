#pragma once

#include <vector>

#include "game/shell/tooltips/characters/AbilitiesTooltipSectionItem.h"

namespace Havrel {

class IBattleCharacterModel;
class RaidBossDataWrapper;
class RosterCharacterModel;

/// Lists power moves, group bonus and passive, in this order.
class AbilitiesTooltipSection : public Component {
public:
    static void Build(Builder<AbilitiesTooltipSection>& ui);

    void Initialize(const RosterCharacterModel& model, const IDatabaseService& database);
    /// A bonus is listed only when it has several members.
    void Initialize(const IBattleCharacterModel& model, const IDatabaseService& database,
                    int nbGroupBonusMembers);

    /// A further item, for the caller to fill.
    AbilitiesTooltipSectionItem& AddItem();
    void Reset();
    bool HasContent() const noexcept { return _shown > 0; }

private:
    void SetupBossMoves(const RaidBossDataWrapper& boss, const AbilityData* basicAttack,
                        const DoubleStatModel& charge, const IDatabaseService& database);
    void SetupCharacterPassive(const AbilityData* passive, int level, const IDatabaseService& database);

    NotCloned<std::vector<Ref<AbilitiesTooltipSectionItem>>> _items;
    std::size_t _shown = 0;
};

}  // namespace Havrel
