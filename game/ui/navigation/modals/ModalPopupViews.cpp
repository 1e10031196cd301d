/*
 * Builds the templates of the modal popups and fills them for each showing. The static `Build`
 * methods lay out the dialog and wire its labels and buttons to the members, which `Initialize`
 * and the toggles then use. Answer buttons go through `QuestionPopupView::Answer` to the handler,
 * while the cross takes the separate way of backing out.
 */
#include "game/ui/navigation/modals/ModalPopupViews.h"

#include "engine/ui/Canvas.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

/// In front of the tutorial's overlay, which would keep the player from answering.
Node::Box BuildModal(const Node& ui) {
    const auto dialog = ui.Dialog();
    ui.SceneObject().GetComponent<Canvas>()->SortingOrder = 95;
    return dialog;
}

}  // namespace

void ModalConfirmPopupView::Build(Builder<ModalConfirmPopupView>& ui) {
    const auto dialog = BuildModal(ui);
    ui->_titleText = dialog.Title().Named("Title");
    ui->_text = dialog.Paragraph().Named("Description");
    dialog.PrimaryButton("Confirm", ui->_buttonText).OnClick(&QuestionPopupView::Answer, 0);
    // Not an `Answer`, so that the handler can tell backing out from confirming.
    ui->_closeButton = dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

void ModalConfirmPopupView::Initialize(std::string_view title, std::string_view description,
                                       std::string_view buttonText, bool showCloseButton,
                                       bool isOverlayPopup) {
    constexpr int OverlaySteps = 100;
    _titleText->SetText(title);
    _text->SetText(description);
    _buttonText->SetText(buttonText);
    _closeButton->SetActive(showCloseButton);
    // Remembered on the first call only, because the line below overwrites the canvas's order.
    // Otherwise the steps would pile up on a view that is shown again: from 95 an overlay gets 195
    // each time, not 295 on the second, and a plain popup gets 95 back.
    if (!_initialOrder) _initialOrder = GetCanvas()->SortingOrder;
    GetCanvas()->SortingOrder = *_initialOrder + (isOverlayPopup ? OverlaySteps : 0);
}

void ModalTwoChoicesPopupView::Build(Builder<ModalTwoChoicesPopupView>& ui) {
    const auto dialog = BuildModal(ui);
    ui->_titleText = dialog.Title().Named("Title");
    // The column's name matters: `ModalTwoChoicesTwoTextsPopupView` looks up "Texts" to add its
    // own paragraph.
    ui->_text = dialog.Column("Texts").Gap(Space::Medium).Paragraph().Named("Description").Centered();
    const auto buttons = dialog.Row().ContentX(Align::Stretch).Gap(Space::Medium);
    // `Answer` takes an int, hence the conversion of the enumerator, here and for the primary
    // button.
    ui->_secondaryButton = buttons.SecondaryButton("Secondary", ui->_secondaryButtonText)
                               .OnClick(&QuestionPopupView::Answer, int{Secondary});
    buttons.PrimaryButton("Primary", ui->_primaryButtonText)
        .OnClick(&QuestionPopupView::Answer, int{Primary});
    ui->_closeButton = dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

void ModalTwoChoicesPopupView::Initialize(std::string title, std::string description, std::string primaryText,
                                          std::string secondaryText) {
    _titleText->SetLocalizedText(std::move(title));
    _text->SetLocalizedText(std::move(description));
    _primaryButtonText->SetLocalizedText(std::move(primaryText));
    _secondaryButtonText->SetLocalizedText(std::move(secondaryText));
}

void ModalTwoChoicesPopupView::ToggleCloseButton(bool visible) const { _closeButton->SetActive(visible); }

void ModalTwoChoicesPopupView::ToggleSecondaryButtonVisibility(bool visible) const {
    _secondaryButton->SetActive(visible);
}

void ModalTwoChoicesTwoTextsPopupView::Build(Builder<ModalTwoChoicesTwoTextsPopupView>& ui) {
    // The base layout has to come first, as it makes the "Texts" column that is looked up next.
    ui.BuildBase<ModalTwoChoicesPopupView>();
    ui->_secondaryText = ui.Find("Texts").Paragraph().Named("SecondaryText").Centered();
}

}  // namespace Havrel
