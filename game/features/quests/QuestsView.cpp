/*
 * Shows one page at a time out of the quest tabs and the milestone list, and keeps the badges, the
 * countdowns and the claim-all button in step with it. InitializeView stores the payload that
 * nearly everything else reads, fills the pages and then picks a tab. SetCurrentTab is the one
 * place that switches pages, and it records the choice in _current, which also decides what the
 * claim-all button refers to. Leaving the view empties all of this again, so InitializeView has to
 * run before the refresh methods are of use.
 */
#include "game/features/quests/QuestsView.h"

#include <cstdint>
#include <optional>

#include "data/time/TimeUtil.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "models/notifications/InGameNotification.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"

namespace Havrel {
namespace {

InGameNotification Counting(int count) { return {.CountNotifications = count}; }

}  // namespace

// May run again while the view is open, in which case the pages are refilled but the tab stays.
// The payload is stored first, since the steps below read it from the member.
void QuestsView::InitializeView(InitializationPayload payload) {
    _payload = std::move(payload);
    _tabsComponent->SetTabEnabledState(BattlePassTabIndex, _payload.HasBattlePass);
    _tabsComponent->OverrideTabDisabledPressAction(BattlePassTabIndex, _payload.OnBattlePassUnavailable);
    _tabsComponent->SetTabActiveState(MilestoneTabIndex, _payload.HasMilestones);

    for (const auto& tab : _questTabs) {
        // Without a battle pass its page is given an empty set of quests, so SmartSetCurrentTab
        // finds nothing there to open.
        const bool isOffered = tab->Type != QuestType::BattlePass || _payload.HasBattlePass;
        tab->Initialize(isOffered ? _payload.Quests->QuestModelsByType()[tab->Type] : QuestsModel::Quests(),
                        _payload.QuestButtonAction);
    }
    // Dropped before the list is filled, so that events passed along with HasMilestones off add
    // neither content nor a badge.
    if (!_payload.HasMilestones) _payload.MilestoneEvents.clear();
    _milestoneEventList->Initialize(_payload.MilestoneEvents, _payload.Milestones);

    // Has to follow the list's Initialize, because the milestone badge is counted from the list
    // and not from the payload.
    UpdateNotifications();
    // Of one that is open already, the player has chosen the tab.
    const QuestType tab = _current == QuestType::None ? _payload.QuestTypeTabToShow : _current;
    tab == QuestType::None ? SmartSetCurrentTab() : SetCurrentTab(tab);
    _ticker->Run(Bind<&QuestsView::SetTimers>(this));
}

// Two passes over the pages: the first looks for something to claim, the second for any content,
// and Daily is the fallback. If Daily holds only unfinished quests and Weekly has one to claim,
// the first pass already settles on Weekly.
void QuestsView::SmartSetCurrentTab() {
    const auto first = [this](auto ofQuests, bool ofMilestones) -> std::optional<QuestType> {
        for (const auto& tab : _questTabs) {
            // Milestones have no entry in _questTabs, so they are tested on reaching Lifetime and
            // thereby rank just ahead of it.
            if (tab->Type == QuestType::Lifetime && ofMilestones) return QuestType::Milestone;
            if (std::invoke(ofQuests, *tab)) return tab->Type;
        }
        return std::nullopt;
    };
    const auto claimable =
        first(&QuestsTab::HasClaimableQuests, _milestoneEventList->HasClaimableMilestones());
    const auto notEmpty = first(&QuestsTab::HasContent, _milestoneEventList->HasContent());
    SetCurrentTab(claimable.value_or(notEmpty.value_or(QuestType::Daily)));
}

// Daily and Weekly share the Basic tab and are told apart by the second strip. Weekly, for
// example, selects index 1 in the main strip and index 1 in the sub strip, and shows the weekly
// countdown. Any type not named here ends up on the battle pass index.
void QuestsView::SetCurrentTab(QuestType type) {
    _current = type;
    const bool isBasic = type == QuestType::Daily || type == QuestType::Weekly;
    const TabIndex index = isBasic                        ? BasicTabIndex
                           : type == QuestType::Lifetime  ? LifetimeTabIndex
                           : type == QuestType::Milestone ? MilestoneTabIndex
                                                          : BattlePassTabIndex;
    _tabsComponent->SetCurrentTab(index, true);
    Activate(_subTabsComponent, isBasic);
    if (isBasic)
        _subTabsComponent->SetCurrentTab(type == QuestType::Daily ? DailyTabIndex : WeeklyTabIndex, true);

    for (const auto& tab : _questTabs)
        Activate(tab, tab->Type == type);
    Activate(_milestoneEventList, type == QuestType::Milestone);
    // Battle pass quests share the daily countdown; Lifetime and Milestone show none.
    Activate(_dailyCountdown, type == QuestType::Daily || type == QuestType::BattlePass);
    Activate(_weeklyCountdown, type == QuestType::Weekly);
    // The button depends on _current, so every change of tab has to work it out anew.
    UpdateClaimAllButtonState();
}

void QuestsView::UpdateQuestViews() {
    for (const auto& tab : _questTabs)
        tab->UpdateTab();
    UpdateNotifications();
    UpdateClaimAllButtonState();
}

// Meant for a claim that is still under way. The general refresh sets the button from what the
// milestone list reports as claimable, so the button is switched off after it; done earlier, that
// could be undone.
void QuestsView::UpdateQuestViewsPostClaimAll(QuestType type) {
    if (type == QuestType::Milestone) _milestoneEventList->DisableClaims();
    UpdateQuestViews();
    if (type == QuestType::Milestone) _claimAllButton->SetInteractable(false);
}

void QuestsView::UpdateMilestones() {
    _milestoneEventList->UpdateMilestones();
    UpdateNotifications();
    UpdateClaimAllButtonState();
}

void QuestsView::RefreshMilestonesAfterEventExpired(std::string_view eventId) {
    _milestoneEventList->RefreshMilestonesAfterEventExpired(eventId);
    UpdateMilestones();
}

// A type missing from the counts is taken as 0. The Basic badge adds up both of its sub tabs, so 2
// daily and 3 weekly show as 5.
void QuestsView::UpdateNotifications() const {
    const auto countOf = [this](QuestType type) {
        return GetValueOr(_payload.Notifications->QuestNotifications(), type, 0);
    };
    _subTabsComponent->SetNotificationForTab(DailyTabIndex, Counting(countOf(QuestType::Daily)));
    _subTabsComponent->SetNotificationForTab(WeeklyTabIndex, Counting(countOf(QuestType::Weekly)));
    _tabsComponent->SetNotificationForTab(
        BattlePassTabIndex, Counting(_payload.HasBattlePass ? countOf(QuestType::BattlePass) : 0));
    _tabsComponent->SetNotificationForTab(BasicTabIndex,
                                          Counting(countOf(QuestType::Daily) + countOf(QuestType::Weekly)));
    _tabsComponent->SetNotificationForTab(LifetimeTabIndex, Counting(countOf(QuestType::Lifetime)));
    _tabsComponent->SetNotificationForTab(MilestoneTabIndex, Counting(_milestoneEventList->ClaimableCount()));
}

void QuestsView::UpdateClaimAllButtonState() const {
    _claimAllButton->SetInteractable(_current == QuestType::Milestone
                                         ? _milestoneEventList->HasClaimableMilestones()
                                         : _payload.Quests->GetClaimableQuestCountForQuestType(_current) > 0);
}

// The end times are read from the model on each call, so new ones are picked up without restarting
// the ticker. One reading of the clock serves both countdowns: with a day end of 1,000,000 ms and
// a present time of 940,000 ms, the daily one gets 60,000 ms.
void QuestsView::SetTimers() const {
    const auto [dayEnd, weekEnd] = _payload.Quests->Timestamps();
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    _dailyCountdown->SetTimer(dayEnd - now, TimeUtil::DaysToMsLong, "IDS_QST_REFRESH_TITLE");
    _weeklyCountdown->SetTimer(weekEnd - now, TimeUtil::WeeksToMsLong, "IDS_QST_REFRESH_TITLE");
}

Routine QuestsView::OnEnterView() {
    if (_topBar) _topBar->HideBar();
    return TrackedView::OnEnterView();
}

Routine QuestsView::OnGainFocus() {
    // The quest button's handler goes away with the payload in OnLeaveView, so a view that has
    // been emptied leaves the bar alone.
    if (_topBar && _payload.QuestButtonAction.CanRun()) _topBar->HideBar();
    return TrackedView::OnGainFocus();
}

// The ticker stops first, because SetTimers reads the quests through the payload that is cleared
// below. Resetting _current lets the next InitializeView choose a tab afresh instead of keeping
// the old one.
Routine QuestsView::OnLeaveView() {
    _ticker->Stop();
    for (const auto& tab : _questTabs)
        tab->Initialize({}, {});
    _milestoneEventList->Initialize({}, {});
    _payload = InitializationPayload();
    _current = QuestType::None;
    return TrackedView::OnLeaveView();
}

}  // namespace Havrel
