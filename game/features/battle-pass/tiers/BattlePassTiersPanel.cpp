/*
 * Shows the tiers as a scrolling list with a marker beside it, and lets new points run in tier by
 * tier. Initialize picks the points to start from and either plays the way to the new total or
 * jumps to the current tier; UpdateTierStates shows a standing without any movement. ShowPoints is
 * the one place that records what is shown, and the difference between that and the target tells
 * OnEnabled whether to go on. One sequence is kept at a time, and it is stopped before new data is
 * shown.
 */
#include "game/features/battle-pass/tiers/BattlePassTiersPanel.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <functional>

#include "engine/loop/Time.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

/// Above the first row, where the marker stands while the first tier is worked on.
constexpr float Margin = 130;
// From the middle of one row to the middle of the next.
constexpr float RowStep = BattlePassTier::Height + Space::Small;

/// From the top of the content. The way to a tier runs from the middle of the row before it to its own.
float GetIndicatorPosition(int tier, float fraction) {
    // At tier 0 and fraction 1 this is -(130 + 95) = -225, the middle of the first row. Tier 2 at
    // 0.5 lies one and a half steps further down, halfway between rows 1 and 2.
    return -(Margin + BattlePassTier::Height / 2 + RowStep * (static_cast<float>(tier) - 1 + fraction));
}

/// Calls back in each frame with the share of the time that has passed, at last with 1.
Routine Over(float seconds, std::function<void(float)> show) {
    // With 0.5 seconds and frames of 0.2 the shares are 0.4 and 0.8, then 1 after the loop. The
    // last call is exact whatever the frame rate, so callers end on their target.
    for (float share = Time::FrameTime() / seconds; share < 1; share += Time::FrameTime() / seconds) {
        show(share);
        co_yield NextFrame;
    }
    show(1);
}

}  // namespace

void BattlePassProgressIndicator::Build(Builder<BattlePassProgressIndicator>& ui) {
    const auto pill = ui.AsRow()
                          .Gap(Space::None)
                          .Column("Points")
                          .On(Surface::Card)
                          .Pad(Space::Tiny)
                          .Gap(Space::None)
                          .Grow();
    ui->_text = pill.Number().FontSize(28).Centered();
    ui->_slider = pill.Bar(Tone::Primary).Height(16);
    ui.Icon("menu-right", IconSize::Tiny).Tint(Theme::Accent);
}

void BattlePassProgressIndicator::Show(const TierProgress& progress) const {
    _text->SetText(fmt::format("{}/{}", progress.Points, progress.Required));
    _slider->SetNormalizedValue(std::max(progress.Share(), 0.001f));
    // Points beyond what is required don't push the marker past its row.
    const float fraction = std::clamp(progress.Share(), 0.f, 1.f);
    // It stays in view above the first row.
    GetRectTransform()->SetAnchoredPosition(
        {Space::Small, std::min(GetIndicatorPosition(progress.Tier, fraction), -Margin / 3)});
}

void BattlePassTiersPanel::Build(Builder<BattlePassTiersPanel>& ui) {
    const auto list = ui.ScrollList().Gap(Space::Small).Pad(Space::Small, Margin);
    ui->Scroll = list;
    const auto indicator = list.Add<BattlePassProgressIndicator>("Indicator")
                               .Size(BattlePassTier::LineX - 45, 76)
                               .Pin(Align::Start, Align::Start);
    // Its position then means its left edge and its middle, which is what GetIndicatorPosition
    // reckons with.
    indicator.Rectangle().SetPivot({0, 0.5f});
    ui->_progressIndicator = indicator;
}

void BattlePassTiersPanel::Initialize(const BattlePassStanding& standing, TierActions actions) {
    // A sequence still running would go on writing the points of the old standing.
    StopCoroutine(_sequence);
    _actions = std::move(actions);
    // Must be read before ShowPoints replaces what is shown.
    const bool isSameSeason = _shown.Season && _shown.Season->BattlePassId == standing.Season->BattlePassId;
    // A season may begin while another screen hides this one.
    const bool plays = isSameSeason && IsActive();
    // Starts from the shown points only if the same season is in view, else straight from the new
    // total. With 120 shown and 300 reached, 120 to 300 is played; with 400 shown it starts at 300
    // and nothing plays. The optional is read only when a season has been shown, and so has a
    // value.
    const std::int64_t before = std::min(plays ? *_shownPoints : standing.Points(), standing.Points());
    _target = standing;

    InitVirtualCanvas();
    Clear();
    Entries.clear();
    ShowPoints(standing.WithPoints(before));
    UpdateCount();
    if (IsActive())
        _sequence = StartCoroutine(before < standing.Points() ? PlayProgressSequence(standing)
                                                              : JumpToTier(standing.CurrentTier()));
}

void BattlePassTiersPanel::OnEnabled() {
    VirtualCanvasPanel::OnEnabled();
    // Another screen may have covered it before all points were in.
    if (_target.Season && *_shownPoints < _target.Points())
        _sequence = StartCoroutine(PlayProgressSequence(_target));
}

void BattlePassTiersPanel::UpdateTierStates(const BattlePassStanding& standing) {
    StopCoroutine(_sequence);
    ShowPoints(standing);
    UpdateCount();
}

