#pragma once

#include "client-kit/navigation/PopupHandlerBase.h"
#include "client-kit/navigation/PopupViewBase.h"
#include "game/features/pvp/leaderboard/PvPRewardsCollapsiblePanel.h"
#include "game/ui/widgets/switches/TabsComponent.h"

namespace Havrel {

/// What the boards of all leagues pay, daily or monthly, the highest league first.
class PvPRewardsPopupView final : public PopupViewBase, public IInjectableComponent {
public:
    static void Build(Builder<PvPRewardsPopupView>& ui);

    /// On the tab that it had last.
    void Show();

    void Inject(IServiceProvider& services) override;
    void OnCreated() override;

private:
    void SetupCollapsiblePanels(int tab);
    void OnPanelOpened(const PvPRewardsCollapsiblePanel& opened) const;

    Wired<TabsComponent> _tabs;
    ChildPool<PvPRewardsCollapsiblePanel> _panels;
    Ref<IDatabaseService> _database;
};

class PvPRewardsPopupHandler final : public PopupHandlerBase<PvPRewardsPopupView> {
public:
    bool CanBackOut() const override { return true; }
    void OnShow() override;
};

}  // namespace Havrel
