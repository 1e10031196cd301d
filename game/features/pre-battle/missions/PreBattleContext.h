#pragma once

#include "game/features/battle/entry/IPreBattleScreen.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

/// One visit of the screen before a battle of the campaign, of an event, of a raid or of the tutorial.
class PreBattleContext final : public Context {
public:
    PreBattleContext(Context& parent, std::shared_ptr<const BattleDetailsBase> details, BattleType battleType,
                     Handler<> battleStartAction);

    Routine LoadContext() override;

private:
    void OnContextDispose() override;

    const std::shared_ptr<const BattleDetailsBase> _details;
    const BattleType _battleType;
    const Handler<> _battleStartAction;
};

/// The way to it for those below.
class PreBattleScreen final : public Trackable, public IPreBattleScreen {
public:
    void Preload(NavigationManager& navigation) override;
    Ref<Context> AddPreBattleContext(Context& parent, std::shared_ptr<const BattleDetailsBase> details,
                                     BattleType battleType, Handler<> battleStartAction) override {
        return parent.AddChildContext<PreBattleContext>(std::move(details), battleType,
                                                        std::move(battleStartAction));
    }
};

}  // namespace Havrel
