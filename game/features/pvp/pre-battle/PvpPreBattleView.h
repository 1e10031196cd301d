#pragma once

#include "game/features/pre-battle/preparation/AbstractPreBattleView.h"
#include "game/ui/missions/requirements/RequirementDetailView.h"
#include "game/ui/portraits/EquipmentPortrait.h"
#include "game/ui/portraits/PlainPortraits.h"
#include "game/ui/widgets/tooltips/InspectableItemBase.h"
#include "models/pvp/PvpPortraits.h"

namespace Havrel {

class PvPPreBattleModel;
struct BattleEnemyData;

/// The screen before a ranked battle: one faction against the other, the opponent's rank and the energy.
class PvpPreBattleView final : public AbstractPreBattleView {
public:
    static void Build(Builder<PvpPreBattleView>& ui);

    /// That of the first minion that has any, with how many have some.
    static std::optional<EquipmentPortraitInfo> GetEquipmentPortraitInfo(
        const IDatabaseService& database, std::span<const std::shared_ptr<const BattleEnemyData>> minions);

    Event<> BattleRestrictionPressed;
    Event<> BuyEnergyPressed;

    /// Throws for a battle that is neither of the heroes nor of the villains.
    void SetPvPDetails(const PvPPreBattleModel& model) const;
    void UpdatePvPEnergy(std::shared_ptr<const ResourceData> energy, std::int64_t amount, int maximum) const;
    /// The first of a kind tells how many there are.
    void SetMinionsPortraits(std::span<const Character> minions);
    void SetEquipmentPortrait(const std::optional<EquipmentPortraitInfo>& info) const;
    RequirementDetailView& RequirementDetails() const { return *_requirementDetailView; }

    void OnBackOut() override;

private:
    Wired<TextComponent> _leaderboardRank;
    Wired<Image> _enemyTeamBackground;
    Wired<Image> _playerTeamBackground;
    std::vector<Wired<PortraitSmallWithLevel>> _minionsPortraits;
    Wired<EquipmentPortrait> _equipmentPortrait;
    Wired<Label> _pvpEnergyAmount;
    Wired<InspectableItemBase> _pvpEnergyResource;
    Wired<RequirementDetailView> _requirementDetailView;
};

}  // namespace Havrel
