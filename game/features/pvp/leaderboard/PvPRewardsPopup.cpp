/*
 * Lists what the leagues' boards pay, on a daily and a monthly tab. The injected database is the
 * source, and both Show and a change of tab rebuild the panels from it for the chosen period. Of
 * the panels, one at a time stays open.
 */
#include "game/features/pvp/leaderboard/PvPRewardsPopup.h"

#include "data/LeaderboardRewardsData.h"
#include "data/PvpLeagueData.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/pvp/PvpLadder.h"

namespace Havrel {

void PvPRewardsPopupView::Build(Builder<PvPRewardsPopupView>& ui) {
    const auto dialog = ui.Dialog().Pad(Space::Medium, 48).Height(1300);
    dialog.Title("IDS_MISSION_REWARDS_TITLE");
    const auto tabs = dialog.Add<TabsComponent>();
    // The order counts: SetupCollapsiblePanels takes tab 0 for daily and any other for monthly.
    tabs->AddTab("Daily", "IDS_PVP_DAILY_TITLE", nullptr);
    tabs->AddTab("Monthly", "IDS_PVP_MONTHLY_TITLE", nullptr);
    ui->_tabs = tabs;
    ui->_panels.Parent = dialog.ScrollList().Content();
    dialog.CloseCross().OnClick(&PvPRewardsPopupView::OnBackOut);
}

void PvPRewardsPopupView::Inject(IServiceProvider& services) { Fill(services, _database); }

void PvPRewardsPopupView::OnCreated() {
    _tabs->TabUpdateAction += Bind<&PvPRewardsPopupView::SetupCollapsiblePanels>(this);
}

void PvPRewardsPopupView::Show() {
    _tabs->UpdateActivatedTabs();
    SetupCollapsiblePanels(_tabs->CurrentTabIndex());
}

void PvPRewardsPopupView::SetupCollapsiblePanels(int tab) {
    const auto type = tab == 0 ? LeaderboardRewardType::Daily : LeaderboardRewardType::Monthly;
    const PvpLadder ladder(*_database);
    const auto& leagues = ladder.GetOrderedPvpLeagueData();
    _panels.Clear();
    // Goes backwards, so the last league of the ladder heads the list.
    for (auto league = leagues.rbegin(); league != leagues.rend(); ++league) {
        for (const auto& rewards : _database->GetAll<LeaderboardRewardsData>()) {
            // A league without rewards for this period gets no panel.
            if (rewards->RewardType != type || UidOf(rewards->League) != UidOf(**league)) continue;
            PvPRewardsCollapsiblePanel& panel = _panels.Get();
            panel.Initialize(*rewards, **league, *_database);
            // Remembers its panel, so that OnPanelOpened can spare it.
            panel.PanelOpened = Handler<>(this, [this, &panel] { OnPanelOpened(panel); });
        }
    }
}

void PvPRewardsPopupView::OnPanelOpened(const PvPRewardsCollapsiblePanel& opened) const {
    for (const auto& panel : _panels.InUse()) {
        // Closing does not raise PanelOpened, so this does not set off another round.
        if (panel.Get() != &opened) panel->CollapsePanel();
    }
}

void PvPRewardsPopupHandler::OnShow() {
    // Fills the panels before the base class goes on with showing.
    PopupView()->Show();
    PopupHandler::OnShow();
}

}  // namespace Havrel
