#pragma once

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class PvPPreBattleModel;
class PvpBattleDataWrapper;
struct PvpBattleDetails;

/// One visit of the screen before a battle against another player's team. The top bar is hidden meanwhile.
class AbstractPvpPreBattleContext : public Context {
protected:
    AbstractPvpPreBattleContext(Context& parent, std::shared_ptr<const PvpBattleDetails> details);

    /// Binds the model, with the player's teams in it.
    PvPPreBattleModel& Setup();

    const std::shared_ptr<const PvpBattleDetails> _details;
    const std::shared_ptr<PvpBattleDataWrapper> _battleData;

private:
    void OnContextDispose() override;
};

class PvpCasualPreBattleContext final : public AbstractPvpPreBattleContext {
public:
    PvpCasualPreBattleContext(Context& parent, std::shared_ptr<const PvpBattleDetails> details)
        : AbstractPvpPreBattleContext(parent, std::move(details)) {}

    Routine LoadContext() override;
};

/// The ranked one, for a battle of the heroes' or the villains' faction. Its parent is the `PvpContext`.
class PvpPreBattleContext final : public AbstractPvpPreBattleContext {
public:
    PvpPreBattleContext(Context& parent, std::shared_ptr<const PvpBattleDetails> details,
                        Handler<> pvpStartAction)
        : AbstractPvpPreBattleContext(parent, std::move(details)),
          _pvpStartAction(std::move(pvpStartAction)) {}

    Routine LoadContext() override;

private:
    const Handler<> _pvpStartAction;
};

}  // namespace Havrel
