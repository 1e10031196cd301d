/*
 * Shows the unfinished daily login calendars in a popup over the hub and claims their rewards. The
 * handler that ExecutePopup opens gathers the pages, hands them to the view and answers its claim
 * button; the state after a claim goes back to the view. Closing the popup starts one last claim
 * for what is left, and its receipt decides how the notice is reported as complete. Claims are
 * coroutines that run beside the popup, so _isClosed tells them whether the view may still be
 * touched.
 */
#include "game/shell/home/daily-login/DailyLoginGameNotice.h"

#include "client-kit/navigation/PopupHandlerBase.h"
#include "game/shell/home/daily-login/DailyLoginBonusService.h"
#include "game/shell/home/daily-login/DailyLoginPopupView.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

/// The next day's rewards are shown by the same notice. One whose rewards can't be had would come back at
/// once.
Task<> CollectTheRest(Ref<DailyLoginBonusService> service) {
    const Receipt receipt = co_await service->ClaimAllDailyLoginCalendarRewards();
    RootServices::Get<GameNoticeManager>()->PopupExecutionComplete(GameNoticeType::DailyLoginBonus,
                                                                   !receipt.IsDone());
}

class DailyLoginPopupHandler final : public PopupHandlerBase<DailyLoginPopupView> {
public:
    explicit DailyLoginPopupHandler(Ref<DailyLoginBonusService> service) : _service(std::move(service)) {}

    bool CanBackOut() const override { return true; }

    void OnShow() override {
        std::vector<DailyLoginPopupView::Page> pages;
        for (const auto& calendar : _service->GetCalendarEvents()) {
            if (const auto state = _service->StateOf(*calendar); !state.Completed)
                pages.push_back({calendar, state});
        }
        // The view needs at least one page, so the popup closes before Show is reached.
        if (pages.empty()) return static_cast<void>(Close());
        // The lowest Priority comes first, and calendars of equal priority keep the order the
        // service gave them.
        std::ranges::stable_sort(pages, {}, [](const auto& page) { return page.Calendar->Priority; });
        PopupView()->ClaimPressed.Clear();
        PopupView()->ClaimPressed += {this, [this](std::size_t page) { Forget(Claim(page)); }};
        PopupView()->Show(std::move(pages));
        PopupHandler::OnShow();
    }

    /// What the player hasn't collected by hand is collected for them.
    void OnClose() override {
        // Set before anything else, so that a Claim still waiting for the service or for its pause
        // stops when it resumes.
        _isClosed = true;
        if (!_service) return;
        if (const auto home = AHomeContext::Current()) {
            home->OnEnteringLivingWorld();
            home->OnEnteringMainHub();
        }
        // The coroutine takes the service by value, as it can still be waiting after the popup has
        // closed.
        Forget(CollectTheRest(_service));
    }

private:
    Task<> Claim(std::size_t page) {
        constexpr double PauseSeconds = 2;
        const auto calendar = PopupView()->PageAt(page).Calendar;
        const Receipt receipt = co_await _service->ClaimDailyLoginCalendarReward(Calendars::IdOf(*calendar));
        if (!receipt.IsDone() || _isClosed) co_return;
        PopupView()->RefreshView(page, _service->StateOf(*calendar));
        co_await Delay(PauseSeconds);
        // Asked again because the popup can be closed during the pause. It closes by itself once
        // no page has anything left to collect.
        if (!_isClosed && !PopupView()->NextCalendar()) Close();
    }

    const Ref<DailyLoginBonusService> _service;
    bool _isClosed = false;
};

}  // namespace

bool DailyLoginGameNotice::ShouldShow(AHomeContext& home, GameNoticeManager&) {
    return home.GetBinding<DailyLoginBonusService>()->HasRewardsToClaim();
}

void DailyLoginGameNotice::ExecutePopup(AHomeContext& home, GameNoticeManager& manager) {
    const auto navigation = home.GetBinding<NavigationManager>();
    if (!navigation->IsShown(Landmark::MainHub)) return manager.CancelPopup();
    manager.CancelIfFails(
        *navigation->ShowPopup<DailyLoginPopupHandler>(&home, home.GetBinding<DailyLoginBonusService>())
             .Shown);
}

}  // namespace Havrel
