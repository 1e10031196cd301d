/*
 * Declares a popup that reports its closing and leaves the removal to its opener: the back action
 * raises ClosePressed, and the opener takes the view away. Inject has to come before Initialize,
 * which needs the database.
 */
#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/teams/enemies/EnemyWaves.h"
#include "game/ui/widgets/basic/ImageComponent.h"

namespace Havrel {

class IDatabaseService;
struct PreBattleSetup;

/// The enemies of the battle that is about to be fought, wave by wave.
class EnemyTeamDetailsPopupView final : public TrackedView, public IInjectableComponent {
public:
    static void Build(Builder<EnemyTeamDetailsPopupView>& ui);

    // Emptied when the view is left, so a listener lasts for one visit.
    Event<> ClosePressed;

    void Initialize(const PreBattleSetup& battle) const;

    void Inject(IServiceProvider& services) override;
    bool FullyOccludes() const override { return false; }
    Routine OnLeaveView() override;
    void OnBackOut() override { ClosePressed(); }

private:
    Wired<ImageComponent> _background;
    Wired<EnemyWaves> _waves;
    Ref<IDatabaseService> _database;
};

}  // namespace Havrel
