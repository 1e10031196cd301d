/*
 * Runs a report from the open form to the answer. `ShowReportPopup` hands the form to a
 * controller, which fills the view when shown and, on confirmation, awaits the form's `Send` with
 * the chosen reason and details. The outcome decides on a message and on whether the form closes.
 * What is reported, and to which service, is left to the caller.
 */
#include "game/ui/players/reports/ReportController.h"

#include "client-kit/navigation/PopupHandlerBase.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/ISocialNavigation.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/players/reports/ReportPopupView.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

class ReportController final : public PopupHandlerBase<ReportPopupView> {
public:
    ReportController(Ref<ISocialNavigation> popups, ReportForm form)
        : _popups(std::move(popups)), _form(std::move(form)) {}

    bool CanBackOut() const override { return true; }

    void OnShow() override {
        PopupView()->Initialize(_form.TitleKey, _form.Summary, {this, [this] { KeepPressed(Submit()); }});
        PopupHandler::OnShow();
    }

private:
    Task<> Submit() {
        const ReportOutcome outcome =
            co_await _form.Send(PopupView()->Category(), PopupView()->AdditionalInfo());
        // The form isn't closed here, so the player can try again with what he has entered.
        if (outcome == ReportOutcome::Unreachable) {
            _popups->ShowConfirmationPopup({.TitleLocalizationKey = "IDS_BOOT_ERROR_TITLE",
                                            .MessageLocalizationKey = "IDS_BOOT_ERROR_BADCONNECT_DESC",
                                            .ShowClose = true});
        } else if (outcome != ReportOutcome::Dropped || _form.ConfirmsDropped) {
            // Every outcome but `Unreachable` comes here, except `Dropped` when the form doesn't
            // confirm it. That one leaves the form open and shows nothing.
            _popups->ShowConfirmationPopup({.TitleLocalizationKey = _form.TitleKey,
                                            .MessageLocalizationKey = "IDS_SOCIAL_REPORT_POP_SENT_DESC"});
            Close();
        }
    }

    const Ref<ISocialNavigation> _popups;
    // Owned by the controller, because `Submit` still reads it after the answer has come, when
    // `ShowReportPopup` has long returned.
    const ReportForm _form;
};

}  // namespace

void ShowReportPopup(Context& context, ReportForm form) {
    context.GetBinding<NavigationManager>()->ShowPopup<ReportController>(
        nullptr, context.GetBinding<ISocialNavigation>(), std::move(form));
}

}  // namespace Havrel
