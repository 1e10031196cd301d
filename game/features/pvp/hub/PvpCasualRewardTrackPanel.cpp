/*
 * Lists the reward tiers and animates the player's progress along them. UpdateTiers sets the rows
 * at once. AnimateEntries keeps the new tiers in _goal and starts FollowPaths, which fills one
 * path after another, moves the current mark up a row for each path completed, and ends in
 * UpdateTiers. _goal doubles as the sign that an animation is running, and UpdateTiers clears it
 * just before raising AnimationDone.
 */
#include "game/features/pvp/hub/PvpCasualRewardTrackPanel.h"

#include <algorithm>

#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/roster/RosterModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

namespace {

using enum PvpCasualTierVisualState;

// One trophy each 0.03 seconds, so a gain of 50 takes about 1.5 seconds within a path.
constexpr int PathSliderIncrementValue = 1;
constexpr float PathSliderUpdateInterval = 0.03f;
constexpr float DelayBeforeCurrentTransition = 0.5f;

/// Whether that has changed it.
bool MarkClaimed(PvpCasualTierInfo& tier, int claimedIndex) {
    // A tier without a reward counts as claimed whatever the index. The exchange runs only if the
    // first part holds, and a tier that was claimed before gives false, which spares it a redraw.
    return (tier.TierIndex <= claimedIndex || tier.RewardAmount < 1) &&
           !std::exchange(tier.RewardClaimed, true);
}

}  // namespace

void PvpCasualRewardTrackPanel::Build(Builder<PvpCasualRewardTrackPanel>& ui) {
    ui.AsColumn();
    ui->Scroll = ui.ScrollList("Tiers").Gap(0).Pad(0, Space::Medium);
    ui->_canvasGroup = ui;
}

void PvpCasualRewardTrackPanel::Inject(IServiceProvider& services) { Fill(services, _database, _roster); }

void PvpCasualRewardTrackPanel::InitializeEntry(const PvpCasualTierInfo& info, PvpCasualTier& entry, int) {
    // Claims are passed on by tier index and not by row, as a row can hold another tier after an
    // update.
    entry.ClaimAction = Handler<int>(this, [this](int tierIndex) { ClaimButtonPressed(tierIndex); });
    entry.Initialize(info, *_database, *_roster);
}

void PvpCasualRewardTrackPanel::Redraw(int row) {
    // A row without an entry has just its data changed.
    if (Entries[row].Entry) InitializeEntry(Entries[row].Data, *Entries[row].Entry, row);
}

void PvpCasualRewardTrackPanel::UpdateTiers(const Tiers& tiers) {
    InitVirtualCanvas();
    // With the same number of rows the data is swapped in place and the entries are kept. Another
    // number sets the list up anew.
    if (tiers.size() == Entries.size()) {
        for (int row = 0; row < std::ssize(tiers); ++row) {
            Entries[row].Data = tiers[row];
            Redraw(row);
        }
    } else {
        SetEntriesFromDatas(tiers);
    }
    RuntimeHook::StopCoroutine(_animation);
    // The goal is cleared before the event, so a listener finds IsAnimating false and may start
    // the next animation. If none was running, no event is raised.
    if (std::exchange(_goal, std::nullopt)) AnimationDone();
}

void PvpCasualRewardTrackPanel::UpdateClaimedRewardEntries(int claimedIndex) {
    for (int row = 0; row < std::ssize(Entries); ++row) {
        if (MarkClaimed(Entries[row].Data, claimedIndex)) Redraw(row);
    }
    // The goal must be marked as well, or the animation's end would bring back these rewards as
    // unclaimed.
    if (!_goal) return;
    for (PvpCasualTierInfo& tier : *_goal)
        MarkClaimed(tier, claimedIndex);
}

int PvpCasualRewardTrackPanel::RowOf(PvpCasualTierVisualState state) const {
    const auto found = std::ranges::find(Entries, state, [](const Row& row) { return row.Data.VisualState; });
    return found == Entries.end() ? -1 : static_cast<int>(found - Entries.begin());
}

void PvpCasualRewardTrackPanel::ScrollToCurrentTier(bool immediate) {
    if (const int row = RowOf(Current); row >= 0) ScrollToElement(row, true, immediate);
}

void PvpCasualRewardTrackPanel::AnimateEntries(Tiers tiers) {
    RuntimeHook::StopCoroutine(_animation);
    _goal = std::move(tiers);
    _animation = RuntimeHook::StartCoroutine(FollowPaths());
}

Routine PvpCasualRewardTrackPanel::FollowPaths() {
    // The highest tier is row 0, so climbing means counting down. With the next tier at row 4, its
    // path fills first, then that of row 3, until one falls short.
    for (int row = RowOf(Next); row >= 0; --row) {
        const PvpCasualTierInfo shown = Entries[row].Data;
        const auto goal = std::ranges::find(*_goal, shown.TierIndex, &PvpCasualTierInfo::TierIndex);
        if (goal == _goal->end()) break;
        const int length = std::max(0, shown.RequiredTrophiesMax);
        // On a path of 100, a goal at 40 fills to 40 and ends the climb, while a tier reached in
        // the goal fills to 100 and goes on to the row above.
        const int target = goal->IsReached() ? length : std::clamp(goal->RequiredTrophiesCurrent, 0, length);
        co_yield FillPath(row, target);
        if (target < length) break;
        Reach(row);
        co_yield WaitForSeconds(DelayBeforeCurrentTransition);
    }
    // With the player the window may have moved.
    const Tiers goal = *_goal;
    // Compared before UpdateTiers replaces the rows. If another tier is now at the top, the list
    // jumps to the current tier instead of scrolling.
    const bool hasMoved =
        !goal.empty() && !Entries.empty() && goal.front().TierIndex != Entries.front().Data.TierIndex;
    // Let go of first, because UpdateTiers stops whatever _animation holds, and that is this very
    // routine.
    _animation = nullptr;
    UpdateTiers(goal);
    ScrollToCurrentTier(hasMoved);
}

Routine PvpCasualRewardTrackPanel::FillPath(int row, int trophies) {
    // Runs both ways, so a loss from 7 to 4 shows 6, 5, 4. The step is clamped to what is left, so
    // it can't pass the target, and a path already there takes no time.
    for (int at = std::max(0, Entries[row].Data.RequiredTrophiesCurrent); at != trophies;) {
        at += std::clamp(trophies - at, -PathSliderIncrementValue, PathSliderIncrementValue);
        // Looked up again after each wait, since the row may have gained or lost its entry
        // meanwhile.
        auto& [tier, entry] = Entries[row];
        tier.RequiredTrophiesCurrent = at;
        if (entry) entry->ShowPathAt(at, tier.RequiredTrophiesMax);
        co_yield WaitForSeconds(PathSliderUpdateInterval);
    }
}

void PvpCasualRewardTrackPanel::Reach(int row) {
    // The old current row is found and completed before the new one is marked. The other way
    // round, RowOf would return the new row, which is higher up, and complete that.
    if (const int below = RowOf(Current); below >= 0) {
        Entries[below].Data.VisualState = Completed;
        Redraw(below);
    }
    Entries[row].Data.VisualState = Current;
    Redraw(row);
    if (Entries[row].Entry) Entries[row].Entry->PlayReached();
}

}  // namespace Havrel
