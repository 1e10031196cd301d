/*
 * Declares the quests screen, which draws what it is handed and reports presses through handlers,
 * without claiming or navigating itself. Its owner passes everything in one payload and afterwards
 * calls the update methods when the models change. The layout wires the widgets and fills the list
 * of quest pages, and the tab indices here have to agree with the order in which it adds the tabs.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client-kit/components/IInjectableComponent.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "data/QuestType.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/controls/Button.h"
#include "game/features/quests/lists/QuestsTab.h"
#include "game/features/quests/milestones/MilestoneEventList.h"
#include "game/features/quests/milestones/MilestoneEventListItem.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/switches/TabsComponent.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/notifications/NotificationModel.h"
#include "models/objectives/QuestsModel.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

/// The quests by their types, and the milestone events.
class QuestsView final : public TrackedView, public IInjectableComponent {
public:
    // Everything the view needs from outside for one opening. The view holds on to it until it is
    // left, then replaces it with an empty one.
    struct InitializationPayload {
        Ref<const QuestsModel> Quests;
        Ref<const NotificationModel> Notifications;
        // When false, the battle pass tab is disabled, its page stays empty and its badge shows 0.
        bool HasBattlePass = false;
        // When false, the milestone tab is inactive and MilestoneEvents is ignored, even if it is
        // filled.
        bool HasMilestones = false;
        std::vector<std::shared_ptr<MilestoneHubEvent>> MilestoneEvents;
        /// With `None` it opens where there is most to do.
        QuestType QuestTypeTabToShow = QuestType::None;

        /// With the quest's id.
        Handler<std::string> QuestButtonAction;
        // Receives the type of the page that is open, which for the Basic tab is Daily or Weekly.
        Handler<QuestType> ClaimAllButtonAction;
        // Runs when the battle pass tab is pressed while it is disabled.
        Handler<> OnBattlePassUnavailable;
        MilestoneActions Milestones;
    };

    static void Build(Builder<QuestsView>& ui);

    void InitializeView(InitializationPayload payload);

    // Each also brings the badges and the button that claims all up to date.
    void UpdateQuestViews();
    void UpdateQuestViewsPostClaimAll(QuestType type);
    void UpdateMilestones();
    void RefreshMilestonesAfterEventExpired(std::string_view eventId);

    // Serves both as the click handler of every tab and as the way the view itself picks a page.
    void SetCurrentTab(QuestType type);
    QuestType CurrentTab() const noexcept { return _current; }

    void Inject(IServiceProvider& services) override { Fill(services, _topBar, _bottomBar); }
    Routine OnEnterView() override;
    Routine OnGainFocus() override;
    Routine OnLeaveView() override;
    void OnBackOut() override { _bottomBar->OnBackTapped(); }

private:
    // Positions in the strips, so the order must match the AddTab calls in Build. A tab inserted
    // in one place only would shift the badges and the selection by one.
    enum TabIndex { BattlePassTabIndex, BasicTabIndex, LifetimeTabIndex, MilestoneTabIndex };
    enum SubTabIndex { DailyTabIndex, WeeklyTabIndex };

    void SmartSetCurrentTab();
    void UpdateNotifications() const;
    void UpdateClaimAllButtonState() const;
    void SetTimers() const;
    void OnClaimAllButtonPressed() { _payload.ClaimAllButtonAction(QuestType(_current)); }

    Wired<TabsComponent> _tabsComponent;
    Wired<TabsComponent> _subTabsComponent;
    // One page each for BattlePass, Daily, Weekly and Lifetime. Their order is the order of
    // preference when the view chooses a tab by itself.
    std::vector<Wired<QuestsTab>> _questTabs;
    Wired<MilestoneEventList> _milestoneEventList;
    Wired<TimerComponent> _dailyCountdown;
    Wired<TimerComponent> _weeklyCountdown;
    Wired<Ticker> _ticker;
    Wired<Button> _claimAllButton;

    Ref<ITopBar> _topBar;
    Ref<IBottomBar> _bottomBar;
    NotCloned<InitializationPayload> _payload;
    // None means that no tab has been chosen since the view was last left; InitializeView takes
    // any other value as the player's choice.
    QuestType _current = QuestType::None;
};

}  // namespace Havrel
