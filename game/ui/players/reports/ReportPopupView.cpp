/*
 * Builds the report form and reads back what was entered. `Build` makes the controls, and
 * `Initialize` then fills them for one report and sets what confirming does. The reason's position
 * in the dropdown links `Initialize`, which lists the reasons, with `Category`, which names the
 * chosen one.
 */
#include "game/ui/players/reports/ReportPopupView.h"

#include <fmt/format.h>

#include "data/localization/LocalizationUtil.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ReportPopupView::Build(Builder<ReportPopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_title = dialog.Title().Named("Title");
    ui->_summary = dialog.Well().Heading().Named("Summary").ContentX(Align::Center);
    dialog.Note("IDS_SOCIAL_REPORT_WHY_TITLE");
    ui->_reasonDropdown = dialog.Choice("Reason");
    ui->_additionalInfoInput = dialog.TextField("Details", "IDS_SOCIAL_REPORT_DETAILS_DESC");
    ui->_additionalInfoInput->CharacterLimit = MaxInputSize;
    ui->_confirmButton = dialog.DangerButton("Confirm", "IDS_SOCIAL_REPORT_SEND_BTN");
    dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

void ReportPopupView::Initialize(std::string_view titleKey, const PlayerText& summary,
                                 Handler<> onConfirm) const {
    std::vector<DropdownOption> reasons;
    // Keys count from 1, options from 0: option 0 shows reason 1, and option 6 reason 7. The
    // options must stay in this order for `Category` to name the right one.
    for (int reason = 1; reason <= ReportReasonCount; ++reason)
        reasons.push_back(
            {LocalizationUtil::Localize(fmt::format("IDS_SOCIAL_REPORT_REASON_{}_DESC", reason))});
    _reasonDropdown->SetOptions(std::move(reasons));
    _title->SetLocalizationKey(titleKey);
    _summary->SetText(summary.Markup());
    _additionalInfoInput->SetText({});
    SetAction(*_confirmButton, std::move(onConfirm));
}

std::string ReportPopupView::Category() const {
    // Undoes the shift in `Initialize`: the third option has value 2 and gives "Reason 3". The
    // text isn't localized, so it is the same in every language.
    return fmt::format("Reason {}", _reasonDropdown->Value() + 1);
}

}  // namespace Havrel
