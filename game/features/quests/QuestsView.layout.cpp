/*
 * Builds the widgets of the quests screen and wires them to the view's members. Two strips of tabs
 * come first, then the pages stacked on top of each other, then a footer with the countdowns and
 * the claim-all button. Pages start hidden, and it is left to SetCurrentTab to show one.
 */
#include "game/features/quests/QuestsView.h"

#include <fmt/format.h>

#include "engine/application/SystemLanguage.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

void QuestsView::Build(Builder<QuestsView>& ui) {
    const auto screen = ui.Screen();
    screen.Ribbon().Title("IDS_QST_TITLE");

    const auto tabs = screen.Add<TabsComponent>("Tabs");
    const auto subTabs = screen.Add<TabsComponent>("SubTabs");
    // Each tab opens a quest type when clicked and gets an id for the tutorial made from its name,
    // such as "QuestsWeeklyTab" for "Weekly".
    const auto add = [](const Builder<TabsComponent>& strip, const char* name, const char* caption,
                        QuestType type) {
        const auto tab = strip->AddTab(name, caption, nullptr).OnClick(&QuestsView::SetCurrentTab, type);
        tab.With<TutorialButton>()->TutorialButtonID = fmt::format("Quests{}Tab", name);
    };
    // Same order as TabIndex, and below it SubTabIndex. Basic has no quest type of its own, so
    // pressing it opens Daily.
    add(tabs, "BattlePass", "IDS_QST_BATTLEPASS_TITLE", QuestType::BattlePass);
    add(tabs, "Basic", "IDS_QST_BASIC_TITLE", QuestType::Daily);
    add(tabs, "Lifetime", "IDS_QST_LIFETIME_TITLE", QuestType::Lifetime);
    add(tabs, "Milestone", "IDS_QST_MILESTONE_TITLE", QuestType::Milestone);
    add(subTabs, "Daily", "IDS_QST_DAILY_TITLE", QuestType::Daily);
    add(subTabs, "Weekly", "IDS_QST_WEEKLY_TITLE", QuestType::Weekly);
    ui->_tabsComponent = tabs;
    ui->_subTabsComponent = subTabs;

    const auto pages = screen.Overlay("Pages").Grow();
    for (const QuestType type :
         {QuestType::BattlePass, QuestType::Daily, QuestType::Weekly, QuestType::Lifetime}) {
        const auto page = pages.Add<QuestsTab>(fmt::format("{}Quests", ToString(type))).Grow().Hidden();
        // The type must be set here, since InitializeView selects the page's quests by it and
        // SetCurrentTab compares it to decide which page is visible.
        page->Type = type;
        ui->_questTabs.push_back(page);
    }
    ui->_milestoneEventList = pages.Add<MilestoneEventList>("Milestones").Grow().Hidden();

    const auto footer = screen.Row("Footer");
    ui->_dailyCountdown = footer.Add<TimerComponent>("DailyCountdown");
    ui->_weeklyCountdown = footer.Add<TimerComponent>("WeeklyCountdown");
    footer.Spacer();
    ui->_claimAllButton = footer.PrimaryButton("ClaimAll", "IDS_QST_CLAIM_ALL_BTN")
                              .OnClick(&QuestsView::OnClaimAllButtonPressed);
    screen.Area("BottomBar").Height(Theme::BottomBarHeight - Space::Large);
    // The ticker is taken from the view itself; no widget is added for it.
    ui->_ticker = ui;
}

}  // namespace Havrel
