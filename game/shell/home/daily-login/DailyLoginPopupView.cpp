/*
 * Draws one login calendar at a time out of the pages given to Show, with arrows and markers to
 * tell the others. Selecting a page sets _currentIndex first, and the days, the claim button and
 * the markers are then drawn from that index. A claim press leaves as an event with the index; the
 * caller brings the new state back through RefreshView and moves on with NextCalendar. Day entries
 * come from two pools, one in a grid and one in a scrolling row, of which one is visible.
 */
#include "game/shell/home/daily-login/DailyLoginPopupView.h"

#include <cmath>

#include "engine/loop/Time.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/daily-login/Calendars.h"

namespace Havrel {
namespace {

bool IsGrid(std::size_t days) { return days == 3 || days == 5 || days == 7 || days == 14; }

}  // namespace

void DailyLoginPopupView::Build(Builder<DailyLoginPopupView>& ui) {
    const auto dialog = ui.Dialog();
    const auto head = dialog.Row("Head").MinHeight(100);
    ui->_previousArrow =
        head.IconButton("Previous", "chevron-left").OnClick(&DailyLoginPopupView::OnTurn, -1);
    ui->_calendarNameText = head.Title().Named("Name").Grow();
    ui->_nextArrow = head.IconButton("Next", "chevron-right").OnClick(&DailyLoginPopupView::OnTurn, 1);

    const auto stage = dialog.Overlay("Stage").Height(240);
    stage.Rays().Size(340);
    ui->_calendarImage = stage.Picture("item chest").Grow();
    ui->_loadingSpinner = stage.Spinner().Hidden();

    ui->_gridDays.Parent = dialog.Flow("Days").Gap(Space::Small);
    ui->_row = dialog.ScrollRow(260, "DayRow");
    // Reads _row, so the row has to be built before this pool gets its parent.
    ui->_rowDays.Parent = ui->_row->Content.Get();
    ui->_markers.Parent = dialog.Row("Markers").Centered();
    ui->_claimButton = dialog.PositiveButton("Claim", "IDS_CALENDAR_CLAIM_BTN")
                           .OnClick(&DailyLoginPopupView::OnClaimPressed);
    dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

void DailyLoginPopupView::Show(std::vector<Page> pages) {
    _pages = std::move(pages);
    Activate(_markers.Parent, _pages.size() > 1);
    // Starting from the last page makes the search in NextCalendar begin at page 0: with three
    // pages, (2 + 1) % 3 = 0. If all are claimed, page 0 is shown anyway.
    _currentIndex = _pages.size() - 1;
    if (!NextCalendar()) SetSelectedCalendar(0);
}

bool DailyLoginPopupView::IsClaimed(std::size_t index) const {
    return Calendars::IsClaimed(*_pages[index].Calendar, _pages[index].State);
}

bool DailyLoginPopupView::NextCalendar() {
    // Goes round once and tries the current page last: from page 1 of three the order is 2, 0, 1.
    for (std::size_t step = 1; step <= _pages.size(); ++step) {
        const std::size_t index = (_currentIndex + step) % _pages.size();
        if (IsClaimed(index)) continue;
        SetSelectedCalendar(index);
        return true;
    }
    return false;
}

void DailyLoginPopupView::OnTurn(int step) {
    // Worked out in signed numbers, since a step of -1 from page 0 would wrap around in
    // std::size_t. At either end the page stays where it is.
    const int last = static_cast<int>(_pages.size()) - 1;
    SetSelectedCalendar(
        static_cast<std::size_t>(std::clamp(static_cast<int>(_currentIndex) + step, 0, last)));
}

void DailyLoginPopupView::SetSelectedCalendar(std::size_t index) {
    _currentIndex = index;
    const auto& [calendar, state] = _pages[index];
    _calendarNameText->SetLocalizationKey(calendar->TitleLoc);
    // Switched on before Load, so that a callback that comes at once still leaves it hidden.
    // Success and failure both stop it, and a calendar without an image never starts it.
    _loadingSpinner->SetActive(!calendar->CalendarImage.empty());
    const Handler<> stopSpinner(this, [this] { _loadingSpinner->SetActive(false); });
    _calendarImage->Load(calendar->CalendarImage,
                         "Failed to load daily login calendar image with cdn link : {}", stopSpinner,
                         stopSpinner);
    _previousArrow->SetActive(index > 0);
    _nextArrow->SetActive(index + 1 < _pages.size());
    PopulateDays();
    UpdateMarkers();

    const std::size_t days = calendar->DailyRewards.size();
    // Stopped before the grid returns early, or a scroll begun for the previous calendar would go
    // on moving the row.
    StopCoroutine(_scrolling);
    if (IsGrid(days)) return;
    const float target = ScrollPositionOf(Calendars::TodayIndex(*calendar, state), static_cast<int>(days));
    _scrolling = StartCoroutine(ScrollToDay(target));
}

std::span<const Ref<DailyLoginEntry>> DailyLoginPopupView::PopulateDays() {
    const auto& [calendar, state] = _pages[_currentIndex];
    const std::vector<CalendarDayObject>& days = calendar->DailyRewards;
    const bool isGrid = IsGrid(days.size());
    Activate(_gridDays.Parent, isGrid);
    Activate(_row, !isGrid);
    auto& entries = isGrid ? _gridDays : _rowDays;
    entries.Clear();

    const int today = Calendars::TodayIndex(*calendar, state);
    for (std::size_t index = 0; index < days.size(); ++index) {
        const int day = static_cast<int>(index);
        // Days count from 1 for the player but from 0 here: with RewardsClaimed at 3, the indexes
        // 0, 1 and 2 are marked as claimed.
        entries.Get().Populate(day + 1, days[index], state.Completed || day < state.RewardsClaimed,
                               day == today);
    }
    _claimButton->SetInteractable(!IsClaimed(_currentIndex));
    return entries.InUse();
}

void DailyLoginPopupView::RefreshView(std::size_t index, CalendarEventState state) {
    // The day just claimed, read before the state is moved away. A count of 0 wraps to a huge
    // index, which the size check below turns away.
    const auto day = static_cast<std::size_t>(state.RewardsClaimed - 1);
    _pages.at(index).State = std::move(state);
    const auto entries = PopulateDays();
    // The player may have turned to another calendar while the claim was under way; the state is
    // kept, but no entry of the visible page is animated.
    if (index != _currentIndex || day >= entries.size()) return UpdateMarkers();
    entries[day]->PlayClaimed(Bind<&DailyLoginPopupView::UpdateMarkers>(this));
}

void DailyLoginPopupView::UpdateMarkers() {
    _markers.Clear();
    for (std::size_t index = 0; index < _pages.size(); ++index)
        _markers.Get().SetSelected(index == _currentIndex, IsClaimed(index));
}

float DailyLoginPopupView::ScrollPositionOf(int todayIndex, int dayCount) {
    if (todayIndex <= 0) return 0;
    if (todayIndex >= dayCount - 1) return 1;
    // With 10 days and today at index 4 this is 3 / 8 = 0.375. The checks above also keep out two
    // days or fewer, for which the divisor would not be positive.
    return static_cast<float>(todayIndex - 1) / static_cast<float>(dayCount - 2);
}

Routine DailyLoginPopupView::ScrollToDay(float target) {
    const float from = _row->HorizontalPosition();
    for (float progress = 0; progress < 1;) {
        co_yield NextFrame;
        // The scroll takes half a second whatever the frame rate, and the cap makes it end exactly
        // on the target.
        progress = std::min(progress + 2 * Time::FrameTime(), 1.0f);
        _row->SetHorizontalPosition(std::lerp(from, target, progress));
    }
}

}  // namespace Havrel