void BattlePassTiersPanel::ShowPoints(const BattlePassStanding& standing) {
    _shown = standing;
    _shownPoints = standing.Points();
    const TierProgress progress = standing.Progress();
    // Adds entries that are missing and renews the data of all, but only rows in view are filled
    // now. The others get their data through InitializeEntry when they come into view.
    for (int index = 0; index < standing.TierCount(); ++index) {
        const BattlePassTierEntry entry(standing, progress, index);
        if (index == std::ssize(Entries)) Entries.push_back({entry, nullptr});
        Entries[index].Data = entry;
        if (BattlePassTier* const row = RowOf(index)) row->Initialize(entry, _actions);
    }
    ShowIndicator(progress);
}

void BattlePassTiersPanel::ShowIndicator(const TierProgress& progress) const {
    // Hidden only once the last tier is full: of ten tiers, tier 9 at 49/50 still shows it, at
    // 50/50 it goes.
    Activate(_progressIndicator,
             progress.Points < progress.Required || progress.Tier < _shown.TierCount() - 1);
    _progressIndicator->Show(progress);
}

BattlePassTier* BattlePassTiersPanel::RowOf(int index) const {
    // Any index may be asked for, as the row above the first tier is -1.
    return index >= 0 && index < std::ssize(Entries) ? Entries[index].Entry.Get() : nullptr;
}

// The target is taken by value, since the routine goes on over many frames after its caller has
// returned. If each of three tiers needs 100 points, going from 50 to 230 fills tier 0 from 50 to
// 100, tier 1 from 0 to 100 and tier 2 from 0 to 30.
Routine BattlePassTiersPanel::PlayProgressSequence(BattlePassStanding target) {
    const int endTier = target.CurrentTier();
    co_yield JumpToTier(_shown.CurrentTier());
    for (int tier = _shown.CurrentTier(); tier <= endTier && tier < target.TierCount(); ++tier) {
        const std::int64_t before = target.PointsFor(tier - 1);
        const std::int64_t reached = std::min(target.Points(), target.PointsFor(tier));
        if (tier < endTier) co_yield ScrollToTier(tier);
        co_yield ProgressReputation(
            {tier, std::max<std::int64_t>(0, *_shownPoints - before), target.Tier(tier).PointsRequired},
            reached - before);
        // Looked up only after the scrolling and filling, as rows come and go meanwhile. A row out
        // of view is passed over.
        if (BattlePassTier* const row = RowOf(tier); row && target.IsTierReached(tier))
            co_yield row->PlayUnlockTierAnim();
        // Records the finished tier, so a sequence that is broken off resumes from here and not
        // from the start.
        ShowPoints(target.WithPoints(reached));
    }
    if (target.IsTierReached(target.TierCount() - 1)) co_yield ScrollToTier(endTier);
    // The steps stop at what the last tier needs, so any points beyond it are shown here.
    ShowPoints(target);
}

// Both ends count within the tier, not in total: from 50 to 100 the marker reads 75 at half the
// time. The captured references hold because this routine waits until Over is done.
Routine BattlePassTiersPanel::ProgressReputation(TierProgress from, std::int64_t to) {
    co_yield Over(StepSeconds, [&](float share) {
        const double points =
            std::lerp(static_cast<double>(from.Points), static_cast<double>(to), static_cast<double>(share));
        const TierProgress now{from.Tier, static_cast<std::int64_t>(std::nearbyint(points)), from.Required};
        _progressIndicator->Show(now);
        if (const BattlePassTier* const above = RowOf(from.Tier - 1)) above->SetProgress(now.Share());
    });
}

Routine BattlePassTiersPanel::ScrollToTier(int index) {
    const int count = _shown.TierCount();
    const float start = Scroll->VerticalPosition();
    // The scroll position is 1 at the top and 0 at the bottom. Of 12 tiers, index 6 gives 1 - 5 /
    // 10 = 0.5. The division is reached only with three tiers or more, so it can't be by zero.
    const float end = index == 0 ? 1
                      : index >= count - 1
                          ? 0
                          : 1 - static_cast<float>(index - 1) / static_cast<float>(count - 2);
    co_yield Over(StepSeconds,
                  [&](float share) { Scroll->SetVerticalPosition(std::lerp(start, end, share)); });
}

Routine BattlePassTiersPanel::JumpToTier(int index) {
    // The list has its size by then.
    co_yield NextFrame;
    const float inView = std::floor(Scroll->View().Size().Y / BattlePassTier::Height);
    // At least 1, so a list that fits the view as a whole doesn't divide by zero or turn the
    // direction round.
    const float places = std::max(static_cast<float>(_shown.TierCount()) - inView + 1, 1.f);
    // Brings the tier near the middle of the view. With 5 rows in view and 20 tiers there are 16
    // places, and index 10 gives 1 + (3.5 - 10) / 16, about 0.59. Index 2 would come out above 1
    // and is held at the top.
    Scroll->SetVerticalPosition(
        std::clamp(1 + ((inView + 2) / 2 - static_cast<float>(index)) / places, 0.f, 1.f));
}

}  // namespace Havrel
