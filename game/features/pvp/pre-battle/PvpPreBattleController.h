#pragma once

#include "game/features/pvp/pre-battle/AbstractPvpPreBattleController.h"

namespace Havrel {

class PvpPreBattleView;

/// The ranked screen: it counts the energy, and explains who may fight for the player's faction.
class PvpPreBattleController final : public AbstractPvpPreBattleController {
public:
    PvpPreBattleController(Context& context, PvpPreBattleView& view, PvPPreBattleModel& model,
                           std::shared_ptr<PvpBattleDataWrapper> battle, Handler<> battleStartAction);

private:
    void FillScreen() override;
    void UpdateEnergyResource() override;
    void BuyEnergy() const;
    void OnBattleRestrictionPressed() const;

    const Ref<PvpPreBattleView> _view;
};

}  // namespace Havrel
