#pragma once

#include "client-kit/navigation/PopupViewBase.h"
#include "data/CalendarEventState.h"
#include "data/live-events/rewards/CalendarFimbrelEvent.h"
#include "game/shell/home/daily-login/DailyLoginEntry.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Ostrel {
class ScrollView;
}

namespace Havrel {

/// One calendar at a time. Those of the usual lengths are a grid, any other a row that scrolls.
class DailyLoginPopupView final : public PopupViewBase {
public:
    struct Page {
        std::shared_ptr<const CalendarFimbrelEvent> Calendar;
        CalendarEventState State;
    };

    static void Build(Builder<DailyLoginPopupView>& ui);

    /// With the index of the page.
    Event<std::size_t> ClaimPressed;

    /// There has to be a page.
    void Show(std::vector<Page> pages);
    const Page& PageAt(std::size_t index) const { return _pages.at(index); }
    /// A day has been collected.
    void RefreshView(std::size_t index, CalendarEventState state);
    /// Turns to the next one that has something to collect. False when none has.
    bool NextCalendar();

    /// From 0 to 1, so that the day before stays in sight.
    static float ScrollPositionOf(int todayIndex, int dayCount);

private:
    bool IsClaimed(std::size_t index) const;
    void SetSelectedCalendar(std::size_t index);
    std::span<const Ref<DailyLoginEntry>> PopulateDays();
    void UpdateMarkers();
    Routine ScrollToDay(float target);
    void OnTurn(int step);
    void OnClaimPressed() { ClaimPressed(_currentIndex); }

    Wired<TextComponent> _calendarNameText;
    Wired<CdnImage> _calendarImage;
    Wired<GameObject> _loadingSpinner;
    Wired<GameObject> _nextArrow;
    Wired<GameObject> _previousArrow;
    Wired<ScrollView> _row;
    Wired<Button> _claimButton;

    ChildPool<DailyLoginEntry> _gridDays;
    ChildPool<DailyLoginEntry> _rowDays;
    ChildPool<DailyLoginMarker> _markers;
    NotCloned<std::shared_ptr<Coroutine>> _scrolling;
    std::vector<Page> _pages;
    std::size_t _currentIndex = 0;
};

}  // namespace Havrel
